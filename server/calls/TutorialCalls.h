#pragma once

#include "server/Call.h"

// The player's flags and completed tutorials. All refuse an alias that the game data lacks.
namespace GameServer::TutorialCalls {

Response UpdateFlag(Call& call);
Response CompleteTutorial(Call& call);
Response SetCompletion(Call& call);  // a cheat

}  // namespace GameServer::TutorialCalls
