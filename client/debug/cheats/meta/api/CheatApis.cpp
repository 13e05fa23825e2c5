#include "client/debug/cheats/meta/api/CheatApis.h"

#include <google/protobuf/empty.pb.h>

#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/energy/EnergyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/dto/TutorialsDto.proto.h"

namespace Tallow {

namespace {

// clang-format off
constexpr CheatCall
    kAddCurrency{NamedStrings::AddCurrencyUrl},
    kAddMultipleItems{NamedStrings::AddMultipleItemsUrl},
    kRemoveItem{NamedStrings::RemoveItemUrl},
    kResetPlayerInventory{NamedStrings::ResetPlayerInventoryUrl},
    kUpdateItemAttribute{NamedStrings::UpdateItemAttributeUrl},
    kAddEnergy{NamedStrings::AddEnergyCheatUrl},
    kDeductEnergy{NamedStrings::DeductEnergyCheatUrl},
    kAddEnergyV2{NamedStrings::AddEnergyCheatUrlV2},
    kDeductEnergyV2{NamedStrings::DeductEnergyCheatUrlV2},
    kUnlockFeature{NamedStrings::CheatUnlockFeature},
    kSetAskForSeedsCooldown{NamedStrings::CheatAskForSeedsCooldownV2},
    kSetTimeOffset{NamedStrings::SetTimeOffsetUrl},
    kSetTrackToCheckpoint{.NameOfEndpoint = NamedStrings::SetTrackToCheckpoint, .IsFailureReported = true},
    kRestartCheckpoint{.NameOfEndpoint = NamedStrings::RestartCheckpoint, .IsFailureReported = true},
    kSetTutorialCompletion{.NameOfEndpoint = NamedStrings::SetTutorialCompletion, .IsFailureReported = true},
    kProgressToLevel{.NameOfEndpoint = NamedStrings::ProgressionToLevelUrlV2, .IsFailureReported = true,
                     .TimeoutSeconds = 15},
    kProgressionData{.NameOfEndpoint = NamedStrings::DebugProgressionDataUrl, .Method = HttpMethod::Get,
                     .IsFailureReported = true, .RequiresAuthentication = true};
// clang-format on

template <class Request>
Request EnergyCheat(const std::string& type, int32_t amount) {
    Request request;
    request.SetEnergyType(type);
    request.SetAmount(amount);
    return request;
}

}  // namespace

INJECT_FIELDS(InventoryCheatApi, CheatApi, _currencyDataSource, _inventoryDataSource)

void InventoryCheatApi::AddCurrency(const std::string& currencyAlias, int64_t amount) {
    AskForInventory(kAddCurrency,
                    {.Query = {{"currencyAlias", currencyAlias}, {"count", std::to_string(amount)}}});
}

void InventoryCheatApi::AddMultipleItems(const std::vector<std::string>& itemAliases,
                                         const std::vector<int32_t>& itemCounts) {
    if (itemAliases.size() != itemCounts.size())
        return TallowLog::Error(LogCategory::Gameplay, "AddMultipleItems: mismatched list counts");
    AddItemsCheatRequest request;
    for (size_t index = 0; index < itemAliases.size(); ++index) {
        auto& entry = *request.MutableItemsToAdd()->Add();
        entry.SetItemAlias(itemAliases[index]);
        entry.SetCount(itemCounts[index]);
    }
    AskForInventory(kAddMultipleItems, {.Body = &request});
}

void InventoryCheatApi::RemoveItemByAlias(const std::string& itemAlias, int32_t amount) {
    AskForInventory(kRemoveItem, {.Query = {{"itemAlias", itemAlias}, {"count", std::to_string(amount)}}});
}

void InventoryCheatApi::RemoveItemById(const std::string&, int32_t) {
    TallowLog::Error(LogCategory::Gameplay,
                     "[RemoveItemById] is not yet implemented in the server. Possible workaround: the server "
                     "does have [RemoveItemByAlias], which is sufficient in many cases.");
}

void InventoryCheatApi::ResetPlayerInventory() { AskForInventory(kResetPlayerInventory, {}); }

void InventoryCheatApi::UpdateItemAttributeByInstanceId(const std::string& itemId, const std::string& key,
                                                        const std::string& value) {
    UpdateItemAttribute({"itemId", itemId}, key, value);
}

void InventoryCheatApi::UpdateItemAttributeByAlias(const std::string& itemAlias, const std::string& key,
                                                   const std::string& value) {
    UpdateItemAttribute({"itemAlias", itemAlias}, key, value);
}

void InventoryCheatApi::AskForInventory(const CheatCall& call, const Arguments& arguments) {
    Ask<InventoryResponse>(call, arguments, [this](const InventoryResponse& response) {
        _currencyDataSource->Update(response.Currencies());
        _inventoryDataSource->Update(response.Items());
    });
}

void InventoryCheatApi::UpdateItemAttribute(const Uri::QueryParam& item, const std::string& key,
                                            const std::string& value) {
    Ask<InventoryItem>(kUpdateItemAttribute,
                       {.Query = {item, {"attributeKey", key}, {"attributeValue", value}}},
                       [this](const InventoryItem& changed) {
                           InventoryItemList items;
                           *items.Add() = changed;
                           _inventoryDataSource->Update(items);
                       });
}

void IEnergyCheatApi::AddEnergy(const std::string& type, int32_t amount) {
    Change(true, EnergyCheat<CheatAddEnergyRequest>(type, amount));
}

void IEnergyCheatApi::DeductEnergy(const std::string& type, int32_t amount) {
    Change(false, EnergyCheat<CheatDeductEnergyRequest>(type, amount));
}

void EnergyCheatApiV2::Change(bool isAdded, const Message& request) {
    Ask<::GameApiResponse>(
        isAdded ? kAddEnergyV2 : kDeductEnergyV2, {.Body = &request},
        [this](const ::GameApiResponse& response) {
            _gameApiResponseParser->ParseResponse(std::make_shared<::GameApiResponse>(response));
            OnCheatApiCallSuccess();
        });
}

INJECT_FIELDS(EnergyCheatApi, CheatApi, _energyDataSource)

void EnergyCheatApi::Change(bool isAdded, const Message& request) {
    Ask<EnergyDTO>(isAdded ? kAddEnergy : kDeductEnergy, {.Body = &request}, [this](const EnergyDTO& pools) {
        _energyDataSource->ParseEnergyDto(pools);
        OnCheatApiCallSuccess();
    });
}

void CheckpointCheatApi::SetTrackToCheckpoint(
    int32_t trackId, int32_t checkpointId,
    SetCheckpointCheatRequestV2::PlayerProgressionCheatType progressType, Larkhill::Action<> callback) {
    SetCheckpointCheatRequestV2 request;
    request.SetCheckpointId(checkpointId);
    request.SetCheckpointTrackId(trackId);
    request.SetPlayerProgressionType(progressType);
    AskForState(kSetTrackToCheckpoint, {.Body = &request}, std::move(callback));
}

void CheckpointCheatApi::RestartCheckpoint(int32_t trackId, Larkhill::Action<> callback) {
    RestartCheckpointCheatRequest request;
    request.SetCheckpointTrackId(trackId);
    AskForState(kRestartCheckpoint, {.Body = &request}, std::move(callback));
}

void FeatureUnlockCheatApi::UnlockFeature(int32_t feature) {
    AskForState(kUnlockFeature, {.Query = {{"featureId", std::to_string(feature)}}});
}

void SeedDonationCheatApiV2::SetAskForSeedsCooldown(int32_t secondsFromNow) {
    SetAskForSeedsCooldownCheatRequest request;
    request.SetCooldownInSeconds(secondsFromNow);
    AskForState(kSetAskForSeedsCooldown, {.Body = &request});
}

void TutorialCheatApi::SetTutorialCompletion(const std::string& alias, bool isComplete,
                                             Larkhill::Action<> completeCallback) {
    CheatSetTutorialCompletionRequest request;
    request.SetTutorialAlias(alias);
    request.SetIsComplete(isComplete);
    AskForState(kSetTutorialCompletion, {.Body = &request}, std::move(completeCallback));
}

void TimeCheatApi::SetTimeOffset(int32_t cheatSeconds) {
    Ask<google::protobuf::Empty>(kSetTimeOffset, {.Query = {{"offsetSeconds", std::to_string(cheatSeconds)}}},
                                 [](const google::protobuf::Empty&) {});
}

void DebugProgressionCheatApiV2::Initialize(Larkhill::Callback<> onInitialized) {
    const auto waiting = std::make_shared<Larkhill::Callback<>>(std::move(onInitialized));
    Ask<ProgressionCheatConfiguration>(
        kProgressionData, {},
        [this, waiting](const ProgressionCheatConfiguration& configuration) {
            _configuration = configuration;
            (*waiting)();
        },
        GameServerCallBase::OnFail([waiting](const TallowError&) { (*waiting)(); }));
}

void DebugProgressionCheatApiV2::ProgressToLevelCheat(int32_t level, Larkhill::Action<> callback) {
    AskForState(kProgressToLevel, {.Query = {{"level", std::to_string(level)}}}, std::move(callback));
}

}  // namespace Tallow
