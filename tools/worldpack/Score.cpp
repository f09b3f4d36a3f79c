/*
 * Turns the text of a score into notes with absolute times in seconds. The parser goes line by
 * line: tempo, loop and instrument lines set up state, and lines with a colon play notes on an
 * instrument defined further up. Each instrument has a clock of its own, so different instruments
 * sound side by side while lines of the same one follow each other. Since beats become seconds at
 * once, a tempo holds only for the lines after it. Errors are thrown as exceptions, and those from
 * within a line get its number put in front.
 */
#include "Score.h"

#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace worldpack {
namespace {

double number(std::string_view text)
{
    const double value = rt::textToNumber(text);
    // Empty text, infinity and NaN are refused here, so they can't get into times or frequencies.
    if (text.empty() || !std::isfinite(value)) throw std::runtime_error('"' + std::string(text) + "\" is no number");
    return value;
}

// "c4", "f#3", "bb2"
double frequencyOf(std::string_view name)
{
    constexpr int STEPS[] = {9, 11, 0, 2, 4, 5, 7}; // half tones of a to g above c
    if (name.size() < 2 || name[0] < 'a' || name[0] > 'g')
        throw std::runtime_error('"' + std::string(name) + "\" is no tone");
    int tone = STEPS[name[0] - 'a'];
    std::size_t next = 1;
    // Behind the letter a "b" lowers the tone, so "bb2" is b flat: 11 - 1 = 10.
    if (name[next] == '#')
        ++tone, ++next;
    else if (name[next] == 'b')
        --tone, ++next;
    const double octave = number(name.substr(next));
    // Equal temperament around a4 = 440 Hz, with octaves that begin at c. For "c4" the tone is 0,
    // and 440 * 2^(-9/12) gives about 261.6 Hz.
    return 440 * std::exp2(octave - 4 + (tone - 9) / 12.0);
}

// Good for one score only, because parse() moves the result out and the clocks keep running.
class Parser {
public:
    Score parse(std::string_view text)
    {
        int line = 0;
        for (const std::string& raw : rt::split(text, "\n")) {
            ++line;
            try {
                parseLine(rt::trim(raw.substr(0, raw.find("//"))));
            } catch (const std::exception& error) {
                throw std::runtime_error("line " + std::to_string(line) + ": " + error.what());
            }
        }
        // Without a loop length the piece ends with the note that sounds last. Rests leave no
        // notes, so a rest at the end doesn't lengthen it.
        if (mScore.length == 0) {
            for (const Note& note : mScore.notes) mScore.length = std::max(mScore.length, note.start + note.length);
        }
        if (mScore.notes.empty()) throw std::runtime_error("there are no notes");
        return std::move(mScore);
    }

private:
    void parseLine(const std::string& line)
    {
        if (line.empty()) return;
        std::istringstream words(line);
        std::string word;
        words >> word;
        if (word == "tempo") {
            words >> word;
            // Seconds for each beat: tempo 120 gives 0.5, which is also the value before the first
            // tempo line.
            mBeat = 60 / number(word);
        } else if (word == "loop") {
            words >> word;
            mScore.loop = true;
            // The length is given in beats and uses the tempo reached so far: "loop 16" at tempo
            // 120 is 8 seconds. A tempo line further down doesn't alter it.
            mScore.length = number(word) * mBeat;
        } else if (word == "instrument") {
            words >> word;
            // Defining a name again starts from the defaults. Notes played before keep the old
            // sound, since each carries its own copy, and the clock of that name runs on.
            Instrument& instrument = mInstruments[word] = {};
            while (words >> word) setting(instrument, word);
        } else if (line.find(':') != std::string::npos) {
            playedBy(line.substr(0, line.find(':')), line.substr(line.find(':') + 1));
        } else {
            throw std::runtime_error("don't know what \"" + word + "\" means");
        }
    }

