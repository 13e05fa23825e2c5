#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class DeeplinkHandler;
class GameEventManager;
class IFrameEventNotifierSystem;
class RoutineCreator;

// Follows the deeplink with which the game was opened. Looks for such a deeplink when the player enters the
// hub, and whenever the game gains or loses the focus. A deeplink that the handler refuses is not tried
// again.
class DeeplinkNativeWrapper : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void HandleURIMessageFromNative(const std::string& uriFromNative);

  protected:
    virtual void ConsumeLaunchURIFromNative(bool hasFocus);

  private:
    void OnHubEntry();

    DeeplinkHandler* _deeplinkHandler = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;
    GameEventManager* _gameEvents = nullptr;
    RoutineCreator* _routines = nullptr;
};

// The step of the full boot (`--full`) that starts the services for deeplinks and notifications. Until it has
// run, deeplinks cannot scroll to an element.
class DeeplinkInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

}  // namespace Tallow
