#pragma once

#include <string>

// The ids and names of personas, for the other services of the SDK's stand-in. A persona is a player, as the
// SDK's identity service knows them.
namespace Kestrel::Personas {

std::string OwnId();
std::string NameOf(const std::string& personaId);  // empty for a player who has not set a name yet
// Gives an invented player this name until the next Kestrel_Start. For other invented players, NameOf makes
// up a name.
void Introduce(const std::string& personaId, const std::string& name);

}  // namespace Kestrel::Personas
