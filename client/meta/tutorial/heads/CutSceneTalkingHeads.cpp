#include "client/meta/tutorial/heads/CutSceneTalkingHeads.h"

#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

INJECT_FIELDS(CutSceneTalkingHeads, Larkhill::Object, _heads, _inputBlocker)

}  // namespace Tallow
