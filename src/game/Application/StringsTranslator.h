#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace game {

// A value for a place in a text: {"LEVEL", 5} fills "@LEVEL".
struct StringArgument {
    StringArgument(std::string name_, std::string value_) : name(std::move(name_)), value(std::move(value_)) {}
    StringArgument(std::string name_, const char* value_) : name(std::move(name_)), value(value_) {}
    template <class T>
    requires std::is_arithmetic_v<T> StringArgument(std::string name_, T number)
        : StringArgument(std::move(name_), spell(static_cast<double>(number)))
    {
    }
    std::string name;
    std::string value;

private:
    static std::string spell(double number);
};

// The interface's texts by key, in the language of the build. The keys are in StringTable.
class StringsTranslator {
public:
    // Reads the table from XML; throws std::runtime_error when it can't be read.
    static void init(std::string_view table);
    // The key itself when the table lacks it. Line breaks come as "<br/>".
    static std::string getString(const std::string& key, const std::vector<StringArgument>& arguments = {});
};

} // namespace game
