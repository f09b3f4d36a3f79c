/*
 * Checks the zip and AMF3 readers against their writers and against bytes made by hand. Round
 * trips show that order, names, types and shared objects survive. The other tests feed damaged
 * data, or small data that claims or unfolds to something huge, and expect a std::runtime_error
 * that in many cases must name the place or the reason.
 */
#include "runtime/data/Amf3.h"
#include "runtime/data/Zip.h"

#include <gmock/gmock.h>

#include <bit>
#include <mutex>
#include <set>

using namespace rt;
using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

SharedBytes shared(std::string_view text) { return std::make_shared<const Bytes>(toBytes(text)); }

TEST(ZipTest, GivesFilesInTheArchivesOrderUnderTheirOwnNames)
{
    // Three entries go in and two come out, as the folder entry is left out. The name with ../
    // comes back unchanged, so keeping it within a folder is up to the caller.
    const Bytes archive = writeZip({{"z.txt", shared("first")}, {"empty/", shared("")}, {"../ü", shared("")}});
    const auto entries = readZip(archive, "pack.zip");
    ASSERT_EQ(entries.size(), 2u);
    EXPECT_EQ(entries[0].name, "z.txt");
    EXPECT_EQ(asText(*entries[0].content), "first");
    EXPECT_EQ(entries[1].name, "../ü");
    EXPECT_EQ(writeZip(entries), writeZip(readZip(writeZip(entries), "copy")));
}

