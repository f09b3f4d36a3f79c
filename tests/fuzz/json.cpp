/*
 * Parses arbitrary text as JSON and checks that a value survives being dumped and parsed again.
 */
#include "Fuzz.h"

#include "runtime/data/Json.h"

void readOutsideBytes(rt::BytesView bytes)
{
    const rt::Json value = rt::Json::parse(rt::asText(bytes));
    promise(rt::Json::parse(value.dump()) == value);
    rt::Json::parse(value.dump(true));
}
