#pragma once

#include <string>

// What the stand-in's other services ask of its identity service.
namespace Kestrel::Personas {

std::string OwnId();
std::string NameOf(const std::string& personaId);  // the player's is empty until they have set one
// Gives an invented player their name, until the next start. Without one they get a made-up name.
void Introduce(const std::string& personaId, const std::string& name);

}  // namespace Kestrel::Personas
