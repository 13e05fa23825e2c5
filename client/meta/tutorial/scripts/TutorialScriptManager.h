#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "client/foundation/events/GameEvent.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/tutorial/scripts/TutorialScript.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/ui/interaction/ITutorialScriptManager.h"

namespace Tallow {

class GameEventManager;
class IFrameEventNotifierSystem;
class IPlayerDataManager;
class IUIPopupService;
class TutorialCombatEventListener;

// Owns all scripts, and decides which of them run. Screens call it from the first frame on, long before
// Initialize. So it has Providers, which look up the services only when they are needed.
class TutorialScriptManager final : public Larkhill::Object,
                                    public ITutorialScriptManager,
                                    public IInitializable {
    INJECTABLE();

  public:
    static constexpr std::string_view ReentryTriggerId = "TownMapEntry";
    static constexpr std::string_view NavigationStartEventName = "NavigationAction";

    void Initialize(Larkhill::Callback<> onInitialized) override;

    bool Trigger(std::string_view triggerId, bool clearQueue) override;
    void NotifyNavigationStartToCancelTimers() override { HandleTutorialEvent(NavigationStartEventName); }
    void HandleTutorialEvent(std::string_view eventId) override;

    void Enable(bool enable) override;
    bool TutorialsEnabled() const override { return _isEnabled; }
    void KillActiveTutorial() override;
    // Returns true if the tutorial keeps the back key from the screen. Every active script does that, except
    // timers and Support scripts.
    bool HandleBackButton() override {
        return _activeScript && !_activeScript->IsFlagSet(TutorialScriptFlags::Support);
    }
    bool HasActiveTutorial() const override { return _activeScript; }
    bool IsActive() const override { return _activeScript || !_activeTimerScripts.empty(); }

  private:
    // Before you loop over one of these lists, copy it, because actions may call back and change the list.
    using Scripts = std::vector<TutorialScript*>;

    void LoadScripts();
    void OnStringValuesUpdated(const NamedValueMap<std::string>& values);
    void ApplyExclusions(std::string_view value);
    bool IsExcluded(const TutorialScript& script) const;

    bool TryReenter();
    void OnEnterMainSection(const TutorialScript& script);
    void OnExitMainSection(const TutorialScript& script);

    void ActivateScript(TutorialScript& script, bool reentry);
    void ActivateTimerScript(TutorialScript& script);
    void SetSequenceNumber(const TutorialScript& script);

    void Update();
    void UpdateActiveScript();
    void DeactivateActiveScript();
    void ActivateNextInLine();
    void UpdateTimerScripts();
    void HandleCompletion(const TutorialScript& script, bool isTimerThatRanOut);
    void Announce(const GameEvent<TutorialEventArgs>& event, const TutorialScript& script);

    Larkhill::Provider<IFrameEventNotifierSystem> _frames;
    Larkhill::Provider<INamedValueService> _namedValueService;
    Larkhill::Provider<TutorialCombatEventListener> _combatEventListener;
    Larkhill::Provider<GameEventManager> _gameEventManager;
    Larkhill::Provider<IPlayerDataManager> _playerDataManager;
    Larkhill::Provider<IUIPopupService> _uiPopupService;
    Larkhill::Provider<TutorialServices> _services;

    bool _isEnabled = false;
    std::vector<std::unique_ptr<TutorialScript>> _allScripts;
    std::vector<std::string> _excludedTutorialIds;
    TutorialScript* _activeScript = nullptr;
    Scripts _activeScriptQueue;          // waiting for _activeScript to end
    Scripts _activeTimerScripts;         // scripts whose timer is running, in the order of their activation
    Scripts _scriptsToActivate;          // found by Trigger; its parameter `clearQueue` empties the list
    Scripts _scriptsActivatedThisChain;  // scripts that can't start again until the chain of scripts ends
    std::deque<std::string> _triggerQueue;
    std::string _previousScriptId = "none";
};

}  // namespace Tallow
