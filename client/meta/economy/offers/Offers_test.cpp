/*
 * Checks that OfferDataManager finds upgrade offers and judges correctly whether they can be paid
 * for. The fixture boots the real data sources with the manager, loads two offers for plant 7 and
 * one for tile "t", and propagates so that the manager indexes them. Own then sets what the player
 * has, and needs no Propagate because the manager reads items and balances at each check. Messages
 * are written as protobuf text, put together by Attributes and PlantOffer.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/economy/items/Items_testing.h"
#include "client/meta/economy/offers/OfferDataManager.h"
#include "client/meta/economy/offers/OfferDataSource.h"

namespace Tallow {
namespace {

// Writes one block per pair, so the field "Static" with id and 7 gives: Static { Key: "id" Value:
// "7" }. Doubled braces are how fmt prints a single one. Values are not escaped, so they must not
// contain quotes.
std::string Attributes(const char* field, std::initializer_list<std::pair<const char*, std::string>> values) {
    std::string text;
    for (const auto& [key, value] : values)
        text += fmt::format(R"({} {{ Key: "{}" Value: "{}" }} )", field, key, value);
    return text;
}

// An offer for plant 7, which must have level 3. It costs 100 coins and the given number of seeds.
std::string PlantOffer(const std::string& type, int seeds) {
    // The type serves as alias too, which lets a test remove the offer by the name "Level". The
    // seed entry has no Value, since its ItemMeta type alone marks it as seeds.
    return fmt::format(
        R"(Offers {{ OfferAlias: "{}" OfferType: "plant_upgrade" Price {{ Type: CurrencyAlias Value: "Coins" Quantity: 100 }}
                                   Price {{ Type: ItemMeta Quantity: {} }} {} }})",
        type, seeds,
        Attributes("Attributes", {{"clientVersionMin", ""},
                                  {"requiredPlantLevel", "3"},
                                  {"requiredTownLevel", "0"},
                                  {"level", "4"},
                                  {"plantId", "7"},
                                  {"upgradeType", type},
                                  {"rarity", "Rare"}}));
}

struct Offers : PropagationTest {
    // Both plant offers lead to level 4, and the one for plant food comes first with 99 seeds. A
    // lookup that ignored the upgrade type would therefore return the wrong offer.
    Offers() {
        Begin<InventoryDataSource, CurrencyDataSource, OfferDataSource, OfferDataManager>();
        const std::string tile =
            R"(Offers { OfferType: "TILE_UPGRADE" Price { Type: ItemId Quantity: 5 } Price { Type: CurrencyAlias Value: "Coins" Quantity: 1 })" +
            Attributes(
                "Attributes",
                {{"requiredMilestoneLevel", "1"}, {"level", "2"}, {"tileAlias", "well"}, {"tileId", "t"}}) +
            '}';
        Get<OfferDataSource>().Update(
            FromText<OffersResponse>(PlantOffer("plantfoodlevel", 99) + PlantOffer("Level", 10) + tile)
                .Offers());
        // Without this the manager would not have heard of the offers, and its lookups would
        // return null.
        Propagate();
    }
    // The level doubles as the plant's ItemCount, so level 0 also means a count of 0. Argument
    // {1}, the static attributes, is used for both the plant and its seeds.
    void Own(int level, int seeds, int coins) {
        const std::string plant = Attributes("Static", {{"id", "7"}, {"rarity", "Rare"}});
        const auto owned = FromText<InventoryResponse>(fmt::format(
            R"(Items {{ ItemId: "p" ItemType: "PLANT" ItemCount: {0} {1} {2} }} Items {{ ItemId: "s" ItemType: "SEED" ItemCount: {3} {1} }}
               Currencies {{ CurrencyAlias: "Coins" Balance: {4} }})",
            level, plant,
            Attributes("Dynamic", {{"level", std::to_string(level)},
                                   {"plantFoodLevel", "1"},
                                   {"tacoAbilityLevel", "1"},
                                   {"unlockStatus", "Usable"}}),
            seeds, coins));
        // Override discards what an earlier call set, so each case starts with only its own items
        // and coins.
        Get<InventoryDataSource>().Override(owned.Items());
        Get<CurrencyDataSource>().Override(owned.Currencies());
    }
    OfferDataManager& Manager() { return Get<OfferDataManager>(); }
};

// Each refused case falls short in one respect: a plant at level 0 or 2 where 3 is required, 9 or
// no seeds where 10 are, or 99 coins where 100 are. The last case meets each limit exactly.
TEST_F(Offers, AnUpgradeNeedsThePlantItsLevelItsSeedsAndTheCurrencies) {
    const PlantUpgradeOfferPtr offer = Manager().TryGetPlantUpgradeOffer(7, 4, PlantUpgradeType::Level);
    for (const auto& [level, seeds, coins, canPay] : {std::tuple{0, 10, 100, false},
                                                      {2, 10, 100, false},
                                                      {3, 9, 100, false},
                                                      {3, 0, 100, false},
                                                      {3, 10, 99, false},
                                                      {3, 10, 100, true}}) {
        Own(level, seeds, coins);
        EXPECT_EQ(Manager().HaveResourcesForUpgrade(*offer, 7), canPay)
            << level << ' ' << seeds << ' ' << coins;
    }
    // The last case left the plant at level 3, so the offer for level 4 counts, with its 10 seeds.
    EXPECT_EQ(Manager().GetSeedCountNeeded(
                  dynamic_cast<const IPlantInventoryItem&>(*Get<InventoryDataSource>().GetItem("p"))),
              10);
    // The answer is 0 although there are offers for plant 7.
    EXPECT_EQ(Manager().GetSeedCountNeeded(LockedPlantInventoryItem(7)), 0);

    EXPECT_FALSE(Manager().HaveResourcesForUpgrade(*offer));
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre("plant Id required for plant level upgrade"));
}

// The price also lists 5 of an item, which the player never gets here; one coin is enough to pass.
TEST_F(Offers, ATileUpgradeNeedsOnlyCurrencies) {
    const TileUpgradeOfferPtr offer = Manager().TryGetTileUpgradeOffer("t", 2);
    EXPECT_FALSE(Manager().TryGetTileUpgradeOffer("t", 3));
    EXPECT_FALSE(Manager().HaveResourcesForUpgrade(*offer));
    Own(0, 0, 1);
    EXPECT_TRUE(Manager().HaveResourcesForUpgrade(*offer));
}

// The listener subscribes after the fixture has propagated, so its first list is the one caused by
// Remove: the plant food offer and the tile offer.
TEST_F(Offers, AreFoundByPlantAndTileOnlyWhileTheServerListsThem) {
    Announcements<::Offer> heard(Manager());
    Get<OfferDataSource>().Remove("Level");
    Propagate();
    EXPECT_EQ(heard.lists.at(0).size(), 2u);
    EXPECT_EQ(Manager().GetUpgradeOffersForPlantId(7)->size(), 1u);

    Get<OfferDataSource>().Update({});
    Propagate();
    // An empty offer list is announced as well, and the lookups then give null, not an empty
    // vector.
    EXPECT_EQ(heard.lists.size(), 2u);
    EXPECT_FALSE(Manager().GetUpgradeOffersForPlantId(7) || Manager().GetUpgradeOffersForTileId("t"));
}

}  // namespace
}  // namespace Tallow
