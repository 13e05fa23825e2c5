#pragma once

#include "client/meta/progression/ProgressionLevelInfo.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {

// The data with which the popup for a level-up is opened.
struct LevelUpPopupInitData final : PopupInitializationDetails {
    LevelUpPopupInitData(Larkhill::Action<> closeAction, ProgressionLevelInfo levelInfo,
                         bool isMilestoneLevel)
        : LevelInfo(std::move(levelInfo)), IsMilestoneLevel(isMilestoneLevel) {
        CloseAction = std::move(closeAction);
    }

    ProgressionLevelInfo LevelInfo;
    bool IsMilestoneLevel;
};

}  // namespace Tallow
