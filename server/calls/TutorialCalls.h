#pragma once

#include "server/Call.h"

// The player's flags and completed tutorials. Both refuse an alias that the game data lacks.
namespace GameServer::TutorialCalls {

Response UpdateFlag(Call& call);
Response CompleteTutorial(Call& call);

}  // namespace GameServer::TutorialCalls
