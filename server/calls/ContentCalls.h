#pragma once

#include "server/Call.h"

// Serves the content that all players share. What a request asks for is looked up in a list and never used as
// a path, so no other file can be read.
namespace GameServer::ContentCalls {

Response GetOverrides(Call& call);
Response GetVolatileOverrides(Call& call);
Response GetPart(Call& call);
Response GetHelp(Call& call);     // sends content/server/help.html to the browser
Response GetPicture(Call& call);  // sends a file of content/server/pictures, for live-ops messages
Response GetAssetFile(Call& call);

}  // namespace GameServer::ContentCalls
