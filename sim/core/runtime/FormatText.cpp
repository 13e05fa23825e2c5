/*
 * Fills the gaps from left to right and cuts off the pattern behind each one, so a {} inside an
 * inserted text is never filled.
 */
#include "sim/core/runtime/FormatText.h"

#include <stdexcept>

namespace TallowSimCoreLib::Game {

std::string FillIn(std::string_view pattern, std::initializer_list<std::string> texts) {
    std::string result;
    for (const std::string& text : texts) {
        const size_t gap = pattern.find("{}");
        if (gap == std::string_view::npos) throw std::logic_error("Too many values for \"" + result + "\"");
        result.append(pattern.substr(0, gap)).append(text);
        pattern.remove_prefix(gap + 2);
    }
    // Gaps without a text stay as {}.
    return result.append(pattern);
}

}  // namespace TallowSimCoreLib::Game
