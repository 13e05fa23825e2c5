#pragma once

#include <vector>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/tutorial/progress/ITutorialController.h"

namespace Tallow {

class DeviceTagsCache;
class ITutorialScriptManager;
class TutorialApi;

class TutorialController final : public Larkhill::Object,
                                 public ITutorialController,
                                 public IInitializable,
                                 public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override;

    void TriggerFtue(std::string_view triggerId, bool clearQueue,
                     ITutorialCallbacks* tutorialCallbacks) override;
    void ClearAllTriggerListeners() override { _onAllActiveTutorialsComplete.clear(); }

    void CompleteTutorial(const std::string& alias, Larkhill::Callback<> completeCallback) override;
    void SetFlag(const std::string& flagAlias, bool flagValue, Larkhill::Action<> completeCallback) override;

    void SetCacheAllRequestsEnabled(bool enabled) override { _cacheRequestsEnabled = enabled; }
    void SendCachedRequests(Larkhill::Callback<> completeCallback) override;

  private:
    void OnAllActiveTutorialsComplete();

    ITutorialScriptManager* _tutorialScriptManager = nullptr;
    Larkhill::Provider<TutorialApi> _tutorialApi;
    DeviceTagsCache* _deviceTagsCache = nullptr;
    std::vector<Larkhill::Callback<>> _onAllActiveTutorialsComplete;
    bool _cacheRequestsEnabled = false;
};

}  // namespace Tallow
