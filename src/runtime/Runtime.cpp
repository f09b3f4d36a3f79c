/*
 * Keeps the pointer to the one current runtime, which the constructor sets, the destructor clears
 * and runtime() hands out. Questions about the system and the screen are answered from the
 * settings first. Links go to the desktop's browser through a short-lived shell, and exit() leaves
 * a flag and an event behind.
 */
#include "runtime/Runtime.h"

#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>

#include <stdexcept>

extern char** environ;

namespace rt {
namespace {

Runtime* current = nullptr;

} // namespace

// The loop gets the member clock, not the parameter, which is empty by then. This needs clock to
// be declared before loop.
Runtime::Runtime(Settings settings_, std::unique_ptr<Clock> clock_)
    : settings(std::move(settings_)), clock(std::move(clock_)), loop(std::make_unique<Loop>(*clock))
{
    // A constructor that throws runs no destructor, so the first runtime stays current.
    if (current) throw std::logic_error("a runtime exists already");
    current = this;
}

Runtime::~Runtime() { current = nullptr; }

Runtime& runtime()
{
    if (!current) throw std::logic_error("no runtime has been made");
    return *current;
}

std::string Runtime::osName() const
{
    utsname name{};
    uname(&name);
    return settings.text("os", name.sysname);
}

double Runtime::screenResolutionX() const { return settings.number("screenWidth", displaySize.x); }
double Runtime::screenResolutionY() const { return settings.number("screenHeight", displaySize.y); }

bool Runtime::openUrl(const std::string& url)
{
    bool known = false;
    for (const char* scheme : {"https://", "http://", "market://", "amzn://", "itms-apps://"})
        known = known || url.starts_with(scheme);
    if (!known) {
        log("refused to open: " + url);
        return false;
    }
    // Kept even when links are switched off or no browser opens.
    lastOpenedUrl = url;
    if (!settings.flag("openLinks", true)) return true;
    // The shell ends at once and leaves the browser, which may stay open for hours, to the system.
    std::string shell = "/bin/sh", option = "-c", address = url;
    // The address arrives as the shell's $0 and is no part of the script, so quotes or semicolons
    // in it aren't read as commands.
    std::string script = "command -v xdg-open > /dev/null && { xdg-open \"$0\" & }";
    char* arguments[] = {shell.data(), option.data(), script.data(), address.data(), nullptr};
    pid_t process = 0;
    int status = 0;
    // Status 0 means that xdg-open was found and put in the background, not that a page was shown.
    const bool opened = posix_spawn(&process, shell.c_str(), nullptr, nullptr, arguments, environ) == 0 &&
                        waitpid(process, &status, 0) == process && status == 0;
    if (!opened) log("no browser can be opened: xdg-open is missing");
    return opened;
}

void Runtime::exit()
{
    if (exitRequested) return;
    // Set before the event, so a listener that calls exit() again doesn't raise it twice.
    exitRequested = true;
    dispatchEvent(Event("exiting"));
}

double Runtime::randomNumber() { return std::uniform_real_distribution<double>(0, 1)(random); }

} // namespace rt
