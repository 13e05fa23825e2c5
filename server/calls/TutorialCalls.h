#pragma once

#include "server/Call.h"

// Changes the player's tutorial flags and completed tutorials. Refuses an alias that is not in the game data.
namespace GameServer::TutorialCalls {

Response UpdateFlag(Call& call);
Response CompleteTutorial(Call& call);
Response SetCompletion(Call& call);  // called by a cheat

}  // namespace GameServer::TutorialCalls
