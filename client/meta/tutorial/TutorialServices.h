#pragma once

#include "client/foundation/injection/Object.h"

namespace Tallow {

class INamedValueService;
class InputBlockerController;
class IAssetManager;
class ITutorialController;
class ITutorialTargetingSystem;
class IUiAllowDenyListSystem;
class IUiHighlightSystem;
class TutorialBouncingArrowManager;
class TutorialHighlightGridCellManager;
class TutorialMessageDispatcher;
class TutorialOverlayTextManager;
class TutorialScrimCutoutManager;
class TutorialStateDataSource;
class TutorialStaticDataProvider;
class TutorialTalkingHeadsManager;
class WaitForNetworkScreenController;

// The services that scripts, conditions and actions use.
class TutorialServices final : public Larkhill::Object {
    INJECTABLE();

  public:
    const INamedValueService* NamedValues = nullptr;
    const TutorialStaticDataProvider* StaticData = nullptr;
    const TutorialStateDataSource* State = nullptr;
    ITutorialController* Controller = nullptr;
    TutorialMessageDispatcher* Combat = nullptr;

    InputBlockerController* InputBlocker = nullptr;
    WaitForNetworkScreenController* WaitScreen = nullptr;
    ITutorialTargetingSystem* Targets = nullptr;
    IUiAllowDenyListSystem* Lists = nullptr;
    IUiHighlightSystem* Highlights = nullptr;
    TutorialHighlightGridCellManager* Cells = nullptr;

    TutorialTalkingHeadsManager* Heads = nullptr;
    TutorialOverlayTextManager* OverlayText = nullptr;
    TutorialScrimCutoutManager* Scrim = nullptr;
    TutorialBouncingArrowManager* Arrow = nullptr;
};

}  // namespace Tallow
