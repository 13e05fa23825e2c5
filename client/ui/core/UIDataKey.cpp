/*
 * Turns text such as "B[4].C" into segments and back, and joins relative keys with their prefix.
 * The constructor splits at dots and AppendKeyPart splits off an index. SetRelativeKeyPrefix then
 * stores the joined key beside the key's own segments, and GetFullKey chooses between the two.
 */
#include "client/ui/core/UIDataKey.h"

#include <algorithm>
#include <stdexcept>

#include "client/ui/core/UINumbers.h"
#include "engine/fields/AuthoredValue.h"

namespace Tallow {

namespace {

// Adds one part between dots: a name, or a name with an index, such as "Offers[2]".
void AppendKeyPart(std::vector<UIDataKeySegment>& segments, std::string_view part) {
    // Searches from the right for an index in brackets. "a[1][2]" becomes the name "a[1]" and the
    // index 2, text after the bracket is dropped, and "a[x]" stays a name.
    for (size_t open = part.size(); open-- > 0;) {
        if (part[open] != '[') continue;
        size_t close = part.find_first_not_of("0123456789", open + 1);
        if (close == std::string_view::npos || part[close] != ']') continue;

        std::string_view digits = part.substr(open + 1, close - open - 1);
        // Empty brackets mean index 0.
        std::optional<int32_t> index = digits.empty() ? 0 : UINumbers::ParseInt(digits);
        if (!index) throw std::invalid_argument("The index in " + std::string(part) + " is too large");
        segments.emplace_back(part.substr(0, open));
        segments.emplace_back(*index);
        return;
    }
    segments.emplace_back(part);
}

}  // namespace

std::optional<int32_t> UIDataKey::Index() const {
    const UIDataKeySegment& segment = _segments.front();
    // A negative index counts as 0, here and in the two methods below.
    return segment.IsInArray ? std::optional(std::max(segment.InitialIndex, 0)) : std::nullopt;
}

int32_t UIDataKey::GetLastArrayIndex() const {
    auto last = std::find_if(_segments.rbegin(), _segments.rend(),
                             [](const UIDataKeySegment& segment) { return segment.IsInArray; });
    return last == _segments.rend() ? -1 : std::max(last->InitialIndex, 0);
}

std::string UIDataKey::ToString() const {
    std::string text;
    for (const UIDataKeySegment& segment : _segments) {
        if (segment.IsInArray) {
            text += '[' + std::to_string(std::max(segment.InitialIndex, 0)) + ']';
            continue;
        }
        // A dot stands before a name unless it comes first, and never before an index.
        if (&segment != _segments.data()) text += '.';
        text += segment.Name.ToString();
    }
    return text;
}

UIDataKeyRoot::UIDataKeyRoot(std::string_view text) {
    // With <=, the empty part after a last dot counts too: "A." gives A and an empty name, which
    // ReadFrom can then reject.
    for (size_t start = 0; start <= text.size();) {
        size_t end = std::min(text.find('.', start), text.size());
        std::string_view part = text.substr(start, end - start);
        if (start == 0 && part == "*")
            _isRelative = true;
        else
            AppendKeyPart(_segments, part);
        start = end + 1;
    }
}

std::optional<UIDataKeyRoot> UIDataKeyRoot::GetDataKeyFromString(std::string_view text) {
    UIDataKeyRoot key(text);
    return key._segments.empty() ? std::nullopt : std::optional(std::move(key));
}

bool UIDataKeyRoot::Empty() const { return !_hasPrefix && (_segments.empty() || _segments.front().Empty()); }

UIDataKey UIDataKeyRoot::GetFullKey() const {
    // A UIDataKey needs at least one segment, so an empty key refers to this one.
    static const UIDataKeySegment nothing;
    if (!_withPrefix.empty()) return UIDataKey(_withPrefix);
    if (_segments.empty() || _segments.front().Empty()) return UIDataKey({&nothing, 1});
    return UIDataKey(_segments);
}

void UIDataKeyRoot::SetRelativeKeyPrefix(const UIDataKeyRoot& prefix) {
    _hasPrefix = true;
    _withPrefix = prefix._segments;
    // Without segments in the prefix, _withPrefix stays empty and GetFullKey returns the key
    // alone.
    if (!_withPrefix.empty()) _withPrefix.insert(_withPrefix.end(), _segments.begin(), _segments.end());
}

void UIDataKeyRoot::Override(const UIDataKeyRoot& newKey) {
    *this = UIDataKeyRoot(newKey._segments, newKey._isRelative);
}

// The sum is not relative and has neither key's prefix.
UIDataKeyRoot operator+(const UIDataKeyRoot& a, const UIDataKeyRoot& b) {
    UIDataKeyRoot sum(a._segments);
    sum._segments.insert(sum._segments.end(), b._segments.begin(), b._segments.end());
    return sum;
}

void UIDataKeyRoot::ReadFrom(const Engine::AuthoredValue& value) {
    const std::string text = value.Text();
    if (text.empty()) return Clear();
    try {
        *this = UIDataKeyRoot(text);
    } catch (const std::invalid_argument& error) {
        value.Fail(error.what());
    }
    // Stricter than the constructor, which takes "L[1" or "A..B" as names.
    for (const UIDataKeySegment& segment : _segments)
        if (segment.Empty() || segment.Name.ToString().find_first_of("[]*") != std::string::npos)
            value.Fail(text + " is no data key");
}

}  // namespace Tallow
