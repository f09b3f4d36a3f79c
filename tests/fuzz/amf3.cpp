/*
 * Reads values from arbitrary bytes until the end and checks that writing them is stable.
 */
#include "Fuzz.h"

#include "runtime/data/Amf3.h"

void readOutsideBytes(rt::BytesView bytes)
{
    rt::Amf3Reader reader(bytes);
    while (!reader.atEnd()) {
        const std::size_t before = reader.position();
        const rt::AmfValue value = reader.read();
        // A read that consumed nothing would keep this loop running forever.
        promise(reader.position() > before && reader.position() <= bytes.size());
        try {
            const rt::Bytes written = rt::writeAmf3(value);
            // Compared with the first writing, not with the input, which may encode the same value
            // differently.
            promise(rt::writeAmf3(rt::Amf3Reader(written).read()) == written);
        } catch (const std::invalid_argument&) { // a member without a name
        }
    }
}
