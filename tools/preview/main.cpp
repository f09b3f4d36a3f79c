// Shows clips as the game draws them, so that art can be drawn by looking at it.
#include "Live.h"
#include "Preview.h"

#include "runtime/CommandLine.h"
#include "runtime/Settings.h"
#include "runtime/data/Text.h"
#include "runtime/display/Fonts.h"
#include "runtime/files/Files.h"

#include <iostream>

namespace {

constexpr const char* USAGE = R"(Usage: preview SYMBOL [options]        a symbol of world/symbols, or an SVG file
       preview SYMBOL --live [options] the same in a window, drawn anew when a file changes;
                                       buttons react, arrow keys step through the frames
       preview --sheet [options]       all symbols, each with its name

)";

// The help text and the check of the command line both read this table, so an option is described
// in one place.
const rt::CommandLineOption OPTIONS[] = {
    {"live", "", "shows it in a window"},
    {"sheet", "", "shows all symbols"},
    {"out", "FILE", "PNG to write (preview.png)"},
    {"frame", "N|LABEL", "frame to show (1)"},
    {"strip", "N", "N pictures side by side, the clip playing from that frame"},
    {"step", "N", "frames between the pictures of a strip (1)"},
    {"scale", "N", "size of a unit in pixels (1)"},
    {"width height", "N", "size of the picture; the clip lies in its middle"},
    {"size", "W,H", "stretches the clip to this size, as the game does"},
    {"background", "RGB", "hexadecimal; \"none\" for a clear one"},
    {"symbols", "FOLDER", "where the symbols are (world/symbols)"},
    {"fonts", "FILE", "list of fonts (world/fonts.txt)"},
};

int run(int argc, char** argv)
{
    // The symbol counts only as the first argument; a dash there means that options begin at once.
    const bool hasSymbol = argc > 1 && argv[1][0] != '-';
    if (argc < 2 || rt::asksForHelp(argc, argv)) {
        std::cout << USAGE << rt::describe(OPTIONS);
        // Without arguments the usage is a complaint and the exit code is 1; when help was asked
        // for it is 0.
        return argc < 2;
    }
    // With a symbol, everything moves on by one, so that the symbol stands where the program's
    // name is expected. "preview door --scale 2" is read as if "door" were the program.
    rt::checkCommandLine(argc - hasSymbol, argv + hasSymbol, OPTIONS);
    const rt::Settings settings = rt::Settings::read("", argc - hasSymbol, argv + hasSymbol);
    // Fonts are embedded before anything is drawn, since clips may hold text and the sheet writes
    // names.
    for (const auto& font : rt::findInstalledFonts(settings.text("fonts", "world/fonts.txt"))) {
        rt::embedFont(font.family, font.file);
    }

    // The window needs a symbol. Without one the sheet is drawn below, whether or not --sheet was
    // given.
    if (hasSymbol && settings.flag("live")) return showLive(argv[1], settings);
    const rt::Path symbols = settings.text("symbols", "world/symbols");
    const rt::Image picture = hasSymbol ? previewClip(symbols, argv[1], settings) : previewSheet(symbols, settings);
    const std::string out = settings.text("out", "preview.png");
    // The message names the file, and main() turns the exception into exit code 1.
    if (!rt::replaceFile(out, rt::encodePng(picture))) throw std::runtime_error(out + ": can't be written");
    std::cout << out << ": " << picture.width << " x " << picture.height << '\n';
    return 0;
}

} // namespace

int main(int argc, char** argv)
{
    try {
        return run(argc, argv);
    } catch (const std::exception& error) {
        std::cerr << "preview: " << error.what() << '\n';
        return 1;
    }
}
