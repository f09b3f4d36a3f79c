/*
 * Plays the game server and the content network, so that a test can start the whole backend. A
 * request goes through FakeHttp to serve(), which picks the answer by address and sorts the
 * scripts called into ordinary commands and error reports. Tests steer it through the fields at
 * the end; what the backend reads while starting must be set before start(). The static helpers
 * build replies in the server's form and take fields out of recorded commands.
 */
#pragma once

#include "LinkFixture.h"
#include "game/Backend/ContentLoader/SharedFilesList.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Error/Events/ErrorEvent.h"
#include "runtime/data/Json.h"
#include "runtime/data/Zip.h"

// Entries follow the map's order, sorted by name. The string holds raw bytes, zeros included.
inline std::string zipOf(const std::map<std::string, std::string>& files)
{
    std::vector<rt::ZipEntry> entries;
    for (const auto& [name, text] : files)
        entries.push_back({name, std::make_shared<const rt::Bytes>(rt::toBytes(text))});
    return std::string(rt::asText(rt::writeZip(entries)));
}

// The backend started against a game server and a content network that the test plays.
class ServerTest : public LinkTest {
protected:
    ServerTest()
    {
        // Each shared file gets an empty document of its kind, so that a test fills in only the
        // ones it cares about.
        for (const char* path : game::SHARED_FILES_LIST)
            shared[path] = std::string(path).ends_with(".json") ? "{}" : "<root/>";
        http->answer = [this](const rt::HttpRequest& request) { return serve(request); };
    }

    // Starts the backend; once the configuration is in, it goes on by itself.
    void start()
    {
        game::QWBackend::init(false, "app:", rt::Json::object());
        // Placed between init() and the run, so that codes raised while the answers of the start
        // come in are caught as well.
        game::Core::error()->listen(game::ErrorEvents::ERROR_EVENT, &owner, [this](rt::Event& event) {
            errors.push_back(dynamic_cast<game::ErrorEvent&>(event).errorCode());
        });
        run(500);
    }

    // Null becomes a 404. The order of the checks matters: `down` cuts off everything, even the
    // application's own conf.json, and only what is left under the code location counts as a
    // script.
    std::optional<std::string> serve(const rt::HttpRequest& request)
    {
        const std::string url = FakeHttp::withoutNumber(request.url);
        if (down) return std::nullopt;
        // Written out anew at each request, so the backend gets `conf` as it stands at that
        // moment.
        if (url == "app:/conf/conf.json") return conf.dump();
        if (url.ends_with("codeLocations.json")) return R"({"codeLocations":["http://server/Code"]})";
        if (url.ends_with("/shared.zip.MD5")) return digest;
        if (url.ends_with("/shared.zip")) return zipOf(shared);
        if (!url.starts_with("http://server/Code/")) return std::nullopt;
        const std::string script = url.substr(std::string("http://server/Code/").size());
        if (script == "config.php")
            return rt::Json::array({element("configuration", "getServerConfiguration", serverConfiguration)}).dump();
        (script.starts_with("utils/") ? serverReports : commands).push_back(script + "?" + request.body);
        // A script without a set reply gets an empty list, which is a reply with no elements
        // rather than a failure.
        const auto reply = replies.find(script);
        return reply == replies.end() ? "[]" : reply->second;
    }

    // A reply is an array of these. `sender` and `request` say what the data belongs to, whichever
    // script was called.
    static rt::Json element(const std::string& sender, const std::string& kind, rt::Json data,
                            const std::string& error = "ERROR_OK")
    {
        return rt::Json::object({{"sender", sender}, {"request", kind}, {"error", error}, {"data", std::move(data)}});
    }

    // The reply to a login that the server accepts: who it is, and what every manager needs.
    static std::string loginReply(const std::string& userName)
    {
        const rt::Json skills = rt::Json::object({{"energy", 20}, {"stamina", 20}});
        // The data of userStorage is a text that holds JSON, not an object like the others.
        return rt::Json::array({element("authentication", "login", rt::Json::object({{"username", userName}})),
                                element("inventory", "loadInventory", rt::Json::object()),
                                element("itemsStorage", "loadItemsStorage", rt::Json::object()),
                                element("userSkills", "loadSkills", skills),
                                element("userStorage", "loadUserStorage", "{}")})
            .dump();
    }

    // The value of a form field in a command that the server got.
    static std::string field(const std::string& command, const std::string& name)
    {
        // "Not found" is the largest size_t, so the minimum picks whichever separator was found.
        // Searching with the separator keeps a name from matching the end of a longer one.
        const std::size_t start = std::min(command.find("?" + name + "="), command.find("&" + name + "="));
        if (start == std::string::npos) return "(none)";
        // Skips the separator, the name and "=". For b in "s.php?a=1&b=x%20y" start is 9 and value
        // 12, which gives "x y". Without a further "&" the length is larger than what remains, and
        // substr() stops at the end.
        const std::size_t value = start + name.size() + 2;
        return rt::percentDecode(command.substr(value, command.find('&', value) - value));
    }

    // The server answers nothing but 404; a line without any answer is http->isLineGone.
    bool down = false;
    rt::Json conf = rt::Json::object({{"version", "1.0.31"},
                                      {"assetsLocation", "http://cdn/assets/"},
                                      {"configurationLocation", "http://cdn/configuration/"},
                                      {"reportURL", "http://reports"},
                                      {"defaultRequestMethod", "POST"},
                                      {"errorReportLimit", 10}});
    rt::Json serverConfiguration = rt::Json::object();
    // Served as it stands: it isn't worked out from `shared`.
    std::string digest = "d1";
    std::map<std::string, std::string> shared;
    std::map<std::string, std::string> replies; // by script
    std::vector<std::string> commands;          // "script?form", the configuration's left out
    std::vector<std::string> serverReports;     // the same of error reports
    std::vector<std::string> errors;            // codes raised
};
