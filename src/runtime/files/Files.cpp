/*
 * Reads, replaces, moves and deletes files, reporting failure mostly through the result. New
 * content and folders on their way out get a temporary name beside the target, so that a single
 * rename within the folder puts them in place or out of sight. Those names carry the process id,
 * by which a later run recognizes what a dead process left behind. The first replaceFile in a
 * folder clears such leftovers, and so does each removal in the background.
 */
#include "runtime/files/Files.h"

#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"
#include "runtime/loop/Loop.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/xattr.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <mutex>
#include <set>
#include <system_error>
#include <utility>

namespace rt {
namespace {

namespace fs = std::filesystem;

// Linux lets ordinary processes set attributes of their own only under the "user." prefix.
constexpr const char* CHECKSUM = "user.md5";

class OpenFile {
public:
    OpenFile(const Path& file, int flags, mode_t mode = 0) : mNumber(::open(file.c_str(), flags | O_CLOEXEC, mode)) {}
    ~OpenFile() { close(); }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    explicit operator bool() const { return mNumber >= 0; }
    int number() const { return mNumber; }
    bool close()
    {
        // The number is given up first, so the destructor can't close it again after an explicit
        // close. Closing twice could hit a descriptor that another thread has just opened.
        const int number = std::exchange(mNumber, -1);
        return number < 0 || ::close(number) == 0;
    }

private:
    int mNumber;
};

template <class Container>
std::optional<Container> readAll(const Path& path)
{
    OpenFile file(path, O_RDONLY);
    struct stat info {};
    // Opening a folder for reading succeeds, so it has to be turned away here.
    if (!file || fstat(file.number(), &info) != 0 || S_ISDIR(info.st_mode)) return std::nullopt;
    Container content(static_cast<std::size_t>(info.st_size) + 1, {}); // one more shows the end at the first read
    for (std::size_t size = 0;;) {
        const ssize_t count = ::read(file.number(), content.data() + size, content.size() - size);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return std::nullopt;
        size += static_cast<std::size_t>(count);
        if (count == 0) {
            content.resize(size);
            return content;
        }
        // Needed when the file has grown or reports a size of 0. With no room left, read would be
        // asked for 0 bytes, and its answer 0 would look like the end. The size is at least 1, so
        // doubling makes room.
        if (size == content.size()) content.resize(size * 2);
    }
}

bool writeAll(OpenFile& file, BytesView content)
{
    while (!content.empty()) {
        const ssize_t count = ::write(file.number(), content.data(), content.size());
        if (count < 0 && errno == EINTR) continue;
        // A count of 0 is a failure too, or the loop might never end.
        if (count <= 0) return false;
        content = content.subspan(static_cast<std::size_t>(count));
    }
    return true;
}

// A name in the same folder that nothing else uses; it tells the purpose and the process.
Path besideName(const Path& path, const std::string& purpose)
{
    static std::atomic<unsigned> count = 0;
    const std::string start = "." + purpose + "-" + std::to_string(getpid()) + "-";
    for (;;) { // an earlier process may have had our number
        Path name = path.parent_path() / (start + std::to_string(++count));
        std::error_code error;
        // Looks at the link itself, so a link that leads nowhere still counts as a used name.
        if (!fs::exists(fs::symlink_status(name, error))) return name;
    }
}

// For "a/b/" this gives "a/b". The parent of "a/b/" would be the folder itself, and a name meant
// to stand beside it would end up inside.
Path withoutEndSlash(const Path& folder) { return folder.has_filename() ? folder : folder.parent_path(); }

bool renamed(const Path& from, const Path& to)
{
    std::error_code error;
    fs::rename(from, to, error);
    return !error;
}

bool removed(const Path& folder)
{
    std::error_code error;
    fs::remove_all(folder, error);
    return !error;
}

// What an earlier run put aside, or began to write, and had no time to finish.
void removeLeftovers(const Path& parent)
{
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(parent, error)) {
        const std::string name = entry.path().filename().string();
        for (const std::string_view purpose : {".removed-", ".new-"}) {
            if (!name.starts_with(purpose)) continue;
            // atoi stops at the next dash: ".new-1234-7" gives 1234. Signal 0 only asks whether
            // the process exists. Any error but ESRCH, such as a process of another user, leaves
            // the entry alone, and so does our own running process.
            const int process = std::atoi(name.c_str() + purpose.size());
            if (process <= 0 || (kill(process, 0) != 0 && errno == ESRCH)) removed(entry.path());
        }
    }
}

void removeLeftoversOnce(const Path& parent)
{
    static std::mutex mutex;
    static std::set<Path> known;
    {
        const std::lock_guard lock(mutex);
        // The lock covers only the set, not the slow deletion. A second thread with the same
        // folder goes on without waiting for it.
        if (!known.insert(parent).second) return;
    }
    removeLeftovers(parent);
}

} // namespace

