#include "client/foundation/text/SerializableStrings.h"

#include <gtest/gtest.h>

#include "client/foundation/log/Console.h"

namespace Brindle {

TEST(SerializableDictionary, KeepsItsOrderAndFindsTheFirstOfEqualValues) {
    SerializableDictionary texts;
    for (auto [key, value] : {std::pair{"a", "1"}, {"b", "2"}, {"a", "2"}})
        texts.SetValue(key, value);
    EXPECT_EQ(texts.TryGetKey("2"), "a");
    texts.RemoveKey("missing");
    texts.RemoveKey("a");
    EXPECT_EQ(texts.keys, SerializableListOfStrings{"b"});
    EXPECT_EQ(texts["b"], "2");
    EXPECT_EQ(texts.TryGetValue("B"), std::nullopt);
    EXPECT_THROW(texts["a"], std::out_of_range);
}

TEST(DevConsole, WritesAColourWithItsOpacity) {
    EXPECT_EQ(Dev::Console::Colored({1, 0.5f, 0, 1}, "text"), "<color=#FF8000FF>text</color>");
}

}  // namespace Brindle
