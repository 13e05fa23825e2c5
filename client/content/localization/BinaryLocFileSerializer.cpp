/*
 * Packs a table of ids and texts into bytes and unpacks it again. Writing first groups the ids by
 * their text; each group becomes the text, the count of its ids and then the ids. Reading turns
 * each group back into pairs, so ids that share a text come out next to each other.
 */
#include "client/content/localization/BinaryLocFileSerializer.h"

#include <cstdint>
#include <stdexcept>

#include "client/foundation/containers/LinkedHashMap.h"

namespace Fennel::UI::Localization::BinaryLocFileSerializer {

std::string SerializeDictionary(const Table& table) {
    Larkhill::LinkedHashMap<std::string, std::vector<std::string>> idsByText;
    for (const auto& [id, text] : table)
        idsByText[text].push_back(id);

    std::string bytes;
    auto writeCount = [&](size_t count) {
        // The reader takes a count as a signed number, so its highest bit must stay clear.
        if (count > INT16_MAX) throw std::length_error("Too much for a binary table of texts");
        bytes += {char(count & 0xff), char(count >> 8)};
    };
    auto writeText = [&](const std::string& text) {
        writeCount(text.size());
        bytes += text;
    };
    for (const auto& [text, ids] : idsByText) {
        writeText(text);
        writeCount(ids.size());
        for (const std::string& id : ids)
            writeText(id);
    }
    return bytes;
}

Table DeserializeDictionary(std::string_view bytes) {
    auto take = [&](size_t count) {
        if (count > bytes.size()) throw std::out_of_range("A binary table of texts is cut off");
        // The view moves past the taken bytes, and the copy is made from its former value, which
        // exchange returns.
        return std::string(std::exchange(bytes, bytes.substr(count)).substr(0, count));
    };
    auto readCount = [&] {
        const std::string count = take(2);
        return std::max<int16_t>(uint8_t(count[0]) | uint8_t(count[1]) << 8, 0);
    };
    Table table;
    while (!bytes.empty()) {
        const std::string text = take(readCount());
        for (int ids = readCount(); ids > 0; --ids)
            table.emplace_back(take(readCount()), text);
    }
    return table;
}

}  // namespace Fennel::UI::Localization::BinaryLocFileSerializer
