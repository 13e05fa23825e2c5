#pragma once

#include <array>
#include <deque>
#include <optional>

#include "client/combat/presentation/Names.h"
#include "client/foundation/events/Event.h"
#include "sim/core/geometry/BoardUtil.h"

enum ScoreBonusType : int;

namespace Tallow {

struct GenericVisualConfig;
class ICombatObjectLifeCycleManager;
class ScoreEffectController;
class TextEffectController;

// The texts that pop up over the board. Score bonuses come one after another.
class CombatSceneTextEffects {
  public:
    CombatSceneTextEffects(ICombatObjectLifeCycleManager& objectSpawner,
                           const GenericVisualConfig& presentationConfig);

    Larkhill::Event<> OnScorePopsComplete;

    void SpawnTextEffect(const std::string& key, int32_t value, Vector3 position) {
        SpawnTextEffect(key, std::to_string(value), position);
    }
    void SpawnTextEffect(const std::string& key, const std::string& value, Vector3 position);
    void SpawnScoreBonus(ScoreBonusType type, int32_t value, GridCell cell);
    bool HasActiveScorePops() const;

    void UpdateFromGameTimer(float deltaTime);
    void Pause();
    void Resume();
    void SetGlobalSpeed(float speed);

  private:
    struct BonusEffectConfig {
        ScoreEffectController* ScoreEffect;
        ScoreBonusType Type;
        Vector3 Position;
        int32_t Column, Score;
        std::string Text;
    };
    // How long a bonus is shown, and how long the next bonus has to wait. These times are stored here,
    // because the bonus's text object may be back in its pool earlier.
    struct ShownBonus {
        float RunningTime = 0, Lifetime = 0, TimeBeforeNext = 0;
    };
    struct Column {
        Ref<SceneObject> Highlight;
        std::optional<ShownBonus> Bonus;
    };

    SceneObject& SpawnIntoContainer(const std::string& key);
    void SetUp(TextEffectController& effect, Vector3 position);
    void ShowBonus(const BonusEffectConfig& bonus);
    void UpdateScorePops(float deltaTime);

    ICombatObjectLifeCycleManager& _objectSpawner;
    const GenericVisualConfig& _presentationConfig;
    Ref<SceneObject> _textEffectUiContainer;
    std::vector<TextEffectController*> _selfDestroyingEffects;
    float _globalTextEffectSpeed = 1;

    std::deque<BonusEffectConfig> _waitingEffects;
    std::optional<ShownBonus> _lastEffect;
    // The lights of the board's columns, which show symmetry bonuses.
    std::array<Column, Sim::BoardUtil::NumCols> _columns;
};

}  // namespace Tallow