std::optional<Path> inside(const Path& root, std::string_view relative, bool rootAllowed)
{
    // The system's calls would end the path at this character and use another name than the one
    // checked.
    if (relative.find('\0') != std::string_view::npos) return std::nullopt;
    const Path path = Path(relative).lexically_normal();
    if (path.is_absolute()) return std::nullopt;
    if (path.empty() || path == "." || path == "./") return rootAllowed ? std::optional(root) : std::nullopt;
    // After normalizing, ".." can remain only at the front: "a/../b" becomes "b", but "a/../../b"
    // becomes "../b" and is refused.
    if (*path.begin() == "..") return std::nullopt;
    return root / path;
}

std::optional<Bytes> readFile(const Path& file) { return readAll<Bytes>(file); }
std::optional<std::string> readTextFile(const Path& file) { return readAll<std::string>(file); }

bool replaceFile(const Path& file, BytesView content, const WriteOptions& options)
{
    std::error_code error;
    if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
    removeLeftoversOnce(file.parent_path());
    const Path fresh = besideName(file, "new");
    // The mode is given at creation, so an owner-only file is at no moment open to others. The
    // process's umask still narrows 0666.
    OpenFile out(fresh, O_WRONLY | O_CREAT | O_EXCL, options.ownerOnly ? 0600 : 0666);
    if (!out) return false;
    const bool written = writeAll(out, content) && (!options.flush || fdatasync(out.number()) == 0);
    // Closed before the rename, because close may be the first to report a failed write.
    if (written && out.close() && renamed(fresh, file)) return true;
    removeFile(fresh);
    return false;
}

// Has to follow each replaceFile, since the new file carries none of the old one's attributes.
void seal(const Path& file, BytesView content)
{
    const std::string checksum = md5Hex(content);
    setxattr(file.c_str(), CHECKSUM, checksum.data(), checksum.size(), 0);
}

bool isIntact(const Path& file, BytesView content)
{
    char checksum[64];
    const ssize_t size = getxattr(file.c_str(), CHECKSUM, checksum, sizeof checksum);
    // No attribute, an empty one or one too long for the buffer all count as intact.
    return size <= 0 || std::string_view(checksum, static_cast<std::size_t>(size)) == md5Hex(content);
}

// ENOTDIR means that a part of the path is no folder, so the file can't exist either.
bool removeFile(const Path& file) { return unlink(file.c_str()) == 0 || errno == ENOENT || errno == ENOTDIR; }

void setAside(const Path& file, std::string_view why)
{
    const Path kept = file.string() + ".damaged";
    // Takes the place of an earlier ".damaged" file, so only the latest is kept.
    const bool moved = renamed(file, kept);
    log(file.string() + ": " + std::string(why) + (moved ? "; kept as " + kept.filename().string() : ""));
}

std::vector<std::string> listFiles(const Path& folder, bool recursive)
{
    std::vector<std::string> names;
    std::error_code error;
    const auto options = fs::directory_options::skip_permission_denied;
    for (auto entry = fs::recursive_directory_iterator(folder, options, error);
         !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
        if (!recursive) entry.disable_recursion_pending();
        // Kept apart from `error`, so one entry that can't be examined is left out without ending
        // the walk.
        std::error_code unreadable;
        if (entry->is_regular_file(unreadable))
            names.push_back(entry->path().lexically_relative(folder).generic_string());
    }
    std::sort(names.begin(), names.end());
    return names;
}

bool moveFolder(const Path& from, const Path& to)
{
    const Path source = withoutEndSlash(from), target = withoutEndSlash(to);
    std::error_code error;
    // Checked before the target is touched, so a missing source doesn't displace it.
    if (!fs::is_directory(source, error)) return false;
    fs::create_directories(target.parent_path(), error);
    const Path old = besideName(target, "removed");
    // False as well when there was no target; then there is nothing to delete or to put back.
    const bool replaces = renamed(target, old);
    const bool moved = renamed(source, target);
    if (replaces && moved) removed(old);
    if (replaces && !moved) renamed(old, target);
    return moved;
}

void removeFolderInBackground(Loop& loop, const Path& folder, const Owner* owner, std::function<void(bool)> done)
{
    const Path path = withoutEndSlash(folder), away = besideName(path, "removed");
    // Renamed on the calling thread, so the name is free on return. If that fails, the worker
    // deletes the folder where it stands.
    const Path doomed = renamed(path, away) ? away : path;
    loop.async<bool>(
        owner,
        [doomed] {
            removeLeftovers(doomed.parent_path());
            return removed(doomed);
        },
        [done = std::move(done)](bool success) {
            if (done) done(success);
        });
}

} // namespace rt
