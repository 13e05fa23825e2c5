#include "engine/fields/EventList.h"

#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"

namespace Engine {

namespace {

// Creates the call that `entry` describes. Looks for the method in the target object first, and then in the
// object's components. If the target names a component type, looks only in the components of that type.
std::unique_ptr<AuthoredCall> ReadCall(const AuthoredValue& entry, const std::type_info* eventArgument) {
    AuthoredValue target = entry["target"];
    std::string call = entry["call"].Text();
    auto [object, namesType, components] = target.Target(target.Text());
    if (!namesType)
        if (auto found = FieldTable::Of<SceneObject>().MakeCall(call, &object, entry, eventArgument))
            return found;
    for (Component* component : components)
        if (auto found = component->Type().fields().MakeCall(call, component, entry, eventArgument))
            return found;
    entry.Fail(target.Text() + " has no call " + call);
}

}  // namespace

void AuthoredCalls::Read(const AuthoredValue& value, const std::type_info* eventArgument) {
    _calls.clear();
    for (size_t i = 0; i < value.Count(); ++i)
        _calls.push_back(ReadCall(value[i], eventArgument));
}

void AuthoredCalls::CloneFrom(const AuthoredCalls& from, const CloneMap& clones) {
    _calls.clear();
    for (const auto& call : from._calls)
        _calls.push_back(call->Clone(clones));
}

void AuthoredCalls::Run(const void* eventArgument) const {
    // A call may destroy the component to which this list belongs. The Scope keeps that component in memory
    // until all calls are done.
    Lifecycle::Scope scope;
    for (const auto& call : _calls)
        call->Run(eventArgument);
}

}  // namespace Engine
