#pragma once

#include "client/foundation/events/Callback.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;

// Fetches the public profiles of personas one after the other. One that has none is there with its id alone.
class ConflictProfileDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    using OnConflictProfileResponse = Larkhill::Callback<const std::vector<PublicPlayerInfo>&>;

    // In place of a fetch that has not ended.
    void FetchConflictProfiles(std::vector<std::string> personaIds, OnConflictProfileResponse onDataReceived);

  private:
    struct Fetch final : Larkhill::Object {
        std::vector<std::string> pendingIds;
        std::vector<PublicPlayerInfo> profiles;
        int answersUnderAnotherId = 0;  // for the first that is pending
        OnConflictProfileResponse onDataReceived;
    };

    void RequestNext();
    void OnProfile(const ::PublicProfile& profile);
    void Add(PublicPlayerInfo info);

    PublicProfileApi* _publicProfileApi = nullptr;
    std::unique_ptr<Fetch> _fetch;  // owns the callbacks of its requests
};

}  // namespace Tallow
