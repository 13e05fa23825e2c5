#include "client/meta/social/seeds/SeedDonationApiV2.h"

#include "client/meta/economy/currency/CurrencyKeys.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/NetworkErrors.h"
#include "client/ui/popups/IUIPopupService.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/TosPetition.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace {

constexpr char InvalidSeedDonationPopupName[] = "prefab.ui_club_InvalidSeedDonationPopup";
constexpr char DonatedToAlreadyCompletedRequestPopupName[] = "prefab.ui_club_AlreadyCompletedDonationPopup";

std::optional<int32_t> FirstBrindlesGained(const IServerNotificationsData& notifications) {
    for (const auto* purchase : notifications.FindAllNotifications<PurchaseCompletedServerNotification>())
        for (const ::InventoryResource& gained : purchase->Notification->ResourcesGained())
            if (gained.Type() == ::CurrencyAlias && gained.Value() == CurrencyKeys::BrindlesAlias)
                return static_cast<int32_t>(gained.Quantity());
    return std::nullopt;
}

}  // namespace

INJECT_FIELDS(SeedDonationApiV2, BaseServerApi, _gameApiResponseParser, _askForSeedsInfoDataManager,
              _uiPopupService)

void SeedDonationApiV2::AskForSeeds(const std::string& seedItemAlias) {
    using AskForSeedsServerCall = GameServerCall<::AskForSeedsRequest, ::GameApiResponse>;
    ::AskForSeedsRequest request;
    request.SetItemAlias(seedItemAlias);
    // Not persisted, because the player is told that the request has failed, and may want other seeds by the
    // next start.
    GameServerCallFactory::Instance<AskForSeedsServerCall>(UriFor(NamedStrings::AskForSeedsUrlV2))
        ->Start(
            request, {this, &SeedDonationApiV2::Parse},
            [this](const TallowError& error) { AskForSeedsFailed(error); }, HttpMethod::Post,
            GameServerRetryPersistenceStrategy::DoNotPersist);
}

void SeedDonationApiV2::GiveSeeds(const std::string& recipientPersonaId, const std::string& seedItemAlias,
                                  int32_t quantity) {
    using GiveSeedsServerCall = PurchaseServerCall<::GiveSeedsRequest, ::GameApiResponse>;
    ::GiveSeedsRequest request;
    request.SetAskerPersonaId(recipientPersonaId);
    request.SetItemAlias(seedItemAlias);
    request.SetQuantity(quantity);
    const auto onFail = [=, this](const TallowError& error) { OnGiveFailed(recipientPersonaId, error); };
    GameServerCallFactory::Instance<GiveSeedsServerCall>(UriFor(NamedStrings::GiveSeedsUrlV2))
        ->Start(request, {this, &SeedDonationApiV2::OnGiven}, onFail, HttpMethod::Post);
}

void SeedDonationApiV2::ConsumeGiveSeeds(bool showsErrors) {
    using ConsumeDonationMailboxServerCall = GameServerCall<NullServerRequest, ::GameApiResponse>;
    const auto onFail = [=, this](const TallowError& error) {
        ConsumeGiveSeedsFailed();
        if (showsErrors) OnFail(NetworkErrors::MakeIgnorable(error));
    };
    // Not persisted, because the next start would send the call and ignore the response. The game could then
    // no longer show who has given seeds.
    GameServerCallFactory::Instance<ConsumeDonationMailboxServerCall>(
        UriFor(NamedStrings::ConsumeDonationMailboxUrlV2))
        ->Start({}, {this, &SeedDonationApiV2::Parse}, onFail, HttpMethod::Post,
                GameServerRetryPersistenceStrategy::DoNotPersist);
}

void SeedDonationApiV2::Parse(const Response& response) { _gameApiResponseParser->ParseResponse(response); }

void SeedDonationApiV2::OnGiven(const Response& response) {
    if (!response || !response->GameState().HasInventoryGameState())
        ShowPopup(DonatedToAlreadyCompletedRequestPopupName);
    if (const auto brindles = FirstBrindlesGained(_gameApiResponseParser->ParseResponse(response)))
        EnqueuePostPropagationEvent([this, brindles] { GiveSeedsSucceeded(*brindles); });
}

void SeedDonationApiV2::OnGiveFailed(const std::string& recipientPersonaId, const TallowError& error) {
    if (error.IsInnerErrorOfType(ErrorDomain::Http, InvalidSeedDonationHttpErrorCode)) {
        _askForSeedsInfoDataManager->Remove(recipientPersonaId);
        return ShowPopup(InvalidSeedDonationPopupName);
    }
    GiveSeedsFailed(error);
    OnFail(error);
}

// Gives each popup a button that closes this popup by its id, because two of these popups may be open at
// once.
void SeedDonationApiV2::ShowPopup(const char* address) {
    const auto popupId = std::make_shared<int32_t>();
    const auto details = std::make_shared<PopupInitializationDetails>();
    details->DefaultAction = [this, popupId] {
        _uiPopupService->DeactivatePopup(UILayerType::GlobalPopupLayer, *popupId);
    };
    *popupId = _uiPopupService->ActivatePopup(address, UILayerType::GlobalPopupLayer, details,
                                              PopupPosition::Active);
}

}  // namespace Tallow
