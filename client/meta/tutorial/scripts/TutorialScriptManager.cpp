/*
 * Loads the scripts when tutorials are enabled, and starts, updates and ends them. Trigger
 * collects the scripts that match: one becomes _activeScript, others wait in _activeScriptQueue,
 * and timers run beside them. Triggers that arrive while a script is active wait in _triggerQueue.
 * When a script completes, its end fires a trigger of its own, so scripts can form chains. The
 * lists hold plain pointers into _allScripts, so they must be empty before the scripts are loaded
 * again.
 */
#include "client/meta/tutorial/scripts/TutorialScriptManager.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/tutorial/combat/TutorialCombatEventListener.h"
#include "client/meta/tutorial/progress/TutorialStaticDataProvider.h"
#include "client/meta/tutorial/scripts/TutorialProtobufScriptParser.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/popups/IUIPopupService.h"

namespace Tallow {
namespace {

bool Holds(const std::vector<TutorialScript*>& scripts, const TutorialScript& script) {
    return std::ranges::find(scripts, &script) != scripts.end();
}

}  // namespace

INJECT_FIELDS(TutorialScriptManager, Larkhill::Object, _frames, _namedValueService, _combatEventListener,
              _gameEventManager, _playerDataManager, _uiPopupService, _services)

void TutorialScriptManager::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&TutorialScriptManager::OnStringValuesUpdated>(_namedValueService->StringValuesUpdated, this);
    // Must come before Enable, because from then on Trigger can start scripts, and it checks this
    // list.
    ApplyExclusions(_namedValueService->StringValue(NamedStrings::FtueExclusions));
    Enable(true);
    const std::string last = _playerDataManager->GetLastCompletedTutorial();
    if (!StringExtensions::IsNullOrWhiteSpace(last)) _previousScriptId = last;
    onInitialized();
}

// The throttle can overrule the request. If the result equals the current status, only the
// broadcast happens. Each change to enabled loads the scripts anew.
void TutorialScriptManager::Enable(bool enable) {
    const bool isWanted = enable && _namedValueService->IsEnabled(NamedThrottles::TutorialsEnabled);
    if (isWanted && !_isEnabled) {
        Subscribe<&TutorialScriptManager::Update>(_frames->OnUpdated, this);
        LoadScripts();
        _combatEventListener->RegisterCombatEvents();
    } else if (!isWanted && _isEnabled) {
        Unsubscribe<&TutorialScriptManager::Update>(_frames->OnUpdated, this);
        _combatEventListener->UnregisterCombatEvents();
        KillActiveTutorial();
    }
    _isEnabled = isWanted;
    _gameEventManager->Broadcast(GameEvents::Application::TutorialsEnabled, _isEnabled);
}

void TutorialScriptManager::LoadScripts() {
    _allScripts =
        TutorialProtobufScriptParser::Parse(_services->StaticData->TutorialConfig(), *_services.Get());
    for (const auto& script : _allScripts) {
        Subscribe<&TutorialScriptManager::OnEnterMainSection>(script->OnEnterMainSection, this);
        Subscribe<&TutorialScriptManager::OnExitMainSection>(script->OnExitMainSection, this);
    }
}

// Stops everything without HandleCompletion, so no TutorialCompleted event and no follow-up
// trigger are sent for the stopped scripts.
void TutorialScriptManager::KillActiveTutorial() {
    // Reset the timers. If they were only removed from the list, they would stay active, and could never be
    // triggered again.
    for (TutorialScript* timer : std::exchange(_activeTimerScripts, {}))
        timer->Reset();
    _activeScriptQueue.clear();
    _scriptsToActivate.clear();
    _triggerQueue.clear();
    _scriptsActivatedThisChain.clear();
    // Needed here because resetting a script does not raise OnExitMainSection, which otherwise
    // clears this entry.
    _playerDataManager->ClearTutorialReentry();
    if (TutorialScript* script = _activeScript) {
        script->Kill();
        script->Reset();
    }
    _activeScript = nullptr;
    OnActiveStatusChanged();
}

// ---- Exclusions

void TutorialScriptManager::OnStringValuesUpdated(const NamedValueMap<std::string>& values) {
    const auto found = values.find(NamedStrings::FtueExclusions);
    if (found == values.end()) return;
    ApplyExclusions(found->second);
    if (_activeScript && IsExcluded(*_activeScript)) KillActiveTutorial();
}

void TutorialScriptManager::ApplyExclusions(std::string_view value) {
    _excludedTutorialIds = Larkhill::StringUtils::Split(value, ",");
}

