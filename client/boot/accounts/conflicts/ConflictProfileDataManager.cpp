#include "client/boot/accounts/conflicts/ConflictProfileDataManager.h"

#include <algorithm>

#include "client/meta/social/profiles/GetPublicProfileOperation.h"

namespace Tallow {

INJECT_FIELDS(ConflictProfileDataManager, Larkhill::Object, _publicProfileApi)

void ConflictProfileDataManager::FetchConflictProfiles(std::vector<std::string> personaIds,
                                                       OnConflictProfileResponse onDataReceived) {
    _fetch = std::make_unique<Fetch>();
    _fetch->pendingIds = std::move(personaIds);
    _fetch->onDataReceived = std::move(onDataReceived);
    RequestNext();
}

void ConflictProfileDataManager::RequestNext() {
    if (_fetch->pendingIds.empty()) {
        const std::unique_ptr<Fetch> ended = std::move(_fetch);
        return ended->onDataReceived(ended->profiles);
    }
    GetPublicProfileOperation::Begin(
        *_publicProfileApi, _fetch->pendingIds.front(),
        {_fetch.get(), [this](const ::PublicProfile& profile) { OnProfile(profile); }},
        {_fetch.get(),
         [this](const std::string& personaId, const TallowError&) { Add(PublicPlayerInfo(personaId)); }});
}

void ConflictProfileDataManager::OnProfile(const ::PublicProfile& profile) {
    constexpr int kMaxAnswersUnderAnotherId = 3;
    PublicPlayerInfo info(profile);
    if (std::ranges::count(_fetch->pendingIds, info.Id) > 0) return Add(std::move(info));
    if (++_fetch->answersUnderAnotherId < kMaxAnswersUnderAnotherId) return RequestNext();
    Add(PublicPlayerInfo(_fetch->pendingIds.front()));
}

void ConflictProfileDataManager::Add(PublicPlayerInfo info) {
    std::erase(_fetch->pendingIds, info.Id);
    _fetch->profiles.push_back(std::move(info));
    _fetch->answersUnderAnotherId = 0;
    RequestNext();
}

}  // namespace Tallow
