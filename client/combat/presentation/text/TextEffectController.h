#pragma once

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/Names.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "engine/text/Label.h"

namespace Tallow {

// A number or a word that pops up over the board.
class TextEffectController : public Engine::Component, public ICombatManagedObject {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_selfDestructTime", &T::_selfDestructTime)("_textField", &T::_textField);
    }

    virtual void Initialize();
    void SetText(const std::string& text) { _textField->SetText(text); }
    void UpdateFromGameTimer(float deltaTime) { _totalRunningTime += deltaTime; }
    float TotalRunningTime() const { return _totalRunningTime; }
    bool IsComplete() const { return _totalRunningTime > _selfDestructTime; }
    ProgrammaticAnimationController& Animations() { return _programmaticAnimations; }

    void OnCreated() override { _programmaticAnimations.Initialize(Object()); }
    void OnReturnToPool() override { _programmaticAnimations.Stop(); }

  protected:
    float _selfDestructTime = 0;
    Ref<Engine::Label> _textField;
    float _totalRunningTime = 0;

  private:
    ProgrammaticAnimationController _programmaticAnimations;
};

// Shows a score, or a bonus with its name. Set _selfDestructTime to at least the longest SelfDestructTime in
// _bonusConfigs.
class ScoreEffectController final : public TextEffectController {
  public:
    float MinX = 0;
    Vector3 OffsetFromZombiePosition;
    float TimeBetweenBonusScores = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TextEffectController::Fields(f);
        f("_minX", &T::MinX)("_offsetFromZombiePosition", &T::OffsetFromZombiePosition);
        f("_defaultFontSize", &T::_defaultFontSize)("_fontSizePerColumn", &T::_fontSizePerColumn);
        f("_scoreAnimations", &T::_scoreAnimations)("_timeBetweenBonusScores", &T::TimeBetweenBonusScores);
        f("_bonusScoreField", &T::_bonusScoreField)("_bonusConfigs", &T::_bonusConfigs)("_bonusAnimations",
                                                                                        &T::_bonusAnimations);
    }

    void Initialize() override;  // shows no text yet
    void SetScoreText(int32_t score, int32_t column);
    // Returns for how many seconds the bonus is shown.
    float SetBonusText(ScoreBonusType type, const std::string& bonusText, int32_t score);

  private:
    struct ScoreBonusConfig {
        ScoreBonusType BonusType = ScoreBonusTypeInvalid;
        Ref<Engine::Label> TextField;
        float SelfDestructTime = 0;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("BonusType", &T::BonusType)("TextField", &T::TextField)("SelfDestructTime",
                                                                      &T::SelfDestructTime);
        }
    };

    ScoreBonusConfig GetBonusConfig(ScoreBonusType type) const;

    float _defaultFontSize = 0;
    std::vector<float> _fontSizePerColumn;
    Ref<Engine::Label> _bonusScoreField;
    std::vector<ScoreBonusConfig> _bonusConfigs;
    std::vector<Ref<ProgrammaticAnimation>> _scoreAnimations, _bonusAnimations;
};

}  // namespace Tallow
