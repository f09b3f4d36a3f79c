#pragma once

#include "runtime/data/Bytes.h"

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

class Loop;
class Owner;

using Path = std::filesystem::path;

// The folders that the application may use.
struct Folders {
    Path storage;   // the application's own files
    Path documents; // the user's documents
    Path cache;     // may be emptied by the system
    Path package;   // read-only: what the application ships with
};

// `relative` inside `root`, or nothing when it is absolute, leaves the root or (unless
// allowed) is the root itself. For every name that comes from outside.
std::optional<Path> inside(const Path& root, std::string_view relative, bool rootAllowed = false);

std::optional<Bytes> readFile(const Path& file);
std::optional<std::string> readTextFile(const Path& file);

struct WriteOptions {
    bool ownerOnly = false; // nobody else may read it
    bool flush = true;      // wait for the disk; without, a power failure can damage the file
};

// Replaces the file at once: written beside it, flushed, renamed. False when anything failed;
// the old file then still stands. Makes missing folders.
bool replaceFile(const Path& file, BytesView content, const WriteOptions& options = {});

// Keeps the checksum of a file's content as an attribute, since not every kind of file shows that a part of it is
// damaged. Where the disk keeps no attributes, the file counts as intact.
void seal(const Path& file, BytesView content);
bool isIntact(const Path& file, BytesView content);

bool removeFile(const Path& file); // true when it is gone, also when there was none
// Keeps a file that can't be read as it should under another name, and logs why.
void setAside(const Path& file, std::string_view why);
std::vector<std::string> listFiles(const Path& folder, bool recursive = false); // relative, sorted, '/'
bool moveFolder(const Path& from, const Path& to); // replaces `to`, which stands unchanged when it fails

// Takes the folder out of the way at once and deletes it on a worker.
void removeFolderInBackground(Loop& loop, const Path& folder, const Owner* owner, std::function<void(bool)> done);

} // namespace rt
