#pragma once

#include <string>

// What the identity service offers to the stand-in's other services.
namespace Kestrel::Personas {

std::string OwnId();
std::string NameOf(const std::string& personaId);  // empty for a player who has not set a name yet
// Names an invented player until the next Kestrel_Start. Without this, NameOf makes up a name.
void Introduce(const std::string& personaId, const std::string& name);

}  // namespace Kestrel::Personas
