/*
 * Checks how inventory messages become typed items, how attribute texts are parsed, and how
 * InventoryDataSource changes its items by update, override and delta. In the data source tests,
 * List turns rows of text into messages, the source applies them at once, and Text turns stored or
 * announced items back into a string to compare. Announcements arrive only after Propagate, so
 * several changes can come as one list. Expected errors are compared in the order they were
 * logged.
 */
#include <gmock/gmock.h>

#include "client/foundation/time/TimeConversion.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/items/ItemAttributeParsers.h"
#include "client/meta/economy/items/Items_testing.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Items : PropagationTest {
    Items() { Begin<InventoryDataSource>(); }

    // Each row is "ID ALIAS TYPE COUNT", with "-" for no id.
    static InventoryItemList List(std::initializer_list<std::string> rows) {
        InventoryItemList list;
        for (const std::string& row : rows) {
            std::string id, alias, type;
            int32_t count;
            // Extraction stops at white space, so no field may contain a space, and each row needs
            // all four fields because count has no default.
            std::istringstream(row) >> id >> alias >> type >> count;
            InventoryItem& item = *list.Add();
            item.SetItemId(id == "-" ? "" : id);
            item.SetItemAlias(alias);
            // The definition id follows from the alias, so the item "a" can be looked up as
            // "def-a".
            item.SetItemDefId("def-" + alias);
            item.SetItemType(type);
            item.SetItemCount(count);
        }
        return list;
    }
    static std::string Text(const InventoryDataSource::Items& items) {
        std::string text;
        for (const InventoryItemPtr& item : items)
            text += item->ItemAlias + std::to_string(item->ItemCount) + ' ';
        return text;
    }
    InventoryDataSource& Source() { return Get<InventoryDataSource>(); }
};

// Numbers are trimmed and the rarity's letter case is ignored, so " 7 " gives 7 and "legendary"
// gives Legendary. Of the two level entries the first wins, giving 3 and not 9.
TEST_F(Items, APlantReadsItsAttributesAndLogsWhatIsWrong) {
    const auto item = InventoryItemFactory::CreateFromProto(FromText<InventoryItem>(R"(
        ItemType: "PLANT" Static { Key: "id" Value: " 7 " } Static { Key: "rarity" Value: "legendary" }
        Dynamic { Key: "level" Value: "3" } Dynamic { Key: "level" Value: "9" }
        Dynamic { Key: "tacoAbilityLevel" Value: "2" } Dynamic { Key: "unlockStatus" Value: "Open" })"));
    const auto& plant = dynamic_cast<const PlantInventoryItem&>(*item);
    EXPECT_EQ(std::tie(plant.PlantId, plant.CurrentLevel, plant.PlantFoodLevel, plant.TacoAbilityLevel),
              std::tuple(7, 3, 0, 2));
    EXPECT_EQ(plant.Rarity, Rarity::Legendary);
    EXPECT_EQ(plant.UnlockStatus, UnlockStatus::Invalid);
    // The absent plantFoodLevel logs twice, first for the missing key and then for the empty text
    // parsed in its place. "Open" names no UnlockStatus, so it logs too and leaves Invalid.
    EXPECT_THAT(
        std::exchange(errors, {}),
        ElementsAre(
            HasSubstr(R"(Failed to find attribute with key: "plantFoodLevel" in list [ {"Key":"level")"),
            R"(Failed to parse attribute with string value "" as type Int32.)",
            R"(Failed to parse attribute with string value "Open" as type UnlockStatus.)"));
}

// Letter case matters here, so "plant" is INVALID. A number must belong to a member: 9 is the last
// one, and 10 is out of range.
TEST_F(Items, HaveATypeGivenByItsExactNameOrNumber) {
    using enum InventoryItemType;
    for (const auto& [text, type] : {std::pair{"plant", INVALID},
                                     {"TILE", TILE},
                                     {"9", BLUEPRINT},
                                     {"10", INVALID},
                                     {"7", TRACKED_INVENTORY_ITEM}}) {
        const auto item = InventoryItemFactory::CreateFromProto(List({"a a " + std::string(text) + " 1"})[0]);
        EXPECT_EQ(item->ItemType, type) << text;
        EXPECT_EQ(bool(std::dynamic_pointer_cast<const TrackedInventoryItem>(item)),
                  type == TRACKED_INVENTORY_ITEM);
    }
}

// A text that fails to parse logs the target type and gives zero. 5000000000 fits a long but
// exceeds the int limit of 2147483647, so SafeParseInt gives 0 and not a truncated number. Dates
// are read as Int64 seconds since 1970, which makes 86400 the second of January.
TEST_F(Items, TextsParseOrGiveZero) {
    using namespace InventoryAttributeParser;
    EXPECT_TRUE(SafeParseBool(" TRUE "));
    EXPECT_EQ(SafeParseFloat("-1.5e2"), -150);
    EXPECT_EQ(SafeParseLong("+5000000000"), 5'000'000'000);
    EXPECT_EQ(SafeParseDateTime("86400"), DateTime::Of({1970, 1, 2}));
    EXPECT_THAT(errors, testing::IsEmpty());

    EXPECT_FALSE(SafeParseBool("1"));
    EXPECT_EQ(SafeParseInt("5000000000"), 0);
    EXPECT_EQ(SafeParseFloat("1,000"), 0);
    EXPECT_EQ(SafeParseDateTime("soon"), TimeConversion::UnixEpoch);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Boolean"), HasSubstr("Int32"),
                                                       HasSubstr("Single"), HasSubstr("Int64")));
}

