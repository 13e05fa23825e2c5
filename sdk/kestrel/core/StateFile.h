#pragma once

#include <filesystem>
#include <functional>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <utility>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StandIn.h"

// What a service keeps over a restart: a file of JSON in the stand-in's folder. With the lock.
namespace Kestrel {

namespace StateFile {

// Does nothing if there is no file. One that is no JSON, or over which `read` throws, is set aside and
// logged; so `read` changes the state only when it has read all. One that can't be read throws, and with that
// ends the state's constructor: the next Save would replace it.
void Load(const std::string& name, const std::function<void(const nlohmann::json&)>& read);

// On the disk when it comes back; throws if the disk refuses it. A state calls it in its own Save, for the two
// below.
void Save(const std::string& name, const nlohmann::json& state);

}  // namespace StateFile

// For what holds until the end of the program in any case: a failure is logged, and its code comes back.
template <class State>
std::optional<int32_t> TryToSave(const State& state) {
    try {
        state.Save();
        return {};
    } catch (const std::filesystem::filesystem_error& exception) {
        Log(kLogError, "StateFile", exception.what());
        return CodeOf(exception);
    }
}

// For what somebody waits to hear of: does the deed to a state and saves that, or does nothing and throws. To
// be called before the callback that tells of the change.
template <class State, class Deed>
void Change(State& state, const Deed& deed) {
    State before = state;
    try {
        DoOrForget([&] {
            deed();
            state.Save();
        });
    } catch (...) {
        state = std::move(before);
        throw;
    }
}

}  // namespace Kestrel
