#pragma once

// Processors that handle the simulation's events about its start, its clock, its waves and its end.

#include "client/combat/hud/model/CombatScoreData.h"
#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace Tallow::Processors {

struct SimStartedProcessor : CoreSimMessageProcessor {
    void On(const GameInitMessage& input) {
        const GameInitState& state = input.GameState();
        GuiData().SunGuiData.SunCount = state.Resources().StartingSun();
        GuiData().PlantFoodGuiData.PlantFoodMeterValue = state.Resources().CurrentPlantFood();
        GuiData().LoadoutGuiData.Initialize(state.LoadoutData(), Context().DefinitionData.UnitDatabase);
        GuiData().InstantUseGuiData.Initialize(state.InstantUseLoadoutData());
        Context().CombatScoreData->StoreInitialScoreRecords(state.BattleData().ScoringRecords());
        Model().SetTotalScore(state.BattleData().ScoringRecords().TotalScore());
    }
};

// Ends the battle. The last event that has set Cause decides whether the battle is won.
struct SimEndedProcessor : CoreSimMessageProcessor {
    void On(const AllZombiesKilledEventArgs&) {
        Play(&CombatSoundIds::ZombieWallaEnd);
        Cause = GameOverType::AllZombiesKilled;
    }
    void On(const GoalReachedEventArgs& e) {
        Avatar(e.IdOfUnitThatReachedGoal).Attack(DEFAULT_ABILITY, {});
        Cause = GameOverType::ZombieReachedHouse;
    }
    void On(const CheatWonEventArgs&) { Cause = GameOverType::CheatWon; }
    void On(const CheatLostEventArgs&) { Cause = GameOverType::CheatLost; }
    void On(const BossKilledEventArgs&) { Cause = GameOverType::BossKilled; }

    void On(const SimEndedEventArgs& e) {
        // After a win, everything on the lawn keeps moving. After a loss it must stand still: the result's
        // window opens at once, and behind it the zombies would walk through the plants.
        if (Cause != GameOverType::ZombieReachedHouse && Cause != GameOverType::CheatLost)
            Puppets().Moves.GoOnAlone();
        Context().CombatScoreData->StoreCombatEndedScoreRecords(e.ScoreRecords);
        switch (Cause) {
            case GameOverType::AllZombiesKilled:
            case GameOverType::CheatWon:
                return Scene().WinGame();
            case GameOverType::ZombieReachedHouse:
            case GameOverType::CheatLost:
                return Scene().LoseGame();
            case GameOverType::BossKilled:
                Play(&CombatSoundIds::ZombieWallaEnd);
                Scene().SecondsToWin = 3;
        }
    }

    GameOverType Cause = GameOverType::AllZombiesKilled;
};

struct TickChangedProcessor : CoreSimMessageProcessor {
    void On(const CurrentTickChangedEventArgs& e) {
        GuiData().SunGuiData.CurrentTick = e.Tick;
        GuiData().WaveGuiData.BeginTick();
        Puppets().BeginTick();
    }
    void On(const WaveTickChangedEventArgs& e) { GuiData().WaveGuiData.SetCurrentTick(e.Tick); }
    void On(const DelayFutureWavesEventArgs& e) {
        GuiData().WaveGuiData.DelayTicks += static_cast<int32_t>(e.DelayInTicks);
    }
};

struct WaveStartedProcessor : CoreSimMessageProcessor {
    void On(const WaveStartedEventArgs& e) {
        Model().SetCurrentWave(e.WaveIndex);
        if (e.WaveIndex == 0) {
            Play(&CombatSoundIds::FirstWaveStarted);
            Play(&CombatSoundIds::ZombieWallaStart);
        } else {
            Play(&CombatSoundIds::SubsequentWaveStarted);
        }
        if (e.IsHugeWave) Model().SetHugeWaveSpawned();
        if (e.IsFinalWave) Model().SetFinalWaveSpawned();
    }
};

struct AntiStallingMessageProcessor : CoreSimMessageProcessor {
    void On(const AntiStallingWarningTimeReachedEventArgs&) { Model().SetAntiStallingWarningTimeReached(); }
    void On(const AntiStallingZombieSpawnedEventArgs&) { Model().SetAntiStallingZombieSpawned(); }
};

struct PointOfLossProcessor : CoreSimMessageProcessor {
    void On(const PointOfLossEventArgs&) {
        if (Scene().AiUpdateHook) return;  // the AI answers at once, so don't ask the player
        Scene().IsAtPointOfLoss = true;
        Scene().LossAversionPause();
    }
    void On(const LossAversionResponseMessage&) { Scene().IsAtPointOfLoss = false; }
};

}  // namespace Tallow::Processors
