#pragma once

#include <filesystem>
#include <functional>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <utility>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StandIn.h"

// Saves a service's state across restarts, as a JSON file in the stand-in's folder. Use it only while
// you hold Lock().
namespace Kestrel {

namespace StateFile {

// Passes the file's JSON to `read`, unless there is no file. `read` may throw to reject the file, but only
// before it changes the state. A rejected or damaged file is set aside.
//
// Throws if the file cannot be read. Don't catch this exception in the state's constructor, or else the next
// Save would replace the file.
void Load(const std::string& name, const std::function<void(const nlohmann::json&)>& read);

// Writes a service's state to its file. Returns once the state is on the disk, and throws if the disk
// refuses it. Each state needs a member function Save() that calls this function, because TryToSave and
// Change call state.Save().
void Save(const std::string& name, const nlohmann::json& state);

}  // namespace StateFile

// Saves the state. If that fails, logs the failure and returns its code. The change is then lost at the next
// Kestrel_Start, unless a later save succeeds.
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

// Calls `deed` and saves the state. If either fails, undoes the changes to the state and throws. Use this
// function if a callback tells the client about the change, and call that callback only afterwards.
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
