#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/files/FolderLock.h"

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace worldpack {

// What a product makes: files by their path inside the output folder.
using Files = std::map<std::string, rt::Bytes>;

// Files that are made together from the same sources.
struct Product {
    std::string name;              // unique; what an error message says first
    std::vector<rt::Path> sources; // every file that it reads
    std::string recipe;            // whatever else decides the result
    std::function<Files()> make;   // runs on any thread; throws with a text that says what is wrong
};

// Makes what has changed since the last run, side by side, and takes away what nothing makes any more. The output
// stays as it is, with whoever uses it, until all has gone well.
class Packer {
public:
    // `recipe`: what decides all results beside their own sources, such as the folders that they go to.
    explicit Packer(rt::Path output, const std::string& recipe = "");
    ~Packer();

    // Later products may be made of what earlier calls have made.
    void run(const std::vector<Product>& products);
    // The files made so far whose path begins so, each with a digest of its content.
    std::map<std::string, std::string> made(const std::string& prefix) const;
    rt::Path pathOf(const std::string& file) const; // where it is for now
    // Puts all in its place, removes leftovers and remembers this run. False, and nothing of it, when anything went
    // wrong.
    bool finish();

    void fail(const std::string& message);
    bool failed() const { return mErrors > 0; }
    int changed() const { return mChanged; }

private:
    struct Record {
        std::string key;
        std::map<std::string, std::string> files; // path to digest
    };
    void readRecords();
    void produce(const Product& product);
    bool isCurrent(const Record& record, const std::string& key) const;

    rt::Path mOutput;
    std::unique_ptr<rt::FolderLock> mLock;
    std::string mRecipe;
    std::map<std::string, Record> mBefore;
    std::map<std::string, Record> mNow;
    mutable std::mutex mMutex;
    int mErrors = 0;
    int mChanged = 0;
};

} // namespace worldpack
