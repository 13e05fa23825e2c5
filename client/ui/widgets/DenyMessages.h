#pragma once

#include "client/foundation/time/TimeConversion.h"
#include "client/ui/core/UIDataProvider.h"

namespace Tallow {

class DateTimeModel;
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
    DateTime Until = TimeConversion::UnixEpoch;  // if set, a countdown to this time follows the text
};

// Provides the message for a refused press: its text as "DenyMessageText", and the time when the control will
// be unlocked as "DenyMessageUntil". "DenyMessageTrigger" changes with each message.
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
    ModelRef<DateTimeModel> _until;
};

}  // namespace Tallow
