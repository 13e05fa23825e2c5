#include "server/cheats/CheatCalls.h"

#include <google/protobuf/empty.pb.h>
#include <google/protobuf/util/json_util.h>

#include <charconv>

#include "ApiError.proto.h"
#include "engine/platform/GameFolder.h"
#include "server/calls/InventoryCalls.h"
#include "server/calls/ProgressCalls.h"
#include "server/clubs/ClubBoard.h"
#include "server/owned/EnergyPools.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/CheckpointCheatDTO.proto.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/checkpoint/CheckpointGameState.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/meta/InventoryResource.proto.h"
#include "shared/meta/ProgressionCheatConfiguration.proto.h"

namespace GameServer::CheatCalls {
namespace {

Refusal BadCheat(const std::string& detail) { return {Response::Error(400, grovenova::BadData, detail)}; }

const std::string& Text(const Call& call, const std::string& name) {
    const auto found = call.request.query.find(name);
    if (found == call.request.query.end()) throw BadCheat("The query lacks " + name);
    return found->second;
}

template <class Number>
Number NumberOf(const Call& call, const std::string& name) {
    const std::string& text = Text(call, name);
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw BadCheat(name + " is no number");
    return number;
}

void ChangeCount(Owned& owned, const std::string& alias, int64_t change) {
    const InventoryItem& item = owned.AddItems(ClubBoard::ItemAliasOf(alias), 0);
    owned.AddItems(item.ItemAlias(), std::max<int64_t>(change, -item.ItemCount()));
}

template <class Cheat>
void ChangeEnergy(Call& call, int64_t sign) {
    const auto cheat = call.Body<Cheat>();
    EnergyPools(*call.player, call.world.Now()).AddUnits(cheat.EnergyType(), sign * cheat.amount());
}

Response AnswerWithPools(const Call& call) {
    EnergyDTO answer;
    *answer.MutableEnergyStatus() = call.player->State().EnergyGameState().EnergyStatus();
    return Response::Of(answer);
}

CheckpointGameStateV2& CheckpointOf(Call& call, int32_t trackId) {
    ProgressCalls::StartProgress(*call.player);
    for (auto& checkpoint : *call.player->MutableState()->MutableCheckpointsGameState()->MutableCheckpoints())
        if (checkpoint.CheckpointTrackId() == trackId) return checkpoint;
    throw BadCheat("There is no track " + std::to_string(trackId));
}

ProgressionCheatConfiguration CheatableLevels() {
    ProgressionCheatConfiguration levels;
    const auto status = google::protobuf::util::JsonStringToMessage(
        Engine::GameFolder::Read("server/CheatableLevels.json"), &levels);
    if (!status.ok()) throw std::runtime_error("server/CheatableLevels.json is wrong: " + status.ToString());
    return levels;
}

struct PlantsAtLevel {
    int32_t level, plantFoodLevel, tacobilityLevel, seeds;
};

PlantsAtLevel PlantsOf(const PlayerDataAtProgressionLevel& at, const std::string& rarity) {
    if (rarity == "Rare")
        return {at.RarePlantLevel(), at.RarePlantFoodLevel(), at.RareTacobilityLevel(),
                at.RareAdditionalSeeds()};
    if (rarity == "Epic")
        return {at.EpicPlantLevel(), at.EpicPlantFoodLevel(), at.EpicTacobilityLevel(),
                at.EpicAdditionalSeeds()};
    if (rarity == "Legendary")
        return {at.LegendaryPlantLevel(), at.LegendaryPlantFoodLevel(), at.LegendaryTacobilityLevel(),
                at.LegendaryAdditionalSeeds()};
    return {at.CommonPlantLevel(), at.CommonPlantFoodLevel(), at.CommonTacobilityLevel(),
            at.CommonAdditionalSeeds()};
}

void SetPlant(Owned& owned, InventoryItem plant, const PlayerDataAtProgressionLevel& at) {
    const PlantsAtLevel wanted = PlantsOf(at, AttributeOf(plant.Static(), "rarity"));
    plant.SetItemCount(1);
    SetAttribute(*plant.MutableDynamic(), "level", std::to_string(wanted.level));
    SetAttribute(*plant.MutableDynamic(), "plantFoodLevel", std::to_string(wanted.plantFoodLevel));
    SetAttribute(*plant.MutableDynamic(), "tacoAbilityLevel", std::to_string(wanted.tacobilityLevel));
    owned.PutItem(plant);
    owned.AddItems(plant.ItemAlias() + "_seed", 0).SetItemCount(wanted.seeds);
}

}  // namespace

Response AddCurrency(Call& call) {
    Owned owned(*call.player);
    const std::string& alias = Text(call, "currencyAlias");
    const int64_t change = std::max(NumberOf<int64_t>(call, "count"), -owned.Balance(alias));
    // Ignores AdEarned: it is a valid currency, but players have no balance of it.
    if (alias != "AdEarned") owned.AddCurrency(alias, change);
    return InventoryCalls::GetInventory(call);
}

Response AddItems(Call& call) {
    Owned owned(*call.player);
    const auto cheat = call.Body<AddItemsCheatRequest>();
    for (const auto& entry : cheat.ItemsToAdd())
        ChangeCount(owned, entry.ItemAlias(), entry.Count());
    return InventoryCalls::GetInventory(call);
}

Response RemoveItem(Call& call) {
    Owned owned(*call.player);
    ChangeCount(owned, Text(call, "itemAlias"), -int64_t{NumberOf<int32_t>(call, "count")});
    return InventoryCalls::GetInventory(call);
}

Response ResetInventory(Call& call) {
    Owned(*call.player).StartAnew();
    return InventoryCalls::GetInventory(call);
}

Response UpdateItemAttribute(Call& call) {
    Owned owned(*call.player);
    InventoryItem* item = call.request.query.contains("itemId")
                              ? owned.FindItem(Text(call, "itemId"))
                              : owned.FindItemByAlias(Text(call, "itemAlias"));
    if (!item) throw Refuse(NoSale::InvalidOffer, "The player has no such item");
    SetAttribute(*item->MutableDynamic(), Text(call, "attributeKey"), Text(call, "attributeValue"));
    return Response::Of(*item);
}

Response AddEnergy(Call& call) {
    ChangeEnergy<CheatAddEnergyRequest>(call, 1);
    return call.AnswerWithState({});
}

Response DeductEnergy(Call& call) {
    ChangeEnergy<CheatDeductEnergyRequest>(call, -1);
    return call.AnswerWithState({});
}

Response AddEnergyV1(Call& call) {
    AddEnergy(call);
    return AnswerWithPools(call);
}

Response DeductEnergyV1(Call& call) {
    DeductEnergy(call);
    return AnswerWithPools(call);
}

Response UnlockFeature(Call& call) {
    // Only these features can still be locked: players start with all others.
    constexpr int32_t kFurtherDealSlots[] = {15, 16};
    const auto id = NumberOf<int32_t>(call, "featureId");
    ProgressCalls::StartProgress(*call.player);
    auto& unlocked =
        *call.player->MutableState()->MutableUnlockedFeatureGameState()->MutableUnlockedFeatures();
    if (!std::ranges::count(unlocked, id)) {
        if (!std::ranges::count(kFurtherDealSlots, id))
            throw BadCheat("There is no feature " + std::to_string(id));
        unlocked.Add(id);
    }
    return call.AnswerWithState({});
}

Response SetCheckpoint(Call& call) {
    const auto cheat = call.Body<SetCheckpointCheatRequestV2>();
    if (cheat.CheckpointId() < 1) throw BadCheat("Checkpoints are counted from 1");
    CheckpointOf(call, cheat.CheckpointTrackId()).SetCheckpointId(cheat.CheckpointId());
    return call.AnswerWithState({});
}

// Changes nothing, because this server keeps no progress within a checkpoint: the player is always at its
// beginning.
Response RestartCheckpoint(Call& call) {
    CheckpointOf(call, call.Body<RestartCheckpointCheatRequest>().CheckpointTrackId());
    return call.AnswerWithState({});
}

Response GetCheatableLevels(Call&) { return Response::Of(CheatableLevels()); }

Response ProgressToLevel(Call& call) {
    const ProgressionCheatConfiguration levels = CheatableLevels();
    const auto at = std::ranges::find(levels.PlayerDataList(), NumberOf<int32_t>(call, "level"),
                                      &PlayerDataAtProgressionLevel::ProgressionLevel);
    if (at == levels.PlayerDataList().end()) throw BadCheat("There is no such level");

    Owned owned(*call.player);
    for (const auto& [alias, item] : ItemCatalog::Shipped().newItems)
        if (item.ItemType() == "PLANT") SetPlant(owned, item, *at);
    const std::pair<const char*, int64_t> balances[] = {
        {"Coins", at->CoinBalance()},        {"Gems", at->GemBalance()},
        {"HardHats", at->HardHatBalance()},  {"Beakers", at->BeakerBalance()},
        {"HotSauce", at->HotSauceBalance()},
    };
    for (const auto& [alias, balance] : balances)
        owned.AddCurrency(alias, balance - owned.Balance(alias));
    return call.AnswerWithState({});
}

Response SetTimeOffset(Call& call) {
    call.world.timeOffset = NumberOf<int32_t>(call, "offsetSeconds");
    return Response::Of(google::protobuf::Empty());
}

}  // namespace GameServer::CheatCalls
