#include "sdk/kestrel/core/Values.h"

#include <cstdlib>
#include <cstring>

namespace Kestrel {

namespace {

std::string TakeText(char* text) {
    std::string copy = Text(text);
    std::free(text);
    return copy;
}

char** NewTextArray(size_t count) { return static_cast<char**>(std::calloc(count, sizeof(char*))); }

}  // namespace

char* NewText(const std::string& text) { return strdup(text.c_str()); }

char* NewTextOrNull(const std::optional<std::string>& text) { return text ? NewText(*text) : nullptr; }

char** NewTexts(const std::vector<std::string>& texts) {
    char** array = NewTextArray(texts.size() + 1);
    for (size_t i = 0; i < texts.size(); ++i)
        array[i] = NewText(texts[i]);
    return array;
}

KestrelBridge_Map NewMap(const std::map<std::string, std::string>& entries) {
    if (entries.empty()) return {};
    KestrelBridge_Map map{0, NewTextArray(entries.size()), NewTextArray(entries.size())};
    for (const auto& [key, value] : entries) {
        map.keys[map.length] = NewText(key);
        map.values[map.length++] = NewText(value);
    }
    return map;
}

std::vector<std::string> Take(char** texts) {
    std::vector<std::string> copies;
    for (char** text = texts; text && *text; ++text)
        copies.push_back(TakeText(*text));
    std::free(texts);
    return copies;
}

std::map<std::string, std::string> Take(KestrelBridge_Map map) {
    std::map<std::string, std::string> entries;
    for (int32_t i = 0; i < map.length; ++i)
        entries[TakeText(map.keys[i])] = TakeText(map.values[i]);
    std::free(map.keys);
    std::free(map.values);
    return entries;
}

std::string Take(KestrelBridge_Data data) {
    std::string bytes(data.bytes, data.bytes + data.length);
    std::free(data.bytes);
    return bytes;
}

}  // namespace Kestrel
