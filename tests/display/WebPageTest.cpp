/*
 * Checks the reader that turns a web page into a flat list of headings, texts and links, and the
 * helpers that work on addresses. The page tests cover ordinary markup and pages that break off
 * anywhere; the address tests resolve links against a page and take hosts and query values apart.
 */
#include "runtime/web/WebPage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::FieldsAre;
using Kind = rt::WebBlock::Kind;

TEST(WebPage, HeadingsTextsAndLinks)
{
    // Titles, styles, scripts and comments vanish with their contents, runs of white space shrink
    // to one space, and an empty paragraph gives no block. A line break or a link splits a text.
    // Texts stay markup, with <b> and &lt; kept, while the link's address is decoded. The div that
    // is never closed still gives its block at the end.
    const auto blocks = rt::readWebPage(R"(<!doctype html><title>Not shown</title><style>p { color: red }</style>
        <h1>The  fair</h1><!-- <p>not yet</p> --><p>Come <b>all</b> of you,<br>or <a href="a.html?b=1&amp;c">some</a> 1 &lt; 2</p>
        <script>"<p>never</p>"</script><p> </p><div class=open>At 2 < 3)");
    EXPECT_THAT(blocks, ElementsAre(FieldsAre(Kind::heading, "The fair", ""),
                                    FieldsAre(Kind::text, "Come <b>all</b> of you,", ""),
                                    FieldsAre(Kind::text, "or ", ""), FieldsAre(Kind::link, "some", "a.html?b=1&c"),
                                    FieldsAre(Kind::text, "1 &lt; 2", ""), FieldsAre(Kind::text, "At 2 &lt; 3", "")));
}

TEST(WebPage, BrokenPagesEndSomewhere)
{
    // Each page stops inside something unfinished, and reading has to end all the same.
    for (const char* page : {"", "<", "<a", "<a href='", "<!--", "<script>", "</", "<p", "&", "<title>a</titl"})
        EXPECT_LE(rt::readWebPage(page).size(), 1U) << page;
}

TEST(WebPage, Addresses)
{
    const std::string page = "https://Town.example:81/news/today.html?UID=a/b";
    const std::vector<std::pair<std::string, std::string>> links{
        {"song.html?x=1", "https://Town.example:81/news/song.html?x=1"},
        {"/song.html", "https://Town.example:81/song.html"},
        {"//other.example/a", "https://other.example/a"},
        {"?page=2", "https://Town.example:81/news/today.html?page=2"},
        {"http://other.example", "http://other.example"},
        {"a.html?to=room:Harbour", "https://Town.example:81/news/a.html?to=room:Harbour"},
    };
    // The slash in the page's query doesn't count as a folder, and the colon in a link's query
    // doesn't make it a full address.
    for (const auto& [link, address] : links) EXPECT_EQ(rt::resolveAddress(page, link), address);
    EXPECT_EQ(rt::resolveAddress("http://town.example", "a.html"), "http://town.example/a.html");

    // The host comes in lower case and keeps its port; without a scheme there is none.
    EXPECT_EQ(rt::hostOf(page), "town.example:81");
    EXPECT_EQ(rt::hostOf("http://town.example?a"), "town.example");
    EXPECT_EQ(rt::hostOf("town.example"), "");
    // Both %3A and the plus are decoded, and the value ends before the #.
    EXPECT_EQ(rt::queryValue("http://a/b?c=1&internalRedir=room%3AA+b#d", "internalRedir"), "room:A b");
    EXPECT_EQ(rt::queryValue("http://a/b?c=1", "d"), "");
}
