#include "client/meta/crashkeys/CrashPlayerDataInfo.h"

#include <fmt/format.h>

#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"

namespace Tallow {

INJECT_FIELDS(CrashPlayerDataInfo, Larkhill::Object, _enhancer, _lives, _trackController)

void CrashPlayerDataInfo::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&CrashPlayerDataInfo::WriteLives>(_lives->LivesUpdated, this);
    Subscribe<&CrashPlayerDataInfo::WriteTrack>(_trackController->ProgressChanged, this);
    WriteLives();
    WriteTrack(_trackController->ActiveTrack());
    onInitialized();
}

void CrashPlayerDataInfo::WriteLives() {
    const DateTime::Parts next = _lives->NextRestore().ToParts();
    _enhancer->SetKeyValue("Lives", std::to_string(_lives->AvailableLives()));
    _enhancer->SetKeyValue("LivesStatus", Larkhill::EnumUtil::ToString(_lives->Status()));
    _enhancer->SetKeyValue("LivesRestore",
                           fmt::format("{:02}/{:02}/{:04} {:02}:{:02}:{:02}", next.Month, next.Day, next.Year,
                                       next.Hour, next.Minute, next.Second));
}

void CrashPlayerDataInfo::WriteTrack(const ActiveTrackState& track) {
    _enhancer->SetKeyValue("TrackId", std::to_string(track.TrackId));
    _enhancer->SetKeyValue("CompletedLevels", std::to_string(track.CompletedLevels));
}

}  // namespace Tallow
