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

// The id of the text that says why a locked control does nothing.
class DenyMessageLocIdArgs {
  public:
    std::string Message;
    DateTime Until = TimeConversion::UnixEpoch;  // after the text it says how long that is
};

// Turns refused presses into "DenyMessageText" with "DenyMessageUntil", and counts them in "DenyMessageTrigger".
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
