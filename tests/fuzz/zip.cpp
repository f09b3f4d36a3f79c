/*
 * Unpacks arbitrary bytes as a zip archive and checks that the entries together stay within
 * 1,048,576 bytes.
 */
#include "Fuzz.h"

#include "runtime/data/Zip.h"

void readOutsideBytes(rt::BytesView bytes)
{
    constexpr std::size_t MOST = 1 << 20;
    std::size_t size = 0;
    for (const rt::ZipEntry& entry : rt::readZip(bytes, "fuzzed", MOST)) size += entry.content->size();
    promise(size <= MOST);
}
