#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class DeeplinkHandler;
class GameEventManager;
class IFrameEventNotifierSystem;
class RoutineCreator;

// Asks for the link with which the game was opened, when the hub has been reached and whenever the focus
// changes. One that is refused is lost.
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

// A step of the older boot. Without it links cannot scroll.
class DeeplinkInitialization final : public Larkhill::Object, public IInitializable {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
};

}  // namespace Tallow
