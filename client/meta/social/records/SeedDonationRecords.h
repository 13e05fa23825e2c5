#pragma once

#include <memory>

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/network/responses/GameApiResponseParser.h"

namespace Tallow {

// Don't confuse these structs with the protobuf messages of the same names, which are in the global
// namespace.
struct GiveSeedsInfo {
    std::string GiverPersonaId;
    int32_t Count = 0;
    std::string GiverName;  // use it only for a player whose persona is unknown

    bool operator==(const GiveSeedsInfo&) const = default;
};

struct AskForSeedsInfo {
    std::string AskerPersonaId;
    std::string SeedItemId;  // the seed's alias
    int32_t ReceivedCount = 0, RequestedCount = 0;
    int64_t Expiration = 0;  // seconds since 1970, by the server's clock
    std::vector<GiveSeedsInfo> GiveSeedsInfos;

    bool operator==(const AskForSeedsInfo&) const = default;
    int32_t CountGivenBy(const std::string& personaId) const;
    int32_t MostToGive(const std::string& giverPersonaId, int32_t cap, int32_t seedsOwned) const;
};
using SeedRequestPtr = std::shared_ptr<const AskForSeedsInfo>;

// Keeps the club's open requests for seeds, by the id of the player who asks.
class AskForSeedsInfoDataManager final : public BaseDictionaryGameDataManager<std::string, SeedRequestPtr> {
  public:
    SeedRequestPtr Find(const std::string& askerPersonaId) const;  // null if this player asks for no seeds
};

// Keeps the seeds that others have given in answer to the player's own request, by the giver's id. They come
// from the server's mailbox.
class NewSeedDonationDataManager final : public BaseDictionaryGameDataManager<std::string, GiveSeedsInfo> {};

// Replaces the contents of the two data managers above whenever a response contains the state of the clubs.
class GroupsGameStateParser final : public Larkhill::Object, public IGameStateParser {
    INJECTABLE();

  public:
    void ParseGameState(const ::GameState& state) override;

  private:
    AskForSeedsInfoDataManager* _requests = nullptr;
    NewSeedDonationDataManager* _donations = nullptr;
};

}  // namespace Tallow
