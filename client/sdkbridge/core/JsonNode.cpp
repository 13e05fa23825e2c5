/*
 * Turns JSON text into a tree of nodes and back. Parse feeds the parser's events to a Reader,
 * which attaches each value to the innermost open container; ToString walks the finished tree
 * recursively. Numbers are kept as text throughout, so 4.990 is written again as 4.990.
 */
#include "client/sdkbridge/core/JsonNode.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>

namespace Tallow {

namespace {

// Replaces invalid UTF-8 with the replacement character, where the library would otherwise throw.
std::string QuoteForJson(const std::string& text) {
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace

// Builds the tree from the parser's events, because the events still contain the original digits of a number.
class JsonNode::Reader final : public nlohmann::json::json_sax_t {
  public:
    JsonNode root;

    // Put returns a pointer that is never null, which converts to true and lets the parser
    // continue.
    bool null() override { return Put({}); }
    bool boolean(bool value) override { return Put(value); }
    bool number_integer(number_integer_t value) override { return Put(int64_t{value}); }
    // Doesn't go through int64_t, because values above 9223372036854775807 would not fit.
    bool number_unsigned(number_unsigned_t value) override {
        return Put({Kind::Number, std::to_string(value)});
    }
    bool number_float(number_float_t, const string_t& digits) override {
        std::string text = digits;
        std::ranges::replace(text, ',', '.');  // in some locales, the parser returns a decimal comma
        return Put({Kind::Number, text});
    }
    bool string(string_t& value) override { return Put(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(size_t) override { return Open(Object()); }
    bool start_array(size_t) override { return Open(Array()); }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool key(string_t& name) override {
        // One name is enough at any depth, since the value follows its key directly and Put uses
        // the name up at once.
        _name = std::move(name);
        return true;
    }
    bool parse_error(size_t, const std::string&, const nlohmann::json::exception&) override { return false; }

  private:
    static constexpr size_t kMaxDepth = 200;  // limited, because the functions that walk a tree are recursive

    JsonNode* Put(JsonNode node) {
        // With no open container, the value is the root of the document.
        if (_open.empty()) return &(root = std::move(node));
        JsonNode& parent = *_open.back();
        return &(parent._kind == Kind::Array ? parent.Add(std::move(node))
                                             : parent.Set(std::move(_name), std::move(node)));
    }
    bool Open(JsonNode node) {
        // The 201st nested container makes this return false, which ends parsing, and Parse then
        // returns a null node.
        _open.push_back(Put(std::move(node)));
        return _open.size() <= kMaxDepth;
    }
    bool Close() {
        _open.pop_back();
        return true;
    }

    // The containers from the root to the innermost one. The pointers stay valid because a
    // container gets no new elements while one of its children is open.
    std::vector<JsonNode*> _open;
    std::string _name;
};

// Formats the float itself, because widening it first would turn 0.1f into 0.10000000149011612.
JsonNode::JsonNode(float value) {
    if (std::isfinite(value)) *this = {Kind::Number, fmt::format("{}", value)};
}

JsonNode::JsonNode(double value) {
    if (std::isfinite(value)) *this = {Kind::Number, fmt::format("{}", value)};
}

JsonNode JsonNode::Parse(std::string_view text) {
    Reader reader;
    return nlohmann::json::sax_parse(text, &reader) ? std::move(reader.root) : JsonNode();
}

std::string JsonNode::ToString() const {
    if (_kind == Kind::Null) return "null";
    if (_kind == Kind::String) return QuoteForJson(_value);
    // Numbers and booleans are stored as they are written in JSON.
    if (_kind != Kind::Array && _kind != Kind::Object) return _value;
    std::string inner;
    for (const JsonNode& element : _elements)
        inner += (inner.empty() ? "" : ",") + element.ToString();
    for (const auto& [name, value] : _members)
        inner += (inner.empty() ? "" : ",") + QuoteForJson(name) + ":" + value.ToString();
    return _kind == Kind::Array ? "[" + inner + "]" : "{" + inner + "}";
}

// The reference is valid until the next Add, which may move the elements.
JsonNode& JsonNode::Add(JsonNode element) { return _elements.emplace_back(std::move(element)); }

const JsonNode& JsonNode::operator[](std::string_view name) const {
    // Outlives every caller, so lookups can be chained: a missing member gives a null node, whose
    // members are missing too.
    static const JsonNode null;
    const auto found = std::ranges::find(_members, name, &Member::first);
    return found != _members.end() ? found->second : null;
}

// If "a" is set to 1, "b" to 2 and then "a" to 3, the result is {"a":3,"b":2}.
JsonNode& JsonNode::Set(std::string name, JsonNode value) {
    const auto found = std::ranges::find(_members, name, &Member::first);
    if (found != _members.end()) return found->second = std::move(value);
    return _members.emplace_back(std::move(name), std::move(value)).second;
}

}  // namespace Tallow
