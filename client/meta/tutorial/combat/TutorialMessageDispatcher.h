#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

// What lessons ask of a battle. Its scene listens for as long as it is entered.
class ITutorialMessageListener {
  public:
    Larkhill::Event<> OnPause, OnUnpause;
    Larkhill::Event<int32_t> OnAddPlantFood;
    Larkhill::Event<> OnSilentlyAbandon, OnForceLoss, OnFillCascadeMeter;
};

// Asks it. Without a battle, or in the wrong phase of one, nothing happens.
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
