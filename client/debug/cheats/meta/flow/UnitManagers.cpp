/*
 * Registers debug commands built from the units in the game database: they choose units to spawn
 * before a battle, play introductions, open detail screens, list threat values and show a talking
 * unit. Setup mostly loops over the unit definitions and gives each command its own copy of the id
 * or alias. Choices collect in a controller or in the manager until another command uses them. The
 * talking unit has the most state: a routine drives the current message, and the commands to show
 * and close it replace each other as that message comes and goes.
 */
#include "client/debug/cheats/meta/flow/UnitManagers.h"

#include <fmt/format.h>

#include "client/boot/lifecycle/EntryPoint.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/debug/cheats/combat/PreBattleUnitSpawnController.h"
#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/details/UnitIntroController.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/ThreatVectors.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

namespace {

// An obstacle is rejected even if its faction is PLANTS, and so is a plant that the player can't
// select in a loadout.
bool IsValidPlant(const UnitDefinition& unit) {
    return unit.Faction() == PLANTS && unit.Type() != UNIT_TYPE_OBSTACLE &&
           unit.UnitProperties().Plant().IsSelectableInLoadout();
}

// There is no loadout condition here, so each zombie that isn't an obstacle passes.
bool IsValidZombie(const UnitDefinition& unit) {
    return unit.Faction() == ZOMBIES && unit.Type() != UNIT_TYPE_OBSTACLE;
}

// Entries with the value 0 are left out. A unit with the values 3 and 0 gets one line, and a unit
// with only zeros or no entries gets "  None".
std::string ThreatVectorLines(const UnitDefinition& unit) {
    std::string lines;
    for (const ThreatVectorEntry& entry : unit.ThreatVectors())
        if (entry.ThreatValue() != 0)
            lines +=
                fmt::format("  {}: {}\n", Larkhill::EnumUtil::ToString(entry.Type()), entry.ThreatValue());
    return lines.empty() ? "  None\n" : lines;
}

std::string ShowUnitThreatVectors(const GameDataModelProvider& gameData,
                                  bool (*isValidUnit)(const UnitDefinition&)) {
    // The upper-case key makes the order ignore case, while the text below still prints the name
    // as it is written. A multimap keeps units whose names are equal, where a map would drop all
    // but the first. The pointers refer to the database's own units and are used only during this
    // call.
    std::multimap<std::string, const UnitDefinition*> sortedUnits;
    for (const UnitDefinition& unit : gameData.GameplayDatabase().UnitDefinitions().Units())
        if (isValidUnit(unit)) sortedUnits.emplace(Vantor::Text::Unicode::ToUpper(unit.Name()), &unit);
    std::string text;
    for (const auto& [key, unit] : sortedUnits)
        text += unit->Name() + '\n' + ThreatVectorLines(*unit);
    return text;
}

}  // namespace

INJECT_FIELDS(PreBattleUnitSpawnDebugManager, Larkhill::Object, _gameData, _unitSpawnController)

void PreBattleUnitSpawnDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::PreBattleUnitSpawn;
    // Each run appends the id, so a unit chosen twice is stored twice.
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        Register(this, Paths::AddUnitBasePath + unit.Name(),
                 [this, id = unit.Id()] { _unitSpawnController->UnitIds.push_back(id); });
    // The default is the count at setup, whereas the label reads the present count each time it is
    // asked for.
    Register(this, Paths::SetSpawnCount, [this](int32_t count) { _unitSpawnController->SpawnCount = count; },
             {.Min = 0, .DefaultValue = _unitSpawnController->SpawnCount, .DynamicLabel = [this] {
                  return std::to_string(_unitSpawnController->SpawnCount);
              }});
    Register(this, Paths::ClearAllUnits, [this] { _unitSpawnController->UnitIds.clear(); });
    Register(this, Paths::ShowSelectedUnits, &PreBattleUnitSpawnDebugManager::ShowSelectedUnits);
}

// Prints one line for each stored id, so a unit chosen twice appears twice. An id that the
// database doesn't know is skipped.
std::string PreBattleUnitSpawnDebugManager::ShowSelectedUnits() const {
    std::string names;
    for (const int32_t id : _unitSpawnController->UnitIds)
        if (const UnitDefinition* unit = _gameData->FindUnit(id)) names += unit->Name() + '\n';
    return names;
}

