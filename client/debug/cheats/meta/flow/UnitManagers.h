#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/meta/tutorial/actions/TalkingHeadActions.h"
#include "engine/core/Routine.h"

namespace Tallow {

class GameDataModelProvider;
class IGlobalDataTransfer;
class INamedValueLayerOverrideController;
class INavigationService;
class RoutineCreator;
class UnitIntroController;
struct PreBattleUnitSpawnController;

// Debug commands that choose the units with which each battle begins.
class PreBattleUnitSpawnDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    std::string ShowSelectedUnits() const;

    const GameDataModelProvider* _gameData = nullptr;
    PreBattleUnitSpawnController* _unitSpawnController = nullptr;
};

// Debug commands that play the introductions of chosen units, or enable and disable all introductions.
class UnitIntroDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void AddUnitToUnitIntro(int32_t unitId);
    void SetUnitIntroEnabled(bool enabled);
    std::string CreateUnitIntroList() const;
    void PlayUnitIntro();

    UnitIntroController* _unitIntroController = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    INamedValueLayerOverrideController* _nvsOverrideController = nullptr;
    std::vector<int32_t> _unitIds;
    bool _isUnitIntroRunning = false;
};

// Debug commands that open the details of a plant or, only in the full boot, the details of a zombie.
class UnitDetailsDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    const GameDataModelProvider* _gameData = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;
};

// Lists the threat values of the plants and zombies.
class ThreatVectorDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    const GameDataModelProvider* _gameData = nullptr;
};

// Debug commands that let any unit speak, in any mood and on either side of the screen.
class TalkingHeadDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void SetUnitAlias(const std::string& unitAlias);
    std::string GetTalkingHeadConfigString() const;
    void RefreshShowCloseOptions();
    void ShowTalkingHead();
    void CloseTalkingHead();
    Engine::Routine TalkingHeadCoroutine();

    const GameDataModelProvider* _gameData = nullptr;
    TutorialServices* _tutorial = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    TalkingHeadInitData _talkingHeadConfig{
        .Alias = "", .Message = "This is triggered from cheats", .VisualType = TalkingHeadVisualType::Puppet};
    std::unique_ptr<TutorialActionShowTalkingHead> _showTalkingHeadMessage;  // null unless a unit is speaking
    Engine::RoutineHandle _talkingHeadCoroutine;
};

}  // namespace Tallow
