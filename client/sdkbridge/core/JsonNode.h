#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tallow {

// JSON that is exchanged with the SDK. Members keep their order, and numbers keep their digits.
class JsonNode {
  public:
    enum class Kind { Null, Bool, Number, String, Array, Object };
    using Member = std::pair<std::string, JsonNode>;

    JsonNode() = default;
    JsonNode(bool value) : JsonNode(Kind::Bool, value ? "true" : "false") {}
    JsonNode(int32_t value) : JsonNode(int64_t{value}) {}
    JsonNode(int64_t value) : JsonNode(Kind::Number, std::to_string(value)) {}
    JsonNode(float value);  // infinity and NaN become null
    JsonNode(double value);
    JsonNode(std::string value) : JsonNode(Kind::String, std::move(value)) {}
    JsonNode(const char* value) : JsonNode(std::string(value)) {}
    static JsonNode Array() { return {Kind::Array, ""}; }
    static JsonNode Object() { return {Kind::Object, ""}; }

    // Returns the text as a tree of nodes, or a null node if that fails.
    static JsonNode Parse(std::string_view text);
    std::string ToString() const;  // without blanks

    Kind GetKind() const { return _kind; }
    bool IsNull() const { return _kind == Kind::Null; }
    const std::string& Value() const { return _value; }  // a string's content, or "4.990", or "true"

    const std::vector<JsonNode>& Elements() const { return _elements; }
    JsonNode& Add(JsonNode element);  // returns the added element

    const std::vector<Member>& Members() const { return _members; }
    // Returns the member with this name, or a null node if there is no such member.
    const JsonNode& operator[](std::string_view name) const;
    JsonNode& Set(std::string name, JsonNode value);  // replaces a member of this name, but keeps its index

  private:
    class Reader;

    JsonNode(Kind kind, std::string value) : _kind(kind), _value(std::move(value)) {}

    Kind _kind = Kind::Null;
    std::string _value;
    std::vector<JsonNode> _elements;
    std::vector<Member> _members;
};

}  // namespace Tallow
