#pragma once

#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "client/content/audio/GameSoundManager.h"
#include "simcore/messages/CheatModifyScoreMessage.proto.h"

namespace Tallow::Processors {

struct ScoreValueChangedProcessor : CoreSimMessageProcessor {
    void On(const ZombieKilledScoreBonusGeneratedEventArgs& e) { Model().AddToTotalScore(e.Delta); }
    void On(const CheatModifyScoreMessage& input) { Model().AddToTotalScore(input.Delta()); }

    void On(const SymmetryBonusGeneratedEventArgs& e) { ShowOnBoard(ScoreBonusTypeSymmetry, e); }
    void On(const EveryLoadoutUnitUsedBonusGeneratedEventArgs& e) {
        ShowOnBoard(ScoreBonusTypeEveryLoadoutUnitUsed, e);
    }
    void On(const PlantInEveryColumnBonusGeneratedEventArgs& e) {
        ShowOnBoard(ScoreBonusTypePlantInEveryColumn, e);
    }

    void On(const QuickWinBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeQuickWin, e.ScoreBonus); }
    void On(const HerdingBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeHerding, e.ScoreBonus); }
    void On(const ElementalBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeElemental, e.ScoreBonus); }
    void On(const FirstStrikeBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeFirstStrike, e.ScoreBonus); }
    void On(const LaneDefenseBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeLaneDefense, e.ScoreBonus); }
    void On(const EnduranceBonusGeneratedEventArgs& e) { Score(ScoreBonusTypeEndurance, e.ScoreBonus); }

    // Shows a bonus on the board, but does not add it to the score, because it pays in plant food.
    template <class Bonus>
    void ShowOnBoard(ScoreBonusType type, const Bonus& bonus) {
        Context().TextEffectSystem->SpawnScoreBonus(type, bonus.ScoreDelta, bonus.SourceGridCell);
        Context().SoundManager.PlayOptionalTallowAudioEvent(
            Context().SoundIds().GetScoreBonusEngineEventId(type));
    }

    void Score(ScoreBonusType type, int32_t score) {
        Model().SetScoreBonusGenerated(type, score);
        Model().AddToTotalScore(score);
    }
};

}  // namespace Tallow::Processors
