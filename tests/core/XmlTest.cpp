/*
 * Checks that parsed XML keeps the order and texts of its source, and that bad input is refused
 * with a message naming the file.
 */
#include "runtime/data/Xml.h"

#include <gmock/gmock.h>
#include <pugixml.hpp>

using namespace rt;

namespace {

TEST(XmlTest, KeepsOrderAndTexts)
{
    const auto document =
        parseXml("<?xml version='1.0'?><a><!-- x --><c z='1' y='&amp;'/>text<b><![CDATA[<>]]></b></a>", "a.xml");
    const auto root = document->child("a");
    // The comment before c leaves no node behind, or it would be the first child.
    EXPECT_STREQ(root.first_child().name(), "c");
    EXPECT_STREQ(root.first_child().last_attribute().value(), "&");
    EXPECT_STREQ(root.child_value("b"), "<>");
    EXPECT_STREQ(root.child_value(), "text");
}

TEST(XmlTest, BadTextIsRefusedWithItsPlace)
{
    // The inner lambda holds its own copy of the text, because the matcher calls it only after
    // parse has returned.
    const auto parse = [](const std::string& text) { return [text] { parseXml(text, "rooms.xml"); }; };
    const auto refusal = [](const char* what) {
        return testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(what));
    };
    EXPECT_THAT(parse("<a>\n <b></a>"), refusal("rooms.xml, line 2"));
    EXPECT_THAT(parse(""), refusal("rooms.xml"));
    std::string deep;
    // The elements are all closed properly, so only their depth can be the reason for the refusal.
    for (int i = 0; i < 100'000; ++i) deep += "<a>";
    for (int i = 0; i < 100'000; ++i) deep += "</a>";
    EXPECT_THAT(parse(deep), refusal("nested too deeply"));
}

} // namespace
