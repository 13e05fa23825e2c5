#include "client/debug/game/errors/DebugExceptionPopup.h"

#include "engine/controls/ScrollRect.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

AUTHORED(DebugExceptionPopup);

void DebugExceptionPopup::ShowPopup(const std::string& message, const std::string& stackTrace) {
    constexpr size_t kLongestTrace = 12000;
    if (Object().IsSwitchedOn()) return;
    Object().SetActive(true);
    _messageText->SetText(message);
    _stackTraceText->SetText(
        stackTrace.size() > kLongestTrace ? stackTrace.substr(0, kLongestTrace) + "<truncated>" : stackTrace);
    _scrollRect->SetNormalizedPosition({0, 1});
}

}  // namespace Tallow
