#pragma once

#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

class DenyActionArgs;
class GameEventManager;
class ILocalizationManager;
class IntModel;
class IUiAllowDenyListSystem;
class StringModel;

// The message that tells the player why a locked control does nothing.
class DenyMessageLocIdArgs {
  public:
    std::string Message;
};

// Provides the message for a refused press as "DenyMessageText". "DenyMessageTrigger" changes with each
// message.
class DenyActionDataProvider final : public UIDataProvider {
    INJECTABLE();

  public:
    void Initialize() override;

  private:
    void OnDenyAction(const DenyActionArgs& args);
    void OnDenyMessage(const DenyMessageLocIdArgs& args);

    GameEventManager* _gameEventManager = nullptr;
    ILocalizationManager* _localizationManager = nullptr;
    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    ModelRef<IntModel> _trigger;
    ModelRef<StringModel> _text;
};

}  // namespace Tallow