// Absent keys give defaults, such as 1 for the purchase limit, while showInStore is present
// without a value and counts as true. Unlike the type of an inventory item, itemType ignores
// letter case. All these calls together log a single error.
TEST_F(Items, AStoreOfferHasDefaults) {
    using namespace StoreOfferAttributeParser;
    const AttributeList offer =
        FromText<::Offer>(R"(Attributes { Key: "itemType" Value: "seed" } Attributes { Key: "showInStore" }
        Attributes { Key: "showInQuickStore" Value: "False" } Attributes { Key: "android_catalog_id" Value: "sku" })")
            .Attributes();
    EXPECT_EQ(ParseItemType(offer), InventoryItemType::SEED);
    EXPECT_EQ(ParseItemType({}), InventoryItemType::INVALID);
    EXPECT_EQ(ParseSku(offer), "sku");
    EXPECT_EQ(ParsePurchaseLimit(offer), 1);
    EXPECT_EQ(ParseCallOutValue(offer), 0);
    EXPECT_TRUE(ParseShowInStore(offer));
    EXPECT_FALSE(ParseShowInQuickStore(offer));
    EXPECT_FALSE(ParseHideItemName(offer));
    EXPECT_EQ(ParsePlantId(offer), 0);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Int32")));
}

// Both updates reach the listener as one list, with c and d at count 0 although c has been removed
// and d was never stored. Item a keeps its place and is still listed under TILE, although its
// second message says BLUEPRINT.
TEST_F(Items, AnUpdateReplacesInPlaceAndAlsoAnnouncesRemovedItems) {
    Announcements<InventoryItemPtr> heard(Source());
    Source().Update(List({"1 a TILE 1", "2 b BLUEPRINT 4", "3 c TILE 1"}));
    Source().Update(List({"1 a BLUEPRINT 5", "3 c TILE 0", "4 d TILE 0"}));
    Propagate();
    EXPECT_EQ(Text(heard.lists.at(0)), "a1 b4 c1 a5 c0 d0 ");
    EXPECT_EQ(Text(Source().GetAllItems()), "a5 b4 ");
    EXPECT_EQ(Text(Source().GetAllItemsOfType(InventoryItemType::TILE)), "a5 ");
    EXPECT_EQ(Source().GetBlueprintCountForAlias("b"), 4);
    EXPECT_EQ(Source().TryGetItemByMarketplaceDefinitionId("def-a"), Source().GetItem("1"));
    EXPECT_FALSE(Source().GetItem("3") || Source().TryGetItemByMarketplaceDefinitionId("def-c"));

    // Override drops whatever its list lacks, and announces e alone, not the dropped a and b.
    Source().Override(List({"5 e TILE 1"}));
    Propagate();
    EXPECT_EQ(Text(heard.lists.at(1)), "e1 ");
    EXPECT_EQ(Source().GetBlueprintCountForAlias("b"), 0);
    EXPECT_FALSE(Source().GetItem("1"));
}

// Rows without an id are added when their alias is new. Later "- c TILE 0" matches by alias the
// item stored with id 3 and removes it, so the id lookup must lose it as well.
TEST_F(Items, AnUpdateWithoutAnIdChangesTheFirstItemWithTheAlias) {
    Source().Update(List({"- a TILE 1", "- b TILE 2", "3 c TILE 3"}));
    EXPECT_EQ(Text(Source().GetAllItems()), "a1 b2 c3 ");
    Source().Update(List({"- b TILE 5", "- c TILE 0"}));
    EXPECT_EQ(Text(Source().GetAllItemsOfType(InventoryItemType::TILE)), "a1 b5 ");
    EXPECT_FALSE(Source().GetItem("3"));
}

// Counts are added to the stored ones: a falls to 5 - 7 = -2 and is removed, b rises to 7. The
// unknown c starts from nothing and is stored with 3, while d would start at -2 and is not stored.
TEST_F(Items, ADeltaRemovesAnItemWhoseCountFallsBelowOne) {
    Source().Update(List({"1 a TILE 5", "2 b TILE 5"}));
    Source().ApplyDelta(List({"1 a TILE -7", "2 b TILE 2", "3 c TILE 3", "4 d TILE -2"}));
    EXPECT_EQ(Text(Source().GetAllItems()), "b7 c3 ");
}

}  // namespace
}  // namespace Tallow
