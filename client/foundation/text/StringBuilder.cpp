#include "client/foundation/text/StringBuilder.h"

#include <algorithm>
#include <iterator>

namespace Vantor::Text {

StringBuilder& StringBuilder::Append(std::string_view text) {
    _text.append(text);
    return *this;
}

StringBuilder& StringBuilder::Append(char character) {
    _text.push_back(character);
    return *this;
}

StringBuilder& StringBuilder::AppendFormat(std::string_view format,
                                           std::initializer_list<std::string_view> values) {
    for (size_t i = 0; i < format.size();) {
        const bool isShort = i + 2 >= format.size();
        const bool isPlace = !isShort && format[i] == '{' && format[i + 2] == '}' && format[i + 1] >= '0' &&
                             format[i + 1] < '0' + std::ssize(values);
        Append(isPlace ? values.begin()[format[i + 1] - '0'] : format.substr(i, 1));
        i += isPlace ? 3 : 1;
    }
    return *this;
}

StringBuilder& StringBuilder::AppendLine(std::string_view text) {
    Append(text);
    return text.ends_with('\n') ? *this : Append('\n');
}

StringBuilder& StringBuilder::Insert(size_t index, std::string_view text) {
    const size_t oldLength = Length();
    Append(text);
    std::rotate(_text.begin() + std::min(index, oldLength), _text.begin() + oldLength, _text.end());
    return *this;
}

StringBuilder& StringBuilder::Remove(size_t index, size_t length) {
    index = std::min(index, Length());
    length = std::min(length, Length() - index);
    std::copy(_text.begin() + index + length, _text.end(), _text.begin() + index);
    _text.resize(Length() - length);
    return *this;
}

StringBuilder& StringBuilder::ToUpper() {
    for (char& c : _text)
        if (c >= 'a' && c <= 'z') c += 'A' - 'a';
    return *this;
}

StringBuilder& StringBuilder::Clear() {
    _text.clear();
    return *this;
}

}  // namespace Vantor::Text
