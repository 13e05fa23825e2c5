#pragma once

#include "client/foundation/events/Callback.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"

namespace Tallow {

class PublicProfileApi;

// Fetches the public profiles of several personas, one after the other. If a profile can't be fetched, the
// result contains only the persona's id.
class ConflictProfileDataManager final : public Larkhill::Object {
    INJECTABLE();

  public:
    using OnConflictProfileResponse = Larkhill::Callback<const std::vector<PublicPlayerInfo>&>;

    // Fetches the profiles of `personaIds`. Cancels the previous fetch if it is still running.
    void FetchConflictProfiles(std::vector<std::string> personaIds, OnConflictProfileResponse onDataReceived);

  private:
    struct Fetch final : Larkhill::Object {
        std::vector<std::string> pendingIds;
        std::vector<PublicPlayerInfo> profiles;
        int answersUnderAnotherId = 0;  // responses for pendingIds.front() that had a wrong id
        OnConflictProfileResponse onDataReceived;
    };

    void RequestNext();
    void OnProfile(const ::PublicProfile& profile);
    void Add(PublicPlayerInfo info);

    PublicProfileApi* _publicProfileApi = nullptr;
    std::unique_ptr<Fetch> _fetch;  // the running fetch; its destructor cancels the callbacks of its requests
};

}  // namespace Tallow
