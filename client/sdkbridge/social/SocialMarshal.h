#pragma once

#include <utility>

#include "client/foundation/events/Action.h"
#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/Unicode.h"
#include "client/sdkbridge/core/Receive.h"

// Functions that several files of this folder use, for example to read texts of other players.
namespace Tallow {

// These functions repair texts of other players, which may be invalid UTF-8. Before such a text is shown, it
// must also go through PlayersText.
inline std::string ReadPlayersText(char* text, MarshalUtility::MarshalType type = {}) {
    return Vantor::Text::Unicode::Repair(MarshalUtility::ReadText(text, type));
}
inline std::string CopyPlayersText(const char* lent) {
    return Vantor::Text::Unicode::Repair(lent ? lent : "");
}

// Removes the listener, unless it has already been removed.
template <class Listener, class Entry>
void RemoveSocialListener(Listener& added, const Entry& remove) {
    if (added.listener) remove(std::exchange(added.listener, nullptr));
}

}  // namespace Tallow
