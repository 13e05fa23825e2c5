#include "client/meta/crashkeys/CrashPlayerDataInfo.h"

#include "client/diagnostics/crash/CrashReportEnhancer.h"
#include "client/foundation/time/DateTimeExtension.h"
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
    _enhancer->SetKeyValue("Lives", std::to_string(_lives->AvailableLives()));
    _enhancer->SetKeyValue("LivesStatus", Larkhill::EnumUtil::ToString(_lives->Status()));
    _enhancer->SetKeyValue("LivesRestore",
                           Brindle::DateTimeExtension::ToInvariantText(_lives->NextRestore()));
}

void CrashPlayerDataInfo::WriteTrack(const ActiveTrackState& track) {
    _enhancer->SetKeyValue("TrackId", std::to_string(track.TrackId));
    _enhancer->SetKeyValue("CompletedLevels", std::to_string(track.CompletedLevels));
}

}  // namespace Tallow
