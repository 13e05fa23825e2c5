#pragma once

#include <algorithm>

#include "app/Player.h"
#include "event/schemas/shared/EventConfig.proto.h"
#include "server/ServerContent.h"

namespace Tallow {

inline grovenova::EventConfig EventConfigOf(Player& player) {
    grovenova::EventConfig config;
    config.ParseFromString(
        std::ranges::find(player.Content().Parts(), "EventConfig", &GameServer::ServerContent::Part::name)
            ->bytes);
    return config;
}

// Enables events, and starts the weekly event at once. In the shipped game, the event waits until the
// tutorials are over.
inline void RunWeeklyEventAtOnce(Player& player) {
    player.SetThrottle("Events", true);
    grovenova::EventConfig config = EventConfigOf(player);
    config.MutableEvents()->Mutable(1)->ClearAvailabilityConditions();
    player.Content().SetPart("EventConfig", config.SerializeAsString());
}

}  // namespace Tallow
