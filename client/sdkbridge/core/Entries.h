#pragma once

#include <atomic>

#include "sdk/kestrel_api.h"

namespace Tallow {

// One function of the SDK's C interface. Looks the function up by its name at the first call, and throws if
// the SDK lacks it.
class NativeEntryBase {
  public:
    constexpr NativeEntryBase(const char* library, const char* name) : _library(library), _name(name) {}

    void* Resolve() const;
    void Replace(void* function) { _function = function; }  // for tests; null restores the SDK's own

  private:
    const char* _library;
    const char* _name;
    mutable std::atomic<void*> _function = nullptr;
};

template <class Signature>
class NativeEntry;

template <class Result, class... Parameters>
class NativeEntry<Result(Parameters...)> : public NativeEntryBase {
  public:
    using Function = Result (*)(Parameters...);
    using NativeEntryBase::NativeEntryBase;

    Result operator()(Parameters... arguments) const {
        return reinterpret_cast<Function>(Resolve())(arguments...);
    }
};

// Contains a callable object for each entry of sdk/kestrel_api.h, as in sdk.Log_setThreshold(level). Can be
// used on any thread.
struct NativeEntries {
#define KESTREL_ENTRY(library, result, name, arguments) \
    NativeEntry<result arguments> name{library##_LIB_NAME, "KestrelBridge_" #name};
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY
};

extern NativeEntries sdk;

}  // namespace Tallow