bool TutorialScriptManager::IsExcluded(const TutorialScript& script) const {
    return std::ranges::count(_excludedTutorialIds, script.Id()) > 0;
}

// ---- Reentry: the player's data names the tutorial that was in its main section when the program stopped

bool TutorialScriptManager::TryReenter() {
    const std::string id = _playerDataManager->GetTutorialReentry();
    const auto found = std::ranges::find(_allScripts, id, &TutorialScript::Id);
    // If this fails, Trigger goes on and treats the id as a normal trigger. The test against end()
    // must precede those that dereference `found`.
    if (id.empty() || found == _allScripts.end() || IsExcluded(**found) || !(*found)->ShouldReenter())
        return false;
    ActivateScript(**found, true);
    return true;
}

// The saved id lets TryReenter find the script after a restart. Here and in OnExitMainSection,
// NoReentry scripts leave the entry alone. Otherwise a timer that ends would clear the entry of
// the script running beside it.
void TutorialScriptManager::OnEnterMainSection(const TutorialScript& script) {
    if (!script.IsFlagSet(TutorialScriptFlags::NoReentry))
        _playerDataManager->SetTutorialReentry(script.Id());
}

void TutorialScriptManager::OnExitMainSection(const TutorialScript& script) {
    if (!script.IsFlagSet(TutorialScriptFlags::NoReentry)) _playerDataManager->ClearTutorialReentry();
}

// ---- Starting scripts

bool TutorialScriptManager::Trigger(std::string_view triggerId, bool clearQueue) {
    if (!_isEnabled) return false;
    if (triggerId == ReentryTriggerId && TryReenter()) return true;
    if (clearQueue) _scriptsToActivate.clear();
    // The trigger waits until the active script ends. The return value says nothing about it, only
    // whether scripts collected earlier are still listed.
    if (_activeScript) {
        _triggerQueue.emplace_back(triggerId);
        return !_scriptsToActivate.empty();
    }

    // Scripts that already ran in this chain are passed over, so two scripts that trigger each
    // other cannot loop forever.
    for (const auto& script : _allScripts)
        if (!IsExcluded(*script) && !Holds(_scriptsToActivate, *script) &&
            !Holds(_scriptsActivatedThisChain, *script) && script->ShouldTrigger(triggerId))
            _scriptsToActivate.push_back(script.get());
    // Activation may call Trigger again and change the list, so the loop needs a copy. If three
    // scripts match and none is a timer, the first becomes active and the other two are queued.
    const Scripts collected = _scriptsToActivate;
    for (TutorialScript* script : collected)
        ActivateScript(*script, false);
    return !collected.empty();
}

void TutorialScriptManager::ActivateScript(TutorialScript& script, bool reentry) {
    if (!Holds(_scriptsActivatedThisChain, script)) _scriptsActivatedThisChain.push_back(&script);
    if (script.IsTimerTutorial()) return ActivateTimerScript(script);
    if (_activeScript) {
        if (_activeScript != &script && !Holds(_activeScriptQueue, script))
            _activeScriptQueue.push_back(&script);
        return;
    }

    // The order matters here. SetSequenceNumber compares with the last main tutorial, which is
    // overwritten below, and the attempt is counted before Announce reads it. _activeScript is set
    // before Activate, so that triggers raised by the actions are queued and do not start another
    // script.
    SetSequenceNumber(script);
    _playerDataManager->IncrementTutorialAttemptNumber(script.Id());
    _activeScript = &script;
    script.Activate(reentry);
    Announce(GameEvents::Application::TutorialStarted, script);
    if (script.IsFlagSet(TutorialScriptFlags::Main))
        _playerDataManager->SetLastActiveMainTutorial(script.Id());
}

// Several timers can run at once. Activating one that is already running does not restart it.
void TutorialScriptManager::ActivateTimerScript(TutorialScript& script) {
    if (Holds(_activeTimerScripts, script)) return;
    SetSequenceNumber(script);
    _activeTimerScripts.push_back(&script);
    script.Activate(false);
    Announce(GameEvents::Application::TutorialStarted, script);
}

// Starting the last main tutorial again keeps the number. After a main script with step 5, scripts
// without the Main flag still report 5.
void TutorialScriptManager::SetSequenceNumber(const TutorialScript& script) {
    if (script.IsFlagSet(TutorialScriptFlags::Main) && !script.IsComplete() &&
        script.Id() != _playerDataManager->GetLastActiveMainTutorial())
        _playerDataManager->SetTutorialSequenceNumber(script.TelemetryStep());
}

// ---- Running scripts

