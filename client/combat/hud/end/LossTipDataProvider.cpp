#include "client/combat/hud/start/BattleDataController.h"
#include "client/meta/units/chatter/PointOfLossTipSelector.h"
#include "client/ui/binders/ImageModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the tip on the screen after a loss, and the portrait of the unit that the tip is about.
class LossTipDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _battles, _tips);

    void Initialize() override {
        const PointOfLossTipDefinition* tip = SelectTip();
        AddModel(StringModel::Create("LossTip", tip ? tip->MessageLocKey() : "", true));
        AddModel(SimpleImageModel::Create("LossTipPortrait",
                                          "atlas.portraits." + (tip ? tip->TakingHeadAlias() : "nodder")));
    }

    const PointOfLossTipDefinition* SelectTip() const {
        if (!_battles->EndCombatConfig) return nullptr;
        // Choose among the tips for the zombie that has taken the house, and not for all that were spawned.
        EndCombatConfig battle = *_battles->EndCombatConfig;
        battle.SpawnedZombies = {battle.ZombieInHouse};
        return _tips->SelectTip(battle);
    }

    const BattleDataController* _battles = nullptr;
    PointOfLossTipSelector* _tips = nullptr;
};
AUTHORED(LossTipDataProvider, UIDataProviderBase);

}  // namespace Tallow
