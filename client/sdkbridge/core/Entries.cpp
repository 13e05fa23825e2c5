/*
 * Looks up SDK functions on demand and checks the layout of the records passed to them at compile
 * time. A call through `sdk` goes to Resolve, which caches the address in the entry itself, so
 * later calls skip the lookup.
 */
#include "client/sdkbridge/core/Entries.h"

#include <cstddef>

#include "client/foundation/util/StackTrace.h"

namespace Tallow {

// Checks that these records still have the layouts with which the native libraries were built.
static_assert(sizeof(KestrelBridge_Map) == 24 && offsetof(KestrelBridge_Map, keys) == 8 &&
              offsetof(KestrelBridge_Map, values) == 16);
static_assert(sizeof(StatusInfoImpl) == 16 && offsetof(StatusInfoImpl, hasPersonaIdChanged) == 5 &&
              offsetof(StatusInfoImpl, error) == 8);
static_assert(sizeof(UnmanagedKeystonePersonaArray) == 16 &&
              offsetof(UnmanagedKeystonePersonaArray, Personas) == 8);
static_assert(sizeof(PersonaMap) == 24 && offsetof(PersonaMap, keys) == 8 &&
              offsetof(PersonaMap, values) == 16);
static_assert(sizeof(KestrelBridge_NativeKeystonePersonaSearchRequest) == 16 &&
              offsetof(KestrelBridge_NativeKeystonePersonaSearchRequest, pageSize) == 12);
static_assert(sizeof(KestrelBridge_Data) == 16 && offsetof(KestrelBridge_Data, bytes) == 8);
static_assert(sizeof(UnmanagedKeystonePersona) == 112 &&
              offsetof(UnmanagedKeystonePersona, isVisible) == 56 &&
              offsetof(UnmanagedKeystonePersona, status) == 64 &&
              offsetof(UnmanagedKeystonePersona, personaProperties) == 104);

// Initialized at compile time, so initializers of other static objects can already use it.
constinit NativeEntries sdk;

// Threads that race on the first call may each do the lookup and store the result. A failure isn't
// cached, so the next call tries again.
void* NativeEntryBase::Resolve() const {
    if (void* function = _function) return function;
    void* function = Kestrel_FindEntry(_library, _name);
    if (!function) throw Larkhill::Exception(std::string(_library) + " has no entry point " + _name);
    return _function = function;
}

}  // namespace Tallow