    static void setting(Instrument& instrument, const std::string& word)
    {
        const std::size_t equals = word.find('=');
        const std::string key = word.substr(0, equals);
        // A word without "=" chooses the source of the sound; partials are the default and need no
        // word.
        if (equals == std::string::npos) {
            if (key == "pluck")
                instrument.source = Instrument::Source::pluck;
            else if (key == "noise")
                instrument.source = Instrument::Source::noise;
            else
                throw std::runtime_error("don't know the sound \"" + key + '"');
            return;
        }
        const std::string value = word.substr(equals + 1);
        if (key == "partials") {
            // The list replaces the default single partial instead of adding to it.
            instrument.partials.clear();
            for (const std::string& part : rt::split(value, ",")) instrument.partials.push_back(number(part));
            return;
        }
        static const std::map<std::string, double Instrument::*> SETTINGS{
            {"stretch", &Instrument::stretch}, {"bright", &Instrument::bright},
            {"from", &Instrument::from},       {"to", &Instrument::to},
            {"attack", &Instrument::attack},   {"decay", &Instrument::decay},
            {"sustain", &Instrument::sustain}, {"release", &Instrument::release},
            {"slide", &Instrument::slide},     {"slideTime", &Instrument::slideTime},
            {"vibrato", &Instrument::vibrato}, {"gain", &Instrument::gain},
            {"pan", &Instrument::pan},         {"room", &Instrument::room}};
        const auto found = SETTINGS.find(key);
        if (found == SETTINGS.end()) throw std::runtime_error("instruments have no \"" + key + '"');
        instrument.*found->second = number(value);
    }

    // "harp/2": every note lasts half a beat.
    void playedBy(const std::string& player, const std::string& notes)
    {
        const std::size_t slash = player.find('/');
        const std::string name = rt::trim(player.substr(0, slash));
        const auto instrument = mInstruments.find(name);
        if (instrument == mInstruments.end()) throw std::runtime_error("no instrument \"" + name + '"');
        // "harp/2" with a beat of 0.5 seconds makes a unit of 0.25.
        const double unit = slash == std::string::npos ? mBeat : mBeat / number(rt::trim(player.substr(slash + 1)));

        std::istringstream words(notes);
        std::vector<std::string> tokens{std::istream_iterator<std::string>(words), {}};
        // A reference, so that play() moves the stored clock. A new name starts at 0, and "harp"
        // and "harp/2" share one clock because the part after the slash is cut off.
        double& time = mTimes[name];
        std::size_t next = 0;
        play(tokens, next, instrument->second, unit, time);
        if (next < tokens.size()) throw std::runtime_error("a \")\" without \"(\"");
    }

    // Up to the end, or to the bracket that closes a repeated part: "( c4 e4 )x3".
    void play(const std::vector<std::string>& tokens, std::size_t& next, const Instrument& instrument, double unit,
              double& time)
    {
        for (; next < tokens.size() && !tokens[next].starts_with(')'); ++next) {
            const std::string& token = tokens[next];
            if (token == "|") continue;
            if (token != "(") {
                playNote(token, instrument, unit, time);
                continue;
            }
            const std::size_t first = next + 1;
            // The number of rounds is known only when the closing bracket is reached, so the first
            // round is always played: ")x3" sets rounds to 3 and the same tokens are read twice
            // more, while a bare ")" leaves it at 1. Inner brackets are handled by the recursion.
            for (int round = 0, rounds = 1; round < rounds; ++round) {
                next = first;
                play(tokens, next, instrument, unit, time);
                if (next == tokens.size()) throw std::runtime_error("a \"(\" without \")\"");
                if (tokens[next].size() > 2) rounds = static_cast<int>(number(tokens[next].substr(2)));
            }
        }
    }

    // "c4", "c4+e4*2" (a chord of two units), "-" (a rest); "!" makes it louder, "?" softer.
    void playNote(std::string token, const Instrument& instrument, double unit, double& time)
    {
        double loudness = 1;
        // The marks stand at the very end, behind a length such as "*2", and must go before that
        // is read. They multiply: "c4!!" has a loudness of 1.96.
        while (token.ends_with('!') || token.ends_with('?')) {
            loudness *= token.back() == '!' ? 1.4 : 0.6;
            token.pop_back();
        }
        const std::size_t star = token.find('*');
        const double length = unit * (star == std::string::npos ? 1 : number(token.substr(star + 1)));
        const std::string tones = token.substr(0, star);
        if (tones != "-") {
            for (const std::string& tone : rt::split(tones, "+")) {
                // The tones of a chord share one start, since the time moves on only after the
                // loop.
                mScore.notes.push_back({time, length, frequencyOf(tone), loudness, instrument});
            }
        }
        time += length;
    }

    Score mScore;
    double mBeat = 0.5;
    std::map<std::string, Instrument> mInstruments;
    std::map<std::string, double> mTimes; // where each instrument has got to
};

} // namespace

Score parseScore(std::string_view text) { return Parser().parse(text); }

} // namespace worldpack