INJECT_FIELDS(UnitIntroDebugManager, Larkhill::Object, _unitIntroController, _gameData,
              _nvsOverrideController)

void UnitIntroDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::UnitIntro;
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        Register(this, Paths::AddUnitToIntroPath + unit.Name(),
                 [this, id = unit.Id()] { AddUnitToUnitIntro(id); });
    Register(this, Paths::EnableUnitIntro, [this] { SetUnitIntroEnabled(true); });
    Register(this, Paths::DisableUnitIntro, [this] { SetUnitIntroEnabled(false); });
    Register(this, Paths::MenuPath + "Chosen Units", &UnitIntroDebugManager::CreateUnitIntroList);
    Register(this, Paths::MenuPath + "Play Unit Intro", &UnitIntroDebugManager::PlayUnitIntro);
}

// Keeps the ids in the order of choice and ignores a unit that is already chosen.
void UnitIntroDebugManager::AddUnitToUnitIntro(int32_t unitId) {
    if (!std::ranges::count(_unitIds, unitId)) _unitIds.push_back(unitId);
}

void UnitIntroDebugManager::SetUnitIntroEnabled(bool enabled) {
    _nvsOverrideController->OverrideThrottle(NamedThrottles::UnitIntroEnabled, enabled);
}

// The loop runs over the database and not over the chosen ids, so the names appear in database
// order, which can differ from the order in which they were chosen.
std::string UnitIntroDebugManager::CreateUnitIntroList() const {
    std::string names;
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        if (std::ranges::count(_unitIds, unit.Id())) names += unit.Name() + '\n';
    return names;
}

void UnitIntroDebugManager::PlayUnitIntro() {
    // The exchange sets the flag and returns its old value in one step. The first call gets false
    // and goes on; a second call before the introductions end gets true and returns. The callback
    // below clears the flag, and the chosen ids stay, so the same units can be played again.
    if (std::exchange(_isUnitIntroRunning, true)) return;
    _unitIntroController->TriggerIntroForUnits(
        _unitIds, {this, [this](const std::vector<int32_t>&) { _isUnitIntroRunning = false; }});
}

INJECT_FIELDS(UnitDetailsDebugManager, Larkhill::Object, _gameData, _dataTransfer, _navigationService)

void UnitDetailsDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::UnitDetails;
    // Builds a command from any config that has a matching Open method. The returned lambda holds
    // its own copy of the config and captures the manager, not this helper, so it stays usable
    // after SetUp has returned and the helper is gone.
    const auto opening = [this](auto config) {
        return [this, config] { config.Open(*_dataTransfer, *_navigationService); };
    };
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units()) {
        // The two checks demand different factions, so a unit gets at most one command here, and
        // an obstacle gets none.
        if (IsValidPlant(unit))
            Register(this, Paths::ShowPlantUnitDetailsPath + unit.Name(),
                     opening(ShowUnitDetailsConfig{.UnitId = unit.Id(), .IsUpgradable = true}));
        if (IsValidZombie(unit) && EntryPoint::UsesFullBoot)  // the shipped boot has no screen for zombies
            Register(this, Paths::ShowZombieUnitDetailsPath + unit.Name(),
                     opening(ShowZombieDetailsConfig{.ZombieID = unit.Id()}));
    }
}

INJECT_FIELDS(ThreatVectorDebugManager, Larkhill::Object, _gameData)

void ThreatVectorDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::ThreatVectors;
    // The predicate selects which units are listed. The text is built anew on each run.
    Register(this, Paths::PlantThreatVectors,
             [this] { return ShowUnitThreatVectors(*_gameData, IsValidPlant); });
    Register(this, Paths::ZombieThreatVectors,
             [this] { return ShowUnitThreatVectors(*_gameData, IsValidZombie); });
}

INJECT_FIELDS(TalkingHeadDebugManager, Larkhill::Object, _gameData, _tutorial, _routineCreator)

void TalkingHeadDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Ftue;
    // Commands are labelled with the unit's name but store its alias, because the talking head's
    // config identifies the speaker by alias.
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        Register(this, Paths::SetTalkingUnit + unit.Name(),
                 [this, alias = unit.Alias()] { SetUnitAlias(alias); });
    using enum HostMood;
    for (const HostMood mood : {Default, Happy, Scared, Excited, Confused, Tired})
        Register(this, Paths::SetMood + NameOf(mood), [this, mood] { _talkingHeadConfig.Mood = mood; });
    Register(this, Paths::SetLeftRight, [this] {
        using enum CutSceneTalkingHead::Side;
        // Left becomes Right, and any other value becomes Left.
        _talkingHeadConfig.Position = _talkingHeadConfig.Position == Left ? Right : Left;
    });
    Register(this, Paths::ShowTalkingHeadConfig, &TalkingHeadDebugManager::GetTalkingHeadConfigString);
}

// The refresh is needed because the command that shows the talking head exists only once an alias
// is set; the first choice of a unit makes it appear.
void TalkingHeadDebugManager::SetUnitAlias(const std::string& unitAlias) {
    _talkingHeadConfig.Alias = unitAlias;
    RefreshShowCloseOptions();
}

std::string TalkingHeadDebugManager::GetTalkingHeadConfigString() const {
    return fmt::format("Alias: '{}'\nMood: {}\nIs On Left: {}\n", _talkingHeadConfig.Alias,
                       NameOf(_talkingHeadConfig.Mood),
                       _talkingHeadConfig.Position == TalkingHeadPosition::Left ? "True" : "False");
}

// Removes both commands and then registers at most one, so repeated calls leave no stale entry.
// While a message exists, the menu offers to close it. Without a message it offers to show one if
// an alias is set, and otherwise offers neither. Call this after each change to the message
// pointer or the alias.
void TalkingHeadDebugManager::RefreshShowCloseOptions() {
    namespace Paths = TallowDebugMenuPaths::Ftue;
    DebugMenuRegistry::Instance().Unregister(Paths::ShowTalkingHead);
    DebugMenuRegistry::Instance().Unregister(Paths::CloseTalkingHead);
    if (_showTalkingHeadMessage)
        Register(this, Paths::CloseTalkingHead, &TalkingHeadDebugManager::CloseTalkingHead);
    else if (!_talkingHeadConfig.Alias.empty())
        Register(this, Paths::ShowTalkingHead, &TalkingHeadDebugManager::ShowTalkingHead);
}

void TalkingHeadDebugManager::ShowTalkingHead() {
    // Ends a message that is still showing, so that two routines never share the one message
    // pointer.
    CloseTalkingHead();
    _talkingHeadCoroutine = _routineCreator->StartRoutine(TalkingHeadCoroutine());
}

void TalkingHeadDebugManager::CloseTalkingHead() {
    // The routine must stop before the pointer is cleared, because it dereferences that pointer
    // each time it resumes.
    _talkingHeadCoroutine.Stop();
    // The member is already null when Kill runs, and the message is destroyed at the end of this
    // statement. The refresh below then finds no message and offers to show one again.
    if (_showTalkingHeadMessage) std::exchange(_showTalkingHeadMessage, nullptr)->Kill();
    RefreshShowCloseOptions();
}

// Runs one message from start to end: Enter once, Evaluate once per frame until the message is
// complete, then Exit. CloseTalkingHead cuts this short by stopping the routine and calling Kill,
// in which case Exit isn't reached.
Engine::Routine TalkingHeadDebugManager::TalkingHeadCoroutine() {
    _showTalkingHeadMessage =
        std::make_unique<TutorialActionShowTalkingHead>(*_tutorial, _talkingHeadConfig, std::nullopt);
    // Must follow the assignment above, because the refresh chooses the command by whether the
    // pointer is null.
    RefreshShowCloseOptions();
    _showTalkingHeadMessage->Enter();
    while (!_showTalkingHeadMessage->IsComplete()) {
        _showTalkingHeadMessage->Evaluate();
        co_await Engine::NextFrame();
    }
    // Clears the member before the refresh, so that a message that ends by itself also brings back
    // the command to show it.
    std::exchange(_showTalkingHeadMessage, nullptr)->Exit();
    RefreshShowCloseOptions();
}

}  // namespace Tallow
