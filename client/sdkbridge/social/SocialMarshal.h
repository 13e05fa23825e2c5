#pragma once

#include <utility>

#include "client/foundation/events/Action.h"
#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/Unicode.h"
#include "client/sdkbridge/core/Receive.h"

// What the sources of this folder share.
namespace Tallow {

// What other players have written need not be UTF-8; what is shown of it also goes through PlayersText.
inline std::string ReadPlayersText(char* text, MarshalUtility::MarshalType type = {}) {
    return Vantor::Text::Unicode::Repair(MarshalUtility::ReadText(text, type));
}
inline std::string CopyPlayersText(const char* lent) {
    return Vantor::Text::Unicode::Repair(lent ? lent : "");
}

// A second time it does nothing.
template <class Listener, class Entry>
void RemoveSocialListener(Listener& added, const Entry& remove) {
    if (added.listener) remove(std::exchange(added.listener, nullptr));
}

}  // namespace Tallow
