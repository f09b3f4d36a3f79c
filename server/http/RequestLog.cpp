/*
 * Keeps a log of requests as JSON lines in a file that is renamed when full, and passes each
 * request on to a listener. RequestLog::write does both under one mutex. The helpers mask a value
 * before cutting it, and describe shares the masking but cuts nothing.
 */
#include "http/RequestLog.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"

#include <array>
#include <filesystem>
#include <stdexcept>

namespace server {
namespace {

using rt::Json;

constexpr std::size_t LONGEST_VALUE = 1000;
// 16 MiB. The size is looked at before a line is written, so a file can end up longer by that
// line.
constexpr std::streamoff BIGGEST_FILE = 16 << 20;

std::string masked(const std::string& name, const std::string& value)
{
    static constexpr std::array SECRETS{"password", "token", "access_token", "bdak", "receipt", "pdata", "push_token"};
    // Names must be equal to the letter, case included. An empty secret stays empty, which shows
    // that none was given.
    for (const char* secret : SECRETS)
        if (name == secret) return value.empty() ? "" : "***";
    return value;
}

std::string shortened(const std::string& text)
{
    return text.size() <= LONGEST_VALUE ? text : rt::firstCharacters(text, LONGEST_VALUE) + "...";
}

Json toJson(const Parameters& parameters)
{
    Json object = Json::object();
    for (const auto& [name, value] : parameters) object.set(shortened(name), shortened(masked(name, value)));
    return object;
}

// The slots of a combined command hold its commands, secrets included; they are listed by themselves.
Parameters withoutSlots(const Request& request)
{
    if (request.commands.empty()) return request.parameters;
    Parameters rest;
    // Slots are told by names of one character. A request without commands has returned above, so
    // there a parameter "a" is kept.
    for (const auto& [name, value] : request.parameters)
        if (name.size() != 1) rest.add(name, value);
    return rest;
}

} // namespace

RequestLog::RequestLog(const std::string& file, Listener listener) : mListener(std::move(listener)), mName(file)
{
    // With no name the file stays closed, and write does nothing but call the listener.
    if (file.empty()) return;
    open();
    if (!mFile) throw std::runtime_error("request log '" + file + "' can't be written");
}

void RequestLog::open()
{
    mFile.open(mName, std::ios::app);
    // Appending alone need not put the position at the end before the first write. The size check
    // in write reads that position, so what earlier runs left must count.
    mFile.seekp(0, std::ios::end);
}

void RequestLog::write(double time, const Request& request, int status, const std::string& fault)
{
    std::lock_guard lock(mMutex);
    if (mFile.is_open()) {
        Json line = Json::object(
            {{"time", time}, {"method", request.method}, {"path", shortened(request.path)}, {"status", status}});
        if (!request.parameters.empty()) line.set("parameters", toJson(withoutSlots(request)));
        if (!request.commands.empty()) {
            Json commands = Json::array();
            for (const Command& command : request.commands)
                commands.push(
                    Json::object({{"script", shortened(command.script)}, {"parameters", toJson(command.parameters)}}));
            line.set("commands", std::move(commands));
        }
        if (!fault.empty()) line.set("fault", fault);
        if (mFile.tellp() >= BIGGEST_FILE) {
            mFile.close();
            // With an error code a failed rename doesn't throw. The old file is then opened again
            // and simply grows on.
            std::error_code error;
            std::filesystem::rename(mName, mName + ".old", error);
            open();
        }
        mFile.clear(); // the disk may have been full for a while
        mFile << rt::escapeControls(line.dump()) << std::endl;
    }
    // The mutex is still held here, so calls come one at a time. A listener that calls write on
    // the same log would wait for ever.
    if (mListener) mListener(request, status);
}

std::string describe(const Request& request)
{
    const auto list = [](const Parameters& parameters) {
        std::string text;
        for (const auto& [name, value] : parameters) text += " " + name + "=" + masked(name, value);
        return text;
    };
    std::string text = request.method + " " + request.path + list(withoutSlots(request));
    for (const Command& command : request.commands) text += "\n      + " + command.script + list(command.parameters);
    return text;
}

} // namespace server
