/*
 * Reads and writes zip archives held in memory, using libzip. Both readers open the bytes in place
 * and fetch files through readEntry, which limits what is really unpacked, not what the archive
 * states. readZip collects the files one after another, while unpackZip spreads them over several
 * threads that share a counter for the next index and a total of unpacked bytes. writeZip builds
 * an archive in a memory source and reads that back at the end. Much of the care goes into
 * libzip's ownership rules, which differ between success and failure.
 */
#include "runtime/data/Zip.h"

#include <zip.h>

#include <algorithm>
#include <atomic>
#include <future>
#include <memory>
#include <optional>
#include <stdexcept>
#include <thread>

namespace rt {
namespace {

struct Error {
    zip_error_t value{};
    Error() { zip_error_init(&value); }
    ~Error() { zip_error_fini(&value); }
    [[noreturn]] void raise(const std::string& name)
    {
        // The message belongs to the zip_error_t; the exception copies it before the destructor
        // releases it.
        throw std::runtime_error(name + ": " + zip_error_strerror(&value));
    }
};

using Archive = std::unique_ptr<zip_t, decltype(&zip_discard)>;
using File = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;

Archive open(BytesView bytes, const std::string& name)
{
    if (bytes.empty()) throw std::runtime_error(name + ": is empty");
    Error error;
    // The 0 means that libzip neither copies nor frees the bytes, so they must outlive the
    // archive.
    zip_source_t* source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, &error.value);
    if (!source) error.raise(name);
    Archive archive(zip_open_from_source(source, ZIP_RDONLY, &error.value), zip_discard);
    if (archive) return archive;
    // An opened archive owns the source, but after a failure it is still ours to free.
    zip_source_free(source);
    error.raise(name);
}

// Reads to the end, whatever size the archive states; the end is where the checksum is compared.
SharedBytes readContent(zip_t* archive, zip_uint64_t index, const std::string& name, std::size_t maxBytes)
{
    const File file(zip_fopen_index(archive, index, 0), zip_fclose);
    if (!file) throw std::runtime_error(name + ": " + zip_strerror(archive));
    constexpr std::size_t STEP = 64 << 10;
    auto content = std::make_shared<Bytes>();
    for (std::size_t size = 0;;) {
        // Makes room before each read, because a read of no bytes would return 0 and look like the
        // end. The buffer starts at 64 KiB and doubles whenever it is full.
        if (size == content->size()) content->resize(std::max(STEP, size * 2));
        const zip_int64_t count = zip_fread(file.get(), content->data() + size, content->size() - size);
        if (count < 0) throw std::runtime_error(name + ": " + zip_file_strerror(file.get()));
        size += static_cast<std::size_t>(count);
        // Checked after each read, so unpacking stops soon after the limit. Exactly maxBytes is
        // still accepted.
        if (size > maxBytes) throw std::runtime_error(name + ": unpacks to more than is accepted");
        if (count > 0) continue;
        content->resize(size);
        // After doubling, nearly half of the buffer may be unused.
        content->shrink_to_fit();
        return content;
    }
}

// Nothing for a folder.
std::optional<ZipEntry> readEntry(zip_t* archive, zip_uint64_t index, const std::string& name, std::size_t maxBytes)
{
    const char* entryName = zip_get_name(archive, index, 0);
    if (!entryName) throw std::runtime_error(name + ": an entry without a name");
    if (std::string_view(entryName).ends_with('/')) return {};
    return ZipEntry{entryName, readContent(archive, index, name + ", " + entryName, maxBytes)};
}

} // namespace

std::vector<ZipEntry> readZip(BytesView bytes, const std::string& name, std::size_t maxBytes)
{
    const Archive archive = open(bytes, name);
    std::vector<ZipEntry> entries;
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        auto entry = readEntry(archive.get(), static_cast<zip_uint64_t>(i), name, maxBytes);
        if (!entry) continue;
        // Each file may use only what the earlier ones left. readContent has kept to that limit,
        // so this can't go below zero.
        maxBytes -= entry->content->size();
        entries.push_back(std::move(*entry));
    }
    return entries;
}

