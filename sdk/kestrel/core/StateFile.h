#pragma once

#include <functional>
#include <nlohmann/json.hpp>
#include <string>

// What a service keeps over a restart: a file of JSON in the stand-in's folder. With the lock.
namespace Kestrel::StateFile {

// Does nothing if there is no file. One that is no JSON, or over which `read` throws, is set aside and
// logged; so `read` changes the state only when it has read all. One that can't be read throws, and with that
// ends the state's constructor: the next Save would replace it.
void Load(const std::string& name, const std::function<void(const nlohmann::json&)>& read);

// On the disk when it comes back, or not at all; a failure is logged. To be called before the callback that
// tells of the change.
void Save(const std::string& name, const nlohmann::json& state);

}  // namespace Kestrel::StateFile
