#pragma once

#include "server/Call.h"

// Serves what all players share. It is looked up in memory: no request names a file.
namespace GameServer::ContentCalls {

Response GetOverrides(Call& call);
Response GetVolatileOverrides(Call& call);
Response GetPart(Call& call);
Response GetPicture(Call& call);  // of those that live operations show
Response GetAssetFile(Call& call);

}  // namespace GameServer::ContentCalls
