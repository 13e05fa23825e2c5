#include "engine/text/Markup.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <charconv>

namespace Engine {
namespace {

constexpr float kSmallestText = 0.001f, kLargestText = 1000;
constexpr size_t kLongestTag = 512;
constexpr char32_t kObjectLetter = 0xfffc;

constexpr std::pair<std::string_view, FontStyle::Bit> kStyleTags[] = {{"b", FontStyle::Bold},
                                                                      {"i", FontStyle::Italic},
                                                                      {"u", FontStyle::Underline},
                                                                      {"s", FontStyle::Strikethrough}};

constexpr std::pair<std::string_view, std::string_view> kColorNames[] = {
    {"black", "#000"}, {"white", "#fff"}, {"grey", "#808080"}, {"red", "#f00"},       {"green", "#0f0"},
    {"lime", "#0f0"},  {"blue", "#00f"},  {"yellow", "#ff0"},  {"orange", "#ff8000"}, {"purple", "#a020f0"}};

// Returns nullopt unless the whole text is a number.
template <class Number, class... Base>
std::optional<Number> ToNumber(std::string_view text, Base... base) {
    Number number;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base...);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

// Reads a colour: a name, or "#" and one or two digits for each of red, green, blue and perhaps the opacity.
std::optional<Color> ToColor(std::string_view text) {
    for (auto [name, digits] : kColorNames)
        if (text == name) text = digits;
    if (!text.starts_with('#')) return std::nullopt;
    text.remove_prefix(1);
    size_t digits = text.size() <= 4 ? 1 : 2;
    if (text.size() != 3 * digits && text.size() != 4 * digits) return std::nullopt;

    float parts[4] = {1, 1, 1, 1};
    for (size_t i = 0; i * digits < text.size(); ++i) {
        auto part = ToNumber<unsigned>(text.substr(i * digits, digits), 16);
        if (!part) return std::nullopt;
        parts[i] = *part / (digits == 1 ? 15.0f : 255.0f);
    }
    return Color{parts[0], parts[1], parts[2], parts[3]};
}

struct SizeTag {
    float factor, added;
};

std::optional<SizeTag> ToSize(std::string_view text) {
    bool isPercent = text.ends_with('%'), isAdded = text.starts_with('+') || text.starts_with('-');
    if (isPercent) text.remove_suffix(1);
    if (text.starts_with('+')) text.remove_prefix(1);
    auto number = ToNumber<float>(text);
    if (!number || !std::isfinite(*number)) return std::nullopt;
    if (isPercent) return SizeTag{*number / 100, 0};
    return SizeTag{isAdded ? 1.0f : 0.0f, *number};
}

class MarkupReader {
  public:
    explicit MarkupReader(const TextFormat& format) : _format(format) { BeginSpan(); }

    MarkedText Read(std::string_view text) && {
        for (size_t offset = 0; offset < text.size();) {
            _offset = offset;
            if (size_t length = ReadTag(text.substr(offset, kLongestTag))) {
                offset += length;
                continue;
            }
            UChar32 code;
            U8_NEXT_OR_FFFD(text, offset, text.size(), code);
            if (code == '\t') code = ' ';
            if (code == '\n' || u_charType(code) != U_CONTROL_CHAR) Add(code);
        }
        return std::move(_text);
    }

  private:
    void Add(char32_t code) { _text.letters.push_back({code, _offset, uint32_t(_text.spans.size() - 1)}); }

    // Applies the tag with which the text begins, and returns its length. Returns 0 if the text begins with
    // no known tag.
    size_t ReadTag(std::string_view text) {
        if (!_format.markup || !text.starts_with('<')) return 0;
        size_t end = text.find_first_of("<>", 1);
        if (end == std::string_view::npos || text[end] != '>') return 0;

        std::string_view tag = text.substr(1, end - 1);
        std::string_view name = tag.substr(0, tag.find('='));
        std::string_view value = tag.substr(std::min(tag.size(), name.size() + 1));
        if (value.size() >= 2 && value.front() == value.back() && (value[0] == '"' || value[0] == '\''))
            value = value.substr(1, value.size() - 2);
        if (!(tag.starts_with('/') ? Close(tag.substr(1)) : Open(name, value))) return 0;
        BeginSpan();
        return end + 1;
    }

    bool Open(std::string_view name, std::string_view value) {
        if (value.empty()) return Nest(name, +1);
        if (name == "color") return Push(_colors, ToColor(value));
        if (name == "size") return Push(_sizes, ToSize(value));
        if (name == "sprite" || name == "sprite name") return AddSprite(value);
        if (name != "link") return false;
        _link = _text.links.size();
        _text.links.emplace_back(value);
        return true;
    }

    bool Close(std::string_view name) {
        if (name == "color") return Pop(_colors);
        if (name == "size") return Pop(_sizes);
        if (name != "link") return Nest(name, -1);
        _link = -1;
        return true;
    }

    bool Nest(std::string_view name, int by) {
        for (size_t i = 0; i < std::size(kStyleTags); ++i) {
            if (kStyleTags[i].first != name) continue;
            _depths[i] = std::max(0, _depths[i] + by);
            return true;
        }
        return false;
    }

    template <class T>
    static bool Push(std::vector<T>& stack, const std::optional<T>& value) {
        if (value) stack.push_back(*value);
        return value.has_value();
    }
    template <class T>
    static bool Pop(std::vector<T>& stack) {
        if (!stack.empty()) stack.pop_back();
        return true;
    }

    bool AddSprite(std::string_view name) {
        if (!_format.sprites) return false;
        const auto& all = _format.sprites->sprites;
        auto number = ToNumber<size_t>(name);
        auto sprite = number && *number < all.size() ? all[*number] : _format.sprites->Find(name);
        if (!sprite) return false;
        BeginSpan();
        _text.spans.back().sprite = sprite.get();
        Add(kObjectLetter);
        return true;
    }

    void BeginSpan() {
        TextSpan span{.style = _format.style, .link = _link};
        for (size_t i = 0; i < std::size(kStyleTags); ++i)
            if (_depths[i] > 0) span.style = span.style.With(kStyleTags[i].second);
        if (!_colors.empty()) span.color = _colors.back();
        if (!_sizes.empty()) {
            span.sizeFactor = _sizes.back().factor;
            span.sizeAdded = _sizes.back().added;
        }
        _text.spans.push_back(span);
    }

    const TextFormat& _format;
    MarkedText _text;
    uint32_t _offset = 0;

    int _depths[std::size(kStyleTags)] = {};
    std::vector<Color> _colors;
    std::vector<SizeTag> _sizes;
    int _link = -1;
};

}  // namespace

float TextSpan::SizeFor(float labelSize) const {
    return std::clamp(labelSize * sizeFactor + sizeAdded, kSmallestText, kLargestText);
}

MarkedText ReadMarkup(std::string_view text, const TextFormat& format) {
    return MarkupReader(format).Read(text);
}

}  // namespace Engine
