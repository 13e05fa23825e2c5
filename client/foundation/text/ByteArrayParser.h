#pragma once

#include <string>
#include <string_view>

#include "client/foundation/text/FastStringComparer.h"

namespace Vantor::Text {

// Parses a text without copying it: line by line, or as a translation file. The bytes must outlive the
// parser.
class ByteArrayParser {
  public:
    static constexpr size_t kToTheEnd = std::string_view::npos;

    explicit ByteArrayParser(std::string_view bytes) : _bytes(bytes) {}  // nothing is selected yet

    void SelectAll() { SetPosition(0, kToTheEnd); }
    void SetPosition(size_t position, size_t width);  // width 0 selects up to the end of the line
    void SetWidth(size_t width);
    // Selects the next line, up to the separator. The first call selects the first line. Returns false at the
    // end of the text.
    bool MoveToNextLine(char separator = '\n');

    std::string_view Line() const { return _line; }  // the selected text
    // Returns a part of the selection, with the escapes of JSON resolved.
    std::string ToStringUnescape(size_t startIndex = 0, size_t length = kToTheEnd) const;

    // Reads a flat JSON object, {"id": "text", ...}, into the dictionary. A later text replaces an earlier
    // one with the same id. Ids must not be empty or contain quotes. This is no strict parser: it skips
    // anything that stands between the quoted strings, the colons and the commas. If the file is cut off,
    // returns false, and the dictionary has only the texts before the cut.
    static bool FillFromJsonStringArray(std::string_view file, Tallow::StringMap<std::string>& dictionary);

  private:
    std::string_view _bytes, _line;
    size_t _position = 0;
    size_t _nextLine = 0;
};

}  // namespace Vantor::Text
