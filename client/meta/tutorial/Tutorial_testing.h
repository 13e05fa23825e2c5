#pragma once

#include <gmock/gmock.h>

#include <map>

#include "client/meta/tutorial/progress/ITutorialController.h"
#include "client/meta/tutorial/scripts/TutorialEventArgs.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/root/UI_testing.h"

namespace Tallow {

// Keeps the tutorial's values in memory, even over a soft reboot. The base class doesn't keep them at all.
struct RememberingPlayerData final : PlayerDataManager {
    std::string GetTutorialReentry() const override { return reentry; }
    void SetTutorialReentry(const std::string& id) override { reentry = id; }
    void ClearTutorialReentry() override { reentry.clear(); }
    std::string GetLastActiveMainTutorial() const override { return lastMain; }
    void SetLastActiveMainTutorial(const std::string& id) override { lastMain = id; }
    std::string GetLastCompletedTutorial() const override { return lastCompleted; }
    void SetLastCompletedTutorial(const std::string& id) override { lastCompleted = id; }
    int32_t GetTutorialStatValue(const std::string& key) const override { return stats[key]; }
    void SetTutorialStat(const std::string& key, int32_t value) override { stats[key] = value; }
    int32_t GetTutorialSequenceNumber() const override { return sequenceNumber; }
    void SetTutorialSequenceNumber(int32_t number) override { sequenceNumber = number; }
    uint32_t GetTutorialAttemptNumber(const std::string& id) const override { return attempts[id]; }
    void IncrementTutorialAttemptNumber(const std::string& id) override { ++attempts[id]; }

    std::string reentry, lastMain, lastCompleted;
    int32_t sequenceNumber = 0;
    mutable std::map<std::string, int32_t> stats;
    mutable std::map<std::string, uint32_t> attempts;
};

// The base of the tutorial's tests. It runs the real tutorial with the real UI, without a boot or a battle.
class TutorialTest : public UITest, public Larkhill::Object {
  protected:
    ~TutorialTest() override { Stop(); }  // before the bound members are destroyed

    // Starts the game with these tutorials. They are written in JSON whose keys need no quotes, and get ids
    // in their order. The only flag is "Flag", with the id 7. A second call is a soft reboot.
    void Teach(const std::string& tutorials, const Larkhill::TestModule::Configuration& configure = {});
    // Starts the game with one tutorial "A", which has these actions and further fields, and triggers it.
    void Run(const std::string& actions, const std::string& fields = "");

    // Adds a button of 200 by 100 units to the main layer, at this distance from the middle of the screen.
    // Its name is also its target id.
    Engine::SceneObject& AddButton(const std::string& id, Engine::Vector2 position = {});
    static void AddToScene(const std::string& json);

    static ITutorialScriptManager& Scripts() { return Get<ITutorialScriptManager>(); }
    static TutorialServices& Services() { return Get<TutorialServices>(); }
    static bool Sees(std::string_view name) { return !Engine::Hand::FindAll(name).empty(); }
    // Returns an action that makes HasMark(id) true.
    static std::string Mark(const std::string& id) {
        return "{AddToDenyList: {TutorialTargetId: '" + id + "'}}";
    }
    static bool HasMark(const std::string& id) { return Services().Lists->IsTutorialIdOnDenyList(id); }

    // Returns what has happened since the last call: "+A" if tutorial A has started, "-A" if it was
    // completed, "end" if a chain of tutorials has ended, "status" for OnActiveStatusChanged, and "(B)" if
    // button B was used.
    std::string TakeStory() { return std::exchange(_story, {}); }
    void Tell(const std::string& what) { _story += (_story.empty() ? "" : " ") + what; }
    std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

    RememberingPlayerData playerData;
    // If set, the game uses this in place of the real manager.
    ITutorialScriptManager* otherScripts = nullptr;
    TutorialEventArgs lastStart;

  private:
    void OnStarted(const TutorialEventArgs& args);
    void OnCompleted(const TutorialEventArgs& args) { Tell("-" + args.TutorialId); }
    void OnChainEnded() { Tell("end"); }
    void OnStatusChanged() { Tell("status"); }
    void OnButtonActed() { Tell("(" + _attempted + ")"); }
    void OnTargetInteract(std::string_view id) { _attempted = id; }

    std::string _story, _attempted;
};

}  // namespace Tallow
