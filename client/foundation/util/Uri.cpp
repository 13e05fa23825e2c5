#include "client/foundation/util/Uri.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <memory>
#include <stdexcept>

namespace Tallow {

namespace {

class Parser {
  public:
    explicit Parser(const std::string& text) { Set(CURLUPART_URL, text); }

    void Set(CURLUPart part, const std::string& text) {
        // Escape only if needed, because curl would also escape the "%" of escapes that are there already.
        const bool isToEscape =
            std::ranges::any_of(text, [](unsigned char c) { return c <= ' ' || c >= 127; });
        const unsigned flags = CURLU_NON_SUPPORT_SCHEME | (isToEscape ? CURLU_URLENCODE : 0);
        if (CURLUcode error = curl_url_set(_url.get(), part, text.empty() ? nullptr : text.c_str(), flags))
            throw std::invalid_argument("\"" + text + "\" is no address: " + curl_url_strerror(error));
    }

    std::string Get(CURLUPart part, unsigned flags = 0) const {
        char* text = nullptr;
        curl_url_get(_url.get(), part, &text, flags);
        std::string copy(text ? text : "");
        curl_free(text);
        return copy;
    }

  private:
    std::unique_ptr<CURLU, void (*)(CURLU*)> _url{curl_url(), curl_url_cleanup};
};

std::string ToLower(std::string text) {
    std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
    return text;
}

}  // namespace

Uri::Uri(const std::string& text) {
    if (text.empty()) throw std::invalid_argument("An empty text is no address");
    Parser parser(text);
    if (std::string host = parser.Get(CURLUPART_HOST); !host.empty())
        parser.Set(CURLUPART_HOST, ToLower(host));
    _text = parser.Get(CURLUPART_URL, CURLU_NO_DEFAULT_PORT);
}

std::string Uri::Scheme() const { return Parser(_text).Get(CURLUPART_SCHEME); }
std::string Uri::Host() const { return Parser(_text).Get(CURLUPART_HOST); }
std::string Uri::AbsolutePath() const { return Parser(_text).Get(CURLUPART_PATH); }
std::string Uri::Query() const { return Parser(_text).Get(CURLUPART_QUERY); }

Uri Uri::Resolve(const std::string& reference) const {
    Parser parser(_text);
    // A link such as "#top" leads to a place on the same page, but curl would resolve it to another page. So
    // only set the fragment.
    if (reference.empty() || reference.starts_with('#'))
        parser.Set(CURLUPART_FRAGMENT, reference.substr(std::min<size_t>(reference.size(), 1)));
    else
        parser.Set(CURLUPART_URL, reference);
    return Uri(parser.Get(CURLUPART_URL));
}

Uri Uri::WithQueryParams(const std::vector<QueryParam>& params) const {
    std::string query;
    for (const auto& [name, value] : params)
        query.append(query.empty() ? "" : "&").append(Escape(name) + "=" + Escape(value));
    Parser parser(_text);
    parser.Set(CURLUPART_QUERY, query);
    return Uri(parser.Get(CURLUPART_URL));
}

bool Uri::HasSameOrigin(const Uri& other) const {
    Parser a(_text), b(other._text);
    return a.Get(CURLUPART_SCHEME) == b.Get(CURLUPART_SCHEME) &&
           a.Get(CURLUPART_HOST) == b.Get(CURLUPART_HOST) &&
           a.Get(CURLUPART_PORT, CURLU_DEFAULT_PORT) == b.Get(CURLUPART_PORT, CURLU_DEFAULT_PORT);
}

std::string Uri::Escape(std::string_view text) {
    if (text.empty()) return "";  // for length 0, curl reads up to a zero byte, which may be missing here
    char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    std::string copy(escaped);
    curl_free(escaped);
    return copy;
}

}  // namespace Tallow
