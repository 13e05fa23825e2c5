#include "client/meta/social/profiles/PublicPlayerInfo.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/text/PlayersText.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "shared/dto/PublicProfile.proto.h"

namespace Tallow {

void PublicPlayerInfo::SetValue(const ::PublicProfile& profile) {
    IsValidProfile = true;
    Id = profile.PlayerId();
    Alias = PlayersText::Name(profile.Alias());
    SafeName = PlayersText::Name(profile.SafeName());
    if (Alias.empty() && SafeName.empty()) SafeName = NameForNow(Id);
    Avatar = profile.Avatar();
    TownLevel = profile.TownLevel();
    TowerLevel = profile.TownLevel();  // a profile has no tower level of its own
    WeeklyBrindles = profile.brindlesReceivedCurrentWeek();
    PvPTrophies = profile.pvpTrophyCount();
    LastLogin = TimeConversion::FromTimestampToDateTime(profile.lastActivityTime());
}

void PublicPlayerInfo::SetInvalidProfile(std::string personaId) {
    IsValidProfile = false;
    Id = std::move(personaId);
}

int32_t PublicPlayerInfo::LevelToShow() const {
    if (Id != Larkhill::Service<IIdentityProvider>().CurrentPersonaId()) return TownLevel;
    return std::max(TownLevel, Larkhill::Service<TrackController>().GetFurthestLevelNumber());
}

std::string NameForNow(const std::string& personaId) {
    constexpr size_t kCharactersToTellThemApart = 4;
    constexpr const char* kText = "PROFILE_NAME_FOR_NOW";
    const auto* const texts = Larkhill::FindService<ILocalizationManager>();
    if (!texts || !texts->HasTranslation(kText)) return "";  // the game's texts are not loaded yet
    return texts->Translate(kText, {personaId.substr(0, kCharactersToTellThemApart)});
}

void PublicProfilesDataSource::Change(const std::string& personaId,
                                      const std::function<void(PublicPlayerInfo&)>& change) {
    ++_changes;
    const auto known = DataDictionary().find(personaId);
    if (known == DataDictionary().end() || !known->second) return;
    const auto profile = std::make_shared<PublicPlayerInfo>(*known->second);
    change(*profile);
    Add(personaId, profile);
}

std::string PlayerAvatarUtils::SanitizeAvatar(const std::string& avatar) {
    const auto* const database = Larkhill::FindService<UIDatabaseProvider>();
    return database && database->IsPlayerAvatar(avatar) ? avatar : DefaultPlayerAvatar;
}

}  // namespace Tallow
