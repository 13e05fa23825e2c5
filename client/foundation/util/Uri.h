#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tallow {

// A whole address, in the one form that all its spellings come down to.
class Uri {
  public:
    // Throws std::invalid_argument for what is none, relative addresses among them.
    explicit Uri(const std::string& text);

    const std::string& ToString() const { return _text; }
    std::string Scheme() const;
    std::string Host() const;
    std::string AbsolutePath() const;
    std::string Query() const;

    // What a reference on the page of this address leads to: "a" beside it, "/a" on the same server,
    // "http://b/a" anywhere.
    Uri Resolve(const std::string& reference) const;

    // Another query in place of the one it has. Names and values may hold any characters.
    using QueryParam = std::pair<std::string, std::string>;
    Uri WithQueryParams(const std::vector<QueryParam>& params) const;

    // Whether what is a secret between us and the one server may be told the other.
    bool HasSameOrigin(const Uri& other) const;

    // Makes any text a part of a path or a query.
    static std::string Escape(std::string_view text);

    bool operator==(const Uri&) const = default;

  private:
    std::string _text;
};

}  // namespace Tallow
