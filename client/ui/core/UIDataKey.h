#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/text/InternedString.h"

namespace Engine {
class AuthoredValue;
class CloneMap;
}  // namespace Engine

namespace Tallow {

// One step of a key: the name of a model, or the index of a list's item.
struct UIDataKeySegment {
    UIDataKeySegment() = default;
    explicit UIDataKeySegment(std::string_view name) : Name(name) {}
    explicit UIDataKeySegment(int32_t index) : IsInArray(true), InitialIndex(index) {}

    bool Empty() const { return !IsInArray && Name.ToString().empty(); }
    bool operator==(const UIDataKeySegment&) const = default;

    Vantor::Text::InternedString Name;
    bool IsInArray = false;
    int32_t InitialIndex = 0;
};

// Refers to a key, or to the last part of a key, without copying it. It has at least one segment, and is
// valid only until the UIDataKeyRoot that returned it changes.
class UIDataKey {
  public:
    explicit UIDataKey(std::span<const UIDataKeySegment> segments) : _segments(segments) {}

    Vantor::Text::InternedString Name() const { return _segments.front().Name; }
    std::optional<int32_t> Index() const;
    bool HasSubKey() const { return _segments.size() > 1; }
    UIDataKey SubKey() const { return UIDataKey(_segments.subspan(1)); }
    UIDataKey GetEndKey() const { return UIDataKey(_segments.last(1)); }

    int32_t GetLastArrayIndex() const;  // -1 if no segment is an index
    std::span<const UIDataKeySegment> Segments() const { return _segments; }
    std::string ToString() const;

  private:
    std::span<const UIDataKeySegment> _segments;
};

// The address of a model, as binders keep it: "Store.Offers[2].Price". "*.Price" continues the prefix, which
// comes from the binding container around the binder; "*" is the prefix itself, such as a row's own model.
class UIDataKeyRoot {
  public:
    UIDataKeyRoot() = default;
    explicit UIDataKeyRoot(std::string_view text);  // throws if an index is too large
    explicit UIDataKeyRoot(std::vector<UIDataKeySegment> segments, bool isRelative = false)
        : _segments(std::move(segments)), _isRelative(isRelative) {}

    // Parses a key. Returns nullopt if the text has no segment, as in "*".
    static std::optional<UIDataKeyRoot> GetDataKeyFromString(std::string_view text);

    bool IsRelative() const { return _isRelative; }
    const std::vector<UIDataKeySegment>& Segments() const { return _segments; }  // without the prefix
    bool Empty() const;
    bool IsSameKeyAs(const UIDataKeyRoot& other) const { return _segments == other._segments; }

    UIDataKey GetFullKey() const;  // returns the prefix and the key
    int32_t GetLastArrayIndex() const { return GetFullKey().GetLastArrayIndex(); }
    std::string ToString() const { return GetFullKey().ToString(); }

    void SetRelativeKeyPrefix(const UIDataKeyRoot& prefix);
    void Override(const UIDataKeyRoot& newKey);  // copies newKey, and drops the prefix
    void Clear() { *this = {}; }

    friend UIDataKeyRoot operator+(const UIDataKeyRoot& a, const UIDataKeyRoot& b);

    void ReadFrom(const Engine::AuthoredValue& value);
    // A clone copies the key without the prefix that was set at run time. The container around the clone
    // gives it a new prefix.
    void CloneFrom(const UIDataKeyRoot& original, const Engine::CloneMap&) { Override(original); }

  private:
    std::vector<UIDataKeySegment> _segments;
    std::vector<UIDataKeySegment> _withPrefix;  // the whole key, or empty if there is no prefix
    bool _isRelative = false;
    bool _hasPrefix = false;
};

}  // namespace Tallow
