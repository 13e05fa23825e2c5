/*
 * Brings the text of a path into its normal form, and splits that form into names.
 */
#include "client/debug/menu/PathString.h"

#include <algorithm>

#include "client/foundation/text/StringUtils.h"

namespace Brindle::DebugMenu {

PathString::PathString(const std::string& text) {
    std::string given(Larkhill::StringUtils::Trim(text));
    std::ranges::replace(given, '\\', '/');
    if (!given.starts_with('/')) given.insert(0, "/");

    _text.clear();
    for (size_t i = 0; i < given.size(); ++i) {
        _text += given[i];
        // At the last character, given[i + 1] is the terminating null of the string, so no bounds
        // check is needed.
        if (given[i] == '/' && given[i + 1] == '/') ++i;
    }
    if (_text.size() > 1 && _text.ends_with('/')) _text.pop_back();
}

std::vector<std::string> PathString::Components() const {
    std::vector<std::string> parts;
    for (size_t begin = 1; begin < _text.size();) {
        const size_t end = std::min(_text.find('/', begin), _text.size());
        // Skips the empty name between two slashes: "/A//B" gives "A" and "B".
        if (end > begin) parts.push_back(_text.substr(begin, end - begin));
        begin = end + 1;
    }
    return parts;
}

}  // namespace Brindle::DebugMenu
