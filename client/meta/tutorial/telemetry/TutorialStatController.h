#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class CombatGuiModel;
class GameEventManager;
class IPlayerDataManager;
struct PlantFoodUsedArgs;

// Counts what the player does, and how often the player leaves something undone, so that scripts can give
// hints.
class TutorialStatController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnStageCombatStarted();
    void OnStartedMovingPlant();
    void OnPlantPromoted(int32_t);
    void OnPlantFoodUsed(const PlantFoodUsedArgs&);
    void OnStageEnded();
    void OnStartTapped();
    void OnPlantDetailsTapped(int32_t) { Increment("Times_Entered_Plant_Details"); }
    void OnStoreEntry() { Increment("TIMES_ENTERED_STORE"); }
    void OnNickNameUpdated() { Increment("TIMES_EDITED_PLAYER_ALIAS"); }

    void Increment(const char* key);
    void IncrementUnless(const char* doneKey, const char* key);

    GameEventManager* _gameEventManager = nullptr;
    CombatGuiModel* _combatGuiModel = nullptr;
    IPlayerDataManager* _playerDataManager = nullptr;
};

}  // namespace Tallow