void TutorialScriptManager::HandleTutorialEvent(std::string_view eventId) {
    for (TutorialScript* timer : Scripts(_activeTimerScripts))
        timer->HandleTutorialEvent(eventId);
    if (_activeScript) _activeScript->HandleTutorialEvent(eventId);
}

void TutorialScriptManager::Update() {
    UpdateActiveScript();
    UpdateTimerScripts();
}

void TutorialScriptManager::UpdateActiveScript() {
    if (!_activeScript) return;
    _activeScript->Update();
    // Loops so that several scripts can complete in one frame. _activeScript is tested again
    // because an update may lead to KillActiveTutorial.
    while (_activeScript && _activeScript->IsComplete()) {
        DeactivateActiveScript();
        ActivateNextInLine();
        if (_activeScript) {
            _activeScript->Update();
        } else {
            // The chain ends only when no waiting script and no queued trigger has made a script
            // active. Its scripts can then be triggered again.
            _scriptsActivatedThisChain.clear();
            OnAllActiveTutorialsComplete();
        }
    }
    if (!_activeScript) OnActiveStatusChanged();
}

void TutorialScriptManager::DeactivateActiveScript() {
    TutorialScript& script = *_activeScript;
    // Call HandleCompletion while the script is still active, so that the trigger for the script's end is
    // queued.
    HandleCompletion(script, false);
    // Set after HandleCompletion, so that the TutorialCompleted event still names the script that
    // ended before this one.
    _previousScriptId = script.Id();
    _playerDataManager->SetLastCompletedTutorial(script.Id());
    script.Reset();
    _activeScript = nullptr;
}

// Waiting scripts go before queued triggers. If B waits when A ends, B starts, and
// "TutorialFinished_A" stays queued until B has ended too. Triggers are then tried in turn until
// one makes a script active. One that starts only timers does not stop the loop.
void TutorialScriptManager::ActivateNextInLine() {
    if (!_activeScriptQueue.empty()) {
        TutorialScript& next = *_activeScriptQueue.front();
        _activeScriptQueue.erase(_activeScriptQueue.begin());
        return ActivateScript(next, false);
    }
    while (!_activeScript && !_triggerQueue.empty()) {
        const std::string triggerId = std::move(_triggerQueue.front());
        _triggerQueue.pop_front();
        Trigger(triggerId, false);
    }
}

void TutorialScriptManager::UpdateTimerScripts() {
    if (_activeTimerScripts.empty()) return;
    const bool isPopupShown = _uiPopupService->IsAnyPopupActive();
    Scripts completed;
    // This loop needs no copy of the list: timers only wait, so they cannot change it.
    for (TutorialScript* timer : _activeTimerScripts) {
        // While a popup is shown, restartable timers are reset in each frame instead of being
        // updated. Regular timers go on.
        if (isPopupShown && timer->HasRestartableTimer())
            timer->RestartTimer();
        else
            timer->Update();
        // Also check the restartable timers that were not updated, because they may have been aborted.
        if (timer->IsComplete()) completed.push_back(timer);
    }
    // Must come before HandleCompletion, because ActivateTimerScript ignores a timer that is still
    // on the list, and before Reset, after which IsComplete is false.
    std::erase_if(_activeTimerScripts, [](const TutorialScript* timer) { return timer->IsComplete(); });
    // HandleCompletion may start these timers again. So reset all of them first: resetting a timer after its
    // new start would stop it for good.
    std::vector<std::pair<const TutorialScript*, bool>> ends;
    for (TutorialScript* timer : completed) {
        ends.emplace_back(timer, !timer->IsAborted());
        timer->Reset();
    }
    for (const auto& [timer, hasRunOut] : ends)
        HandleCompletion(*timer, hasRunOut);
}

// A timer "Intro" that ran out fires "Timer_Intro". If it was aborted, or is no timer, it fires
// "TutorialFinished_Intro".
void TutorialScriptManager::HandleCompletion(const TutorialScript& script, bool isTimerThatRanOut) {
    Announce(GameEvents::Application::TutorialCompleted, script);
    Trigger((isTimerThatRanOut ? "Timer_" : "TutorialFinished_") + script.Id(), true);
}

// The braces fill TutorialEventArgs by position, so the values must follow the order of its
// fields. The first three are all strings, so the compiler would not notice a swap.
void TutorialScriptManager::Announce(const GameEvent<TutorialEventArgs>& event,
                                     const TutorialScript& script) {
    _gameEventManager->Broadcast(
        event,
        {script.Id(), _previousScriptId, std::to_string(_playerDataManager->GetTutorialSequenceNumber()),
         script.Flags(), _playerDataManager->GetTutorialAttemptNumber(script.Id())});
}

}  // namespace Tallow