void unpackZip(BytesView bytes, const std::string& name, const std::function<void(const ZipEntry&)>& take,
               std::size_t maxBytes)
{
    constexpr unsigned MOST_THREADS = 4;
    // Declared before the futures, as are the lambda and the total: if this function throws, the
    // futures are destroyed first, and those from std::async wait for their threads, which use
    // these by reference.
    std::atomic<zip_int64_t> next = 0;
    std::atomic<std::size_t> unpacked = 0;
    const auto unpackSome = [&] {
        const Archive archive = open(bytes, name); // one can't be read by several threads
        const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
        try {
            // next++ gives each index to one thread only.
            for (zip_int64_t i = next++; i < count; i = next++) {
                const auto entry = readEntry(archive.get(), static_cast<zip_uint64_t>(i), name, maxBytes);
                if (!entry) continue;
                // The limit in readEntry holds for one file; this is the sum over all threads, and
                // += returns the new total.
                if ((unpacked += entry->content->size()) > maxBytes)
                    throw std::runtime_error(name + ": unpacks to more than is accepted");
                take(*entry);
            }
        } catch (...) {
            // The others finish the file they are at, then get an index past the end and stop.
            next = count; // the others needn't go on
            throw;
        }
    };
    std::vector<std::future<void>> threads;
    // Starts at 1 because the calling thread works too: eight cores give three more threads.
    // hardware_concurrency may return 0, which gives none.
    for (unsigned i = 1; i < std::min(MOST_THREADS, std::thread::hardware_concurrency()); ++i)
        threads.push_back(std::async(std::launch::async, unpackSome));
    unpackSome();
    // get() waits and throws again what its thread has thrown.
    for (auto& thread : threads) thread.get();
}

Bytes writeZip(const std::vector<ZipEntry>& entries)
{
    // libzip doesn't write an archive without entries, so there would be nothing to read back.
    if (entries.empty()) throw std::invalid_argument("an archive needs a file");
    Error error;
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, &error.value);
    if (!target) error.raise("new archive");
    // A second reference: the archive takes over one and gives it up when closed, the other keeps
    // the written bytes within reach.
    zip_source_keep(target);
    const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> kept(target, zip_source_free);
    Archive archive(zip_open_from_source(target, ZIP_TRUNCATE, &error.value), zip_discard);
    if (!archive) {
        // The archive hasn't taken its reference, so that one is freed here; `kept` frees the
        // other.
        zip_source_free(target);
        error.raise("new archive");
    }
    const auto check = [&](bool success) {
        if (!success) throw std::runtime_error(std::string("new archive: ") + zip_strerror(archive.get()));
    };
    for (const ZipEntry& entry : entries) {
        // Not copied either: the contents are read in zip_close, so `entries` must stay unchanged
        // until then.
        zip_source_t* content = zip_source_buffer(archive.get(), entry.content->data(), entry.content->size(), 0);
        check(content);
        const zip_int64_t index = zip_file_add(archive.get(), entry.name.c_str(), content, ZIP_FL_ENC_UTF_8);
        // Adding hands the source to the archive only if it succeeds. It has to be freed before
        // check, which throws. A name that occurs twice fails here, as overwriting isn't asked
        // for.
        if (index < 0) zip_source_free(content);
        check(index >= 0);
        // Always the same date, so that the same content gives the same archive.
        constexpr zip_uint16_t FIRST_OF_JANUARY_1980 = 1 << 5 | 1;
        // Textures hardly get smaller beyond this level, but take much longer to pack.
        constexpr zip_uint32_t LEVEL = 4;
        check(zip_set_file_compression(archive.get(), static_cast<zip_uint64_t>(index), ZIP_CM_DEFLATE, LEVEL) == 0);
        check(zip_file_set_dostime(archive.get(), static_cast<zip_uint64_t>(index), 0, FIRST_OF_JANUARY_1980, 0) == 0);
    }
    // The packing happens here. Success frees the archive, so the pointer must be released or it
    // would be discarded a second time; after a failure zip_discard is still needed.
    check(zip_close(archive.get()) == 0);
    static_cast<void>(archive.release());

    zip_stat_t info;
    zip_stat_init(&info);
    if (zip_source_open(target) != 0 || zip_source_stat(target, &info) != 0)
        throw std::runtime_error("new archive: can't be read back");
    Bytes out(info.size);
    const zip_int64_t size = zip_source_read(target, out.data(), out.size());
    zip_source_close(target);
    if (size != static_cast<zip_int64_t>(out.size())) throw std::runtime_error("new archive: can't be read back");
    return out;
}

} // namespace rt
