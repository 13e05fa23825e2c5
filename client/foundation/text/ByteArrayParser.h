#pragma once

#include <string>
#include <string_view>

#include "client/foundation/text/FastStringComparer.h"

namespace Vantor::Text {

// Reads a text where it lies in memory: line by line, or whole as a translation file. The bytes must outlive
// it.
class ByteArrayParser {
  public:
    static constexpr size_t kToTheEnd = std::string_view::npos;

    explicit ByteArrayParser(std::string_view bytes) : _bytes(bytes) {}  // nothing is selected

    void SelectAll() { SetPosition(0, kToTheEnd); }
    void SetPosition(size_t position, size_t width);  // the width 0 selects up to the end of that line
    void SetWidth(size_t width);
    // Selects what follows the selection and its separator, or at first the first line. False at the end.
    bool MoveToNextLine(char separator = '\n');

    std::string_view Line() const { return _line; }  // what is selected
    // A part of the selection, with the escapes of JSON resolved.
    std::string ToStringUnescape(size_t startIndex = 0, size_t length = kToTheEnd) const;

    // Adds the texts of one flat JSON object, {"id": "text", ...}, by their ids; a later one replaces an
    // earlier one. All that stands between the quotes, colons and commas is skipped, and keys hold neither
    // quotes nor nothing at all. Where the file is cut off or broken, this gives false, and what came before
    // is in the dictionary.
    static bool FillFromJsonStringArray(std::string_view file, Tallow::StringMap<std::string>& dictionary);

  private:
    std::string_view _bytes, _line;
    size_t _position = 0;
    size_t _nextLine = 0;
};

}  // namespace Vantor::Text
