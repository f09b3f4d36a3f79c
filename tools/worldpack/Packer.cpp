/*
 * Builds products into a waiting folder inside the output and moves them to their places at the
 * end. A product is skipped when its key, a digest over tool, recipes and sources, matches the
 * last run's record and its files still have the recorded digests. run() may be called several
 * times and fills mNow from many threads. finish() comes last, and leaves the output alone if an
 * error was counted by then.
 */
#include "Packer.h"

#include "Parallel.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

#include <chrono>
#include <iostream>
#include <set>
#include <stdexcept>
#include <thread>

namespace worldpack {
namespace {

constexpr const char* RECORDS = ".packed.json";
constexpr const char* WAITING = ".new"; // what has been made, until the whole run has gone well

// Another build of this tool may make something else of the same sources.
std::string toolDigest() { return rt::md5Hex(rt::readFile("/proc/self/exe").value_or(rt::Bytes{})); }

// Two builds may want to pack at once: the later one then finds everything done.
std::unique_ptr<rt::FolderLock> waitFor(const rt::Path& folder)
{
    // A lock that turns out to be taken is let go before the pause, and the next try makes a new
    // one. There is no time limit.
    for (;; std::this_thread::sleep_for(std::chrono::milliseconds(100)))
        if (auto lock = std::make_unique<rt::FolderLock>(folder); !lock->isTaken()) return lock;
}

} // namespace

Packer::Packer(rt::Path output, const std::string& recipe)
    : mOutput(std::move(output)), mLock(waitFor(mOutput)), mRecipe(toolDigest() + '\n' + recipe)
{
    // The lock must be held by now, or this could be the waiting folder of a build still at work.
    // The records too are read under it, so that they are those of the build before.
    std::filesystem::remove_all(mOutput / WAITING); // of a run that was killed
    readRecords();
}

Packer::~Packer()
{
    // Runs before the members go, so the lock still covers it. The error code keeps the destructor
    // from throwing.
    std::error_code ignored;
    std::filesystem::remove_all(mOutput / WAITING, ignored);
}

rt::Path Packer::pathOf(const std::string& file) const
{
    const rt::Path waiting = mOutput / WAITING / file;
    return std::filesystem::exists(waiting) ? waiting : mOutput / file;
}

void Packer::readRecords()
{
    const auto text = rt::readTextFile(mOutput / RECORDS);
    // Without records everything is made, and finish() takes no leftovers away.
    if (!text) return;
    try {
        const rt::Json records = rt::Json::parse(*text, RECORDS);
        for (const auto& [name, value] : records.members()) {
            Record& record = mBefore[name];
            record.key = value["key"].asText();
            for (const auto& [file, digest] : value["files"].members()) record.files[file] = digest.asText();
        }
    } catch (const std::exception&) {
        mBefore.clear(); // everything is made anew
    }
}

bool Packer::isCurrent(const Record& record, const std::string& key) const
{
    if (record.key != key) return false;
    for (const auto& [file, digest] : record.files) {
        const auto content = rt::readFile(mOutput / file);
        if (!content || rt::md5Hex(*content) != digest) return false; // a run that was killed may have left others
    }
    return true;
}

void Packer::produce(const Product& product)
{
    std::string key = mRecipe + '\n' + product.recipe;
    for (const rt::Path& source : product.sources) {
        const auto content = rt::readFile(source);
        if (!content) throw std::runtime_error("can't read " + source.string());
        // Only the file name goes in beside the digest, so the same sources in another folder give
        // the same key. Their order counts.
        key += '\n' + source.filename().string() + ' ' + rt::md5Hex(*content);
    }
    key = rt::md5Hex(rt::asBytes(key));

    // mBefore doesn't change once the constructor is done, so the threads read it without the
    // lock.
    const auto before = mBefore.find(product.name);
    if (before != mBefore.end() && isCurrent(before->second, key)) {
        const std::lock_guard lock(mMutex);
        mNow[product.name] = before->second;
        return;
    }

    Record record{key, {}};
    for (const auto& [file, content] : product.make()) {
        if (!rt::replaceFile(mOutput / WAITING / file, content)) throw std::runtime_error("can't write " + file);
        record.files[file] = rt::md5Hex(content);
    }
    const std::lock_guard lock(mMutex);
    mNow[product.name] = std::move(record);
    ++mChanged;
}

void Packer::run(const std::vector<Product>& products)
{
    parallelFor(static_cast<int>(products.size()), [&](int i) {
        const Product& product = products[static_cast<std::size_t>(i)];
        try {
            produce(product);
        } catch (const std::exception& error) {
            fail(product.name + ": " + error.what());
        }
    });
}

// Reads mNow without the lock, so it belongs between calls of run(), which return once their
// threads are done.
std::map<std::string, std::string> Packer::made(const std::string& prefix) const
{
    std::map<std::string, std::string> result;
    for (const auto& [name, record] : mNow) {
        for (const auto& [file, digest] : record.files) {
            if (file.starts_with(prefix)) result[file] = digest;
        }
    }
    return result;
}

bool Packer::finish()
{
    std::set<std::string> wanted;
    rt::Json records = rt::Json::object();
    for (const auto& [name, record] : mNow) {
        rt::Json files = rt::Json::object();
        for (const auto& [file, digest] : record.files) {
            // Both would have written to the same waiting file, and which one came last depends on
            // the threads.
            if (!wanted.insert(file).second) fail(name + ": makes " + file + ", which something else makes too");
            files.set(file, digest);
        }
        records.set(name, rt::Json::object({{"key", record.key}, {"files", std::move(files)}}));
    }
    if (failed()) return false;
    // Only what an earlier run has made: the folder may hold other things.
    for (const auto& [name, record] : mBefore) {
        // Comes before the moves, so that an old file "a" is out of the way when "a/b" needs a
        // folder of that name.
        for (const auto& [file, digest] : record.files) {
            if (!wanted.contains(file) && rt::inside(mOutput, file)) rt::removeFile(mOutput / file);
        }
    }
    for (const std::string& file : rt::listFiles(mOutput / WAITING, true)) {
        std::filesystem::create_directories((mOutput / file).parent_path());
        std::filesystem::rename(mOutput / WAITING / file, mOutput / file);
    }
    // Comes last: if the run dies earlier, the old records don't match what has changed, and the
    // next run makes that again.
    if (!rt::replaceFile(mOutput / RECORDS, rt::asBytes(records.dump()))) fail("can't write to " + mOutput.string());
    return !failed();
}

void Packer::fail(const std::string& message)
{
    // The mutex isn't recursive, so nobody may call this while holding it.
    const std::lock_guard lock(mMutex);
    ++mErrors;
    std::cerr << "worldpack: " << message << '\n';
}

} // namespace worldpack
