/*
 * Feeds arbitrary text to the XML parser and drops the result, as only getting through matters.
 */
#include "Fuzz.h"

#include "runtime/data/Xml.h"

void readOutsideBytes(rt::BytesView bytes) { rt::parseXml(rt::asText(bytes), "fuzzed"); }
