/*
 * Holds an enumeration as one list of names and values, which Add keeps sorted and the lookups
 * search from the front. Where several names share a value, NameOf therefore returns the one that
 * was added first.
 */
#include "client/foundation/util/EnumNames.h"

#include <google/protobuf/descriptor.h>

#include <algorithm>
#include <cctype>
#include <charconv>
#include <stdexcept>

#include "sim/logging/EnumText.h"

namespace Larkhill {

namespace {

bool IsSameInAnyCase(std::string_view a, std::string_view b) {
    // std::tolower is undefined for negative values, so the characters are taken as unsigned.
    auto toLower = [](unsigned char c) { return std::tolower(c); };
    return std::ranges::equal(a, b, {}, toLower, toLower);
}

}  // namespace

EnumNames::EnumNames(const google::protobuf::EnumDescriptor& type) {
    for (int i = 0; i < type.value_count(); ++i)
        Add(TallowSimCoreLib::Game::EnumText(type, type.value(i)->number()), type.value(i)->number());
}

const EnumNames::Entry* EnumNames::Find(std::string_view name) const {
    auto found = std::ranges::find(_entries, name, &Entry::name);
    return found == _entries.end() ? nullptr : &*found;
}

std::string EnumNames::NameOf(int64_t value) const {
    auto found = std::ranges::find(_entries, value, &Entry::value);
    return found == _entries.end() ? std::to_string(value) : found->name;
}

int64_t EnumNames::Parse(std::string_view text) const {
    for (const Entry& entry : _entries)
        if (IsSameInAnyCase(entry.name, text)) return entry.value;

    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // All bits of -1 are set, so FromBits lists every name for the message.
    if (text.empty() || error != std::errc() || end != text.data() + text.size())
        throw std::invalid_argument("\"" + std::string(text) + "\" is none of: " + FromBits(-1));
    return number;
}

int64_t EnumNames::ToBits(const std::vector<std::string>& names) const {
    int64_t bits = 0;
    // A name that matches no entry adds no bits and raises no error.
    for (const std::string& name : names)
        for (const Entry& entry : _entries)
            if (IsSameInAnyCase(entry.name, name)) bits |= entry.value;
    return bits;
}

std::string EnumNames::FromBits(int64_t bits) const {
    std::string text;
    // Takes an entry if `bits` has all of its bits. With None = 0, A = 1 and B = 2, the bits 3
    // give "None|A|B": a value of 0 is contained in everything.
    for (const Entry& entry : _entries)
        if ((entry.value & ~bits) == 0) text.append(text.empty() ? "" : "|").append(entry.name);
    return text;
}

std::string_view EnumNames::TakeName(std::string_view& names) {
    // Skips the separators left by the previous call. `names` moves on past each name taken, so
    // repeated calls walk through the list.
    names.remove_prefix(std::min(names.find_first_not_of(", "), names.size()));
    const std::string_view name = names.substr(0, names.find_first_of(", "));
    names.remove_prefix(name.size());
    return name;
}

void EnumNames::Add(std::string_view name, int64_t value) {
    auto isBefore = [](uint64_t value, const Entry& entry) {
        return value < static_cast<uint64_t>(entry.value);
    };
    // Inserts behind entries of equal value, which keeps them in the order of adding.
    _entries.insert(
        std::upper_bound(_entries.begin(), _entries.end(), static_cast<uint64_t>(value), isBefore),
        {std::string(name), value});
}

}  // namespace Larkhill
