#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class INamedValueService;
class IPlayerDataManager;

// Stores the player's options for battles on the device, such as whether turbo turns itself off.
class CombatOptionsController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool ShouldAutoStartCombatAfterTacos() const;
    void SetShouldAutoStartCombatAfterTacos(bool shouldAutoStart);
    bool ShouldAutoDisableTurboMode() const { return _autoDisableTurboMode; }  // false before Initialize
    void SetAutoDisableTurboMode(bool value);

  private:
    IPlayerDataManager* _playerDataManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    bool _autoDisableTurboMode = false;
};

// The device's setting that lets the AI play the battles.
namespace CombatAiController {
bool RunCombatWithAi();
void SetRunCombatWithAi(bool value);
}  // namespace CombatAiController

}  // namespace Tallow
