/*
 * Checks how keys are split into segments, joined with a prefix and refused when they are loaded.
 */
#include "client/ui/core/UIDataKey.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/fields/AuthoredValue.h"

namespace Tallow {
namespace {

TEST(UIDataKey, IsReadFromText) {
    // The expected text lists names as they are and indices after #, each followed by a space.
    for (auto [text, steps] : {std::pair{"A.B[2].C", "A B #2 C "},
                               {"a[1][2]", "a[1] #2 "},
                               {"a[]", "a #0 "},
                               {"a[3]b", "a #3 "},
                               {"*.Title", "Title "},
                               {"a[x]", "a[x] "}}) {
        const UIDataKeyRoot key(text);
        std::string found;
        for (const UIDataKeySegment& step : key.Segments())
            found += (step.IsInArray ? '#' + std::to_string(step.InitialIndex) : step.Name.ToString()) + ' ';
        EXPECT_EQ(found, steps);
    }
    EXPECT_FALSE(UIDataKeyRoot::GetDataKeyFromString("*"));
}

TEST(UIDataKey, ContinuesItsPrefixUntilItIsOverridden) {
    UIDataKeyRoot key("*.C"), row("*");
    EXPECT_TRUE(row.Empty());
    key.SetRelativeKeyPrefix(UIDataKeyRoot("B[4]"));
    row.SetRelativeKeyPrefix(UIDataKeyRoot("B[4]"));
    EXPECT_EQ(key.ToString(), "B[4].C");
    EXPECT_EQ(key.GetLastArrayIndex(), 4);
    EXPECT_EQ(row.ToString(), "B[4]");
    EXPECT_FALSE(row.Empty());
    // Overriding a key with itself must drop the prefix but keep its own segments and the relative
    // flag.
    key.Override(key);
    EXPECT_EQ(key.ToString(), "C");
    EXPECT_TRUE(key.IsRelative());
}

TEST(UIDataKey, ABadKeyIsALoadError) {
    // In turn: two empty names, an index too large for int32_t, an unclosed bracket, a star that
    // isn't first, and an index without a name before it.
    for (const nlohmann::json text : {"A..B", "A.", "L[99999999999]", "L[1", "A.*", "[0]"})
        EXPECT_THROW(UIDataKeyRoot().ReadFrom(Engine::AuthoredValue(text, "file")), Engine::ContentError)
            << text;
}

}  // namespace
}  // namespace Tallow
