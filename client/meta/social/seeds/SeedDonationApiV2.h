#pragma once

#include "client/foundation/events/Event.h"
#include "client/network/calls/BaseServerApi.h"

class GameApiResponse;

namespace Tallow {

class AskForSeedsInfoDataManager;
class GameApiResponseParser;
class IUIPopupService;

// Asks the club for seeds, gives seeds to others, and collects the seeds that others have given. The
// GameApiResponseParser passes the responses to the data managers.
class SeedDonationApiV2 final : public BaseServerApi {
    INJECTABLE();

  public:
    static constexpr int InvalidSeedDonationHttpErrorCode = 400;

    void AskForSeeds(const std::string& seedItemAlias);
    // Gives seeds to another member of the club. If that member's request no longer accepts seeds, a popup
    // says so, and neither GiveSeedsFailed nor GiveSeedsSucceeded is raised.
    void GiveSeeds(const std::string& recipientPersonaId, const std::string& seedItemAlias, int32_t quantity);
    void ConsumeGiveSeeds(bool showsErrors = true);

    Larkhill::Event<const TallowError&> AskForSeedsFailed;  // not sent to the error router
    Larkhill::Event<const TallowError&> GiveSeedsFailed;
    Larkhill::Event<int32_t /*brindlesEarned*/> GiveSeedsSucceeded;
    Larkhill::Event<> ConsumeGiveSeedsFailed;  // the error itself may be sent to the error router

  private:
    using Response = std::shared_ptr<const ::GameApiResponse>;

    void Parse(const Response& response);
    void OnGiven(const Response& response);
    void OnGiveFailed(const std::string& recipientPersonaId, const TallowError& error);
    void ShowPopup(const char* address);

    GameApiResponseParser* _gameApiResponseParser = nullptr;
    AskForSeedsInfoDataManager* _askForSeedsInfoDataManager = nullptr;
    IUIPopupService* _uiPopupService = nullptr;
};

}  // namespace Tallow
