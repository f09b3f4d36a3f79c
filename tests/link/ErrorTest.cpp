/*
 * Drives error reporting against the played server and checks what leaves the program.
 * Core::error() sends forms to the server, which end up in serverReports, or raises codes, which
 * end up in errors. The Reporter singleton instead packs everything into one address and pings it,
 * which http->reports records. Changes to conf or serverConfiguration come before start(), because
 * the backend reads them while it starts. The last test needs no backend and checks how secrets
 * are masked in text.
 */
#include "ServerFixture.h"

#include "game/utils/Secrets.h"

using namespace game;
using testing::ElementsAre;

namespace {

class ErrorTest : public ServerTest {};

TEST_F(ErrorTest, ReportsToTheServerUpToTheLimit)
{
    start();
    // The limit is errorReportLimit, 10 in the fixture's conf, so two of these twelve must not
    // arrive.
    for (int i = 0; i < 12; ++i) Core::error()->reportErrorToServer("script", "text");
    run(100);
    ASSERT_EQ(serverReports.size(), 10);
    EXPECT_EQ(field(serverReports[0], "scriptName"), "script");
    EXPECT_EQ(field(serverReports[0], "device"), "googleHD");
}

TEST_F(ErrorTest, LongTextsAreCutToWhatServersTake)
{
    start();
    // Each round adds three bytes, two for the letter and one for the space, which become nine
    // once percent-encoded. The sizes below are those after encoding, so cutting the raw text to
    // 8000 bytes wouldn't be enough.
    std::string text;
    while (text.size() < 100'000) text += "\u00e4 ";
    Core::error()->reportErrorToServer(text, text);
    Reporter::instance().setCodeLocation("http://reports");
    Reporter::instance().report(ReportEnum::EXCEPTION, {text});
    run(100);
    ASSERT_EQ(serverReports.size(), 1);
    EXPECT_LT(serverReports[0].size(), 8000);
    EXPECT_LT(http->reports.back().size(), 8000);
}

TEST_F(ErrorTest, StopsReportingWhenAReportFails)
{
    serverConfiguration.set("errorReportLimit", -1);
    start();
    down = true;
    Core::error()->reportErrorToServer("a");
    run(100);
    down = false;
    Core::error()->reportErrorToServer("b");
    run(100);
    // serve() records nothing while `down` is set, so "a" can't be here. "b" was reported with the
    // server back, so its absence shows that the first failure ended reporting.
    EXPECT_TRUE(serverReports.empty());
}

TEST_F(ErrorTest, ThrowsOnlyForTheExactSeverityAndWhenAskedTo)
{
    conf.set("throwExceptionOnError", true);
    start();
    EXPECT_NO_THROW(Core::error()->reportError("ERROR", "x"));
    EXPECT_NO_THROW(Core::error()->reportError("Warning", "x"));
    EXPECT_THROW(Core::error()->reportError("Error", "x"), std::runtime_error);
}

TEST_F(ErrorTest, AnInputErrorChecksWhetherTheNetworkIsThere)
{
    start();
    Core::error()->reportError("Warning", "ioError: x");
    run();
    EXPECT_TRUE(errors.empty());
    down = true;
    Core::error()->reportError("Warning", "ioError: x");
    run();
    Core::error()->reportError("Warning", "ioError: x");
    run();
    // Two input errors came while the server was down, but the code is raised once.
    EXPECT_THAT(errors, ElementsAre("ERROR_CONNECT"));
}

TEST_F(ErrorTest, DiagnosticReportsEscapeTheirValuesOnly)
{
    Reporter& reporter = Reporter::instance();
    reporter.report(ReportEnum::STEP, {"2", "50"});
    EXPECT_TRUE(http->reports.empty()) << "no address yet";
    for (const char* location : {"http://reports", "http://reports/"}) {
        reporter.setCodeLocation(location);
        reporter.setUsername("a b");
        // The value looks like a placeholder itself. It has to come out as the encoded text {1},
        // not be filled in again.
        reporter.report(ReportEnum::EXCEPTION, {"x=1&y #\n{1}"});
        EXPECT_EQ(http->reports.back(), "http://reports/report.html?username=a%20b&version=NO_VERSION&report=exception"
                                        "&msg=x%3D1%26y%20%23%0A%7B1%7D");
    }
    reporter.setEneble(false);
    reporter.report(ReportEnum::REPORT_COMPLETE);
    EXPECT_EQ(http->reports.size(), 2);
    // forceReport() gets past the switch that has just stopped report(): two from the loop, then
    // this one.
    reporter.forceReport(ReportEnum::AD_STARTED, {"ad"});
    EXPECT_EQ(http->reports.size(), 3);
}

TEST(SecretsTest, LeavesOutTheValuesOfSecretsOnly)
{
    // An empty value stays empty, quotes may be escaped, and a name counts only as a whole:
    // neither tokenCount nor mytoken is masked, nor is the bare word in a sentence.
    const std::pair<const char*, const char*> cases[] = {
        {"http://s/login.php?action=login&password=abc&t=1&token=x",
         "http://s/login.php?action=login&password=***&t=1&token=***"},
        {"http://s/a?token=&loggedUser=u", "http://s/a?token=&loggedUser=u"},
        {R"([{"data":{"username":"u","token":"abc","email":"e"}}])",
         R"([{"data":{"username":"u","token":"***","email":"e"}}])"},
        {R"({\"token\" : \"abc\",\"n\":1})", R"({\"token\" : \"***\",\"n\":1})"},
        {"invalid token in line 3", "invalid token in line 3"},
        {"tokenCount=5&mytoken=6", "tokenCount=5&mytoken=6"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(withoutSecrets(text), expected);
}

} // namespace