TEST(ZipTest, RefusesDamagedAndSwollenArchives)
{
    const Bytes archive = writeZip({{"a", shared(std::string(5'000'000, 'a'))}});
    EXPECT_LT(archive.size(), 10'000u);
    // The limit counts unpacked bytes and may be reached but not passed: 5,000,000 bytes fail at
    // 4,999,999 and pass at 5,000,000.
    EXPECT_THAT([&] { readZip(archive, "pack.zip", 4'999'999); },
                ThrowsMessage<std::runtime_error>(HasSubstr("pack.zip, a")));
    EXPECT_EQ(readZip(archive, "pack.zip", 5'000'000).size(), 1u);
    Bytes damaged = writeZip({{"a", shared("some text that isn't like any other")}});
    damaged[40] ^= 1;
    EXPECT_THROW(readZip(damaged, "pack.zip"), std::runtime_error);
    // A zip has its directory at the end, which this cut takes away.
    EXPECT_THROW(readZip(BytesView(archive).first(1000), "pack.zip"), std::runtime_error);
    EXPECT_THROW(readZip({}, "pack.zip"), std::runtime_error);
}

TEST(ZipTest, UnpacksEachFileOnceOrTellsWhyNot)
{
    std::vector<ZipEntry> files;
    for (int i = 0; i < 200; ++i) files.push_back({std::to_string(i), shared(std::string(1000, 'a'))});
    const Bytes archive = writeZip(files);
    std::mutex mutex;
    // A multiset, so that a file handed over twice shows as a count above 200. The lock in take()
    // allows for calls from several threads.
    std::multiset<std::string> names;
    const auto take = [&](const ZipEntry& entry) {
        const std::lock_guard lock(mutex);
        names.insert(entry.name);
    };
    unpackZip(archive, "pack.zip", take);
    EXPECT_EQ(names.size(), 200u);
    EXPECT_EQ(std::set(names.begin(), names.end()).size(), 200u);
    // Here the limit is for all files together: 200 files of 1000 bytes make 200,000, one more
    // than allowed.
    EXPECT_THROW(unpackZip(archive, "pack.zip", take, 199'999), std::runtime_error);
    EXPECT_THROW(unpackZip(archive, "pack.zip", [](const ZipEntry&) { throw std::logic_error("full"); }),
                 std::logic_error);
}

TEST(Amf3Test, ReadsTheDocumentedForms)
{
    const Bytes data{0x0A, 0x13, 0x03, 'C',  0x03, 'x',  0x04, 0x01, // class C with the member x = 1
                     0x09, 0x05, 0x03, 'k',  0x02, 0x01, 0x04, 0xFF, 0xFF, 0xFF, 0xFF,
                     0x06, 0x00,                                                    // [k: false; -1, "k"]
                     0x0F, 0x03, 0x00, 0x3F, 0xF8, 0,    0,    0,    0,    0,    0, // numbers [1.5]
                     0xAB};
    Amf3Reader reader(data);
    EXPECT_EQ(reader.read()["x"].number(), 1);
    const AmfValue array = reader.read();
    ASSERT_EQ(array.list().size(), 2u);
    EXPECT_EQ(array.list()[0].number(), -1);
    // This item refers back to text 0. That is "k", although the value read before had texts too,
    // so references start anew with each read().
    EXPECT_EQ(array.list()[1].text(), "k");
    EXPECT_EQ(std::get<std::shared_ptr<std::vector<double>>>(reader.read().value)->at(0), 1.5);
    EXPECT_EQ(reader.position(), data.size() - 1);
    EXPECT_THROW(reader.read(), std::runtime_error);
    // A failed read leaves the position where the value began.
    EXPECT_EQ(reader.position(), data.size() - 1);
}

TEST(Amf3Test, WritesWhatItReads)
{
    AmfList list{{}, {true}, {std::string("text")}, {std::string("text")}, {std::string()}, {0.1}};
    // The values lie on both sides of each step in length: 7, 14 and 21 bits, then the signed 29
    // bits that an AMF3 integer can hold. Those beyond, such as 1 << 28, have to travel as doubles
    // and still read as the same number.
    for (const std::int32_t value :
         {0, -1, 127, 128, 16383, 16384, 2097151, 2097152, (1 << 28) - 1, -(1 << 28), 1 << 28, INT32_MIN})
        list.push_back({value});
    const auto inner =
        std::make_shared<AmfObject>(AmfObject{{"bytes", {shared("abc")}}, {"text", {std::string("bytes")}}});
    list.push_back({inner});
    list.push_back({inner});
    list.push_back({std::make_shared<std::vector<std::uint32_t>>(std::vector<std::uint32_t>{0xFFFFFFFF, 0})});
    Bytes data = writeAmf3({std::make_shared<AmfList>(list)});
    const std::size_t end = data.size();
    // A byte beyond the value shows that the reader stops at the value's end.
    data.push_back(0xFF);

    Amf3Reader reader(data);
    const AmfValue value = reader.read();
    EXPECT_EQ(reader.position(), end);
    ASSERT_EQ(value.list().size(), list.size());
    // The first 18 items are the six simple values and the twelve numbers; the shared object
    // follows at 18 and 19.
    for (std::size_t i = 0; i < 18; ++i) {
        EXPECT_EQ(value.list()[i].text(), list[i].text());
        EXPECT_EQ(value.list()[i].number(), list[i].number());
    }
    EXPECT_EQ(asText(*value.list()[18]["bytes"].bytes()), "abc");
    EXPECT_EQ(value.list()[18].value, value.list()[19].value) << "one shared object";
    EXPECT_EQ(writeAmf3(value), Bytes(data.begin(), data.end() - 1));
}

TEST(Amf3Test, HostileFilesAreRefused)
{
    // The inner function keeps its own copy of the bytes, because the matcher calls it only later.
    const auto read = [](Bytes data) { return [data] { Amf3Reader(data, "a.amf").read(); }; };
    const auto refusal = [](const char* what) { return ThrowsMessage<std::runtime_error>(HasSubstr(what)); };
    EXPECT_THAT(read({0x09, 0x03, 0x01, 0x09, 0x00}), refusal("a.amf, byte 5: a value lies within itself"));
    // A huge count with next to nothing behind it has to end as missing data.
    EXPECT_THAT(read({0x09, 0xFF, 0xFF, 0xFF, 0xFF, 0x01}), refusal("too early"));
    EXPECT_THAT(read({0x0D, 0xFF, 0xFF, 0xFF, 0xFF, 0x00}), refusal("too early"));
    EXPECT_THAT(read({0x0A, 0x07, 0x01}), refusal("format of its own"));
    EXPECT_THAT(read({0x06, 0x02}), refusal("isn't there"));

    Bytes deep;
    for (int i = 0; i < 100'000; ++i) deep.insert(deep.end(), {0x09, 0x03, 0x01});
    EXPECT_THAT(read(deep), refusal("nested too deeply"));

    // Each list holds the one before it, by reference.
    auto chain = std::make_shared<AmfList>(AmfList{{std::make_shared<AmfList>()}});
    // The bytes themselves are hardly nested, since each inner list was written before and goes
    // out as a reference. The value they describe is some 200 lists deep, so the depth has to be
    // counted through references too.
    for (int i = 0; i < 200; ++i) chain->push_back({std::make_shared<AmfList>(AmfList{chain->back()})});
    EXPECT_THAT(read(writeAmf3({chain})), refusal("nested too deeply"));

    // A text of a mebibyte, then two bytes for each further copy.
    Bytes texts{0x09, 0x81, 0x05, 0x01, 0x06, 0x80, 0xC0, 0x80, 0x01};
    texts.resize(texts.size() + (1 << 20), 'x');
    // About one mebibyte of input would unfold to 66, so repeated texts count towards the limit
    // each time.
    for (int i = 0; i < 65; ++i) texts.insert(texts.end(), {0x06, 0x00});
    EXPECT_THAT(read(texts), refusal("more text"));
}

} // namespace
