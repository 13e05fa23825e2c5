#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tallow {

// An absolute address in a normalized form: "HTTP://Host:80/a/../b" equals "http://host/b". But escapes stay
// as they are: "%7E" does not equal "~".
class Uri {
  public:
    // Throws std::invalid_argument if the text is no address, or a relative one.
    explicit Uri(const std::string& text);

    const std::string& ToString() const { return _text; }
    std::string Scheme() const;
    std::string Host() const;
    std::string AbsolutePath() const;
    std::string Query() const;

    // Returns the target of a link on the page with this address: "a" leads to a page in the same folder,
    // "/a" to a page on the same server, and "http://b/a" to any server.
    Uri Resolve(const std::string& reference) const;

    // Replaces the query. Names and values may contain any characters.
    using QueryParam = std::pair<std::string, std::string>;
    Uri WithQueryParams(const std::vector<QueryParam>& params) const;

    // True if both addresses belong to the same server: then secrets for one may also be sent to the other.
    bool HasSameOrigin(const Uri& other) const;

    // Escapes a text so that it can be a part of a path or a query.
    static std::string Escape(std::string_view text);

    bool operator==(const Uri&) const = default;

  private:
    std::string _text;
};

}  // namespace Tallow
