#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// The events with which the tutorial asks the battle to do something, such as to pause. The battle's scene
// subscribes to them while it is active.
class ITutorialMessageListener {
  public:
    Larkhill::Event<> OnPause, OnUnpause;
    Larkhill::Event<int32_t> OnAddPlantFood;
    Larkhill::Event<> OnSilentlyAbandon, OnForceLoss, OnFillCascadeMeter;
};

// Sends requests to the battle. Nothing happens if there is no battle, or if it is in the wrong phase.
class TutorialMessageDispatcher final : public Larkhill::Object, public ITutorialMessageListener {
  public:
    void Pause() { OnPause(); }
    void Unpause() { OnUnpause(); }
    void AddPlantFood(int32_t amount) { OnAddPlantFood(amount); }
    void SilentlyAbandon() { OnSilentlyAbandon(); }
    void ForceLoss() { OnForceLoss(); }
    void FillCascadeMeter() { OnFillCascadeMeter(); }
};

}  // namespace Tallow
