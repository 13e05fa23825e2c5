#include <dlfcn.h>

#include <string_view>
#include <tuple>

#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

KestrelNativeError* NewNotImplementedError() {
    return NewError(kNotImplemented, "The stand-in has no such service");
}

void AnswerEachCallback() {}

// Frees the arguments that the SDK now owns, and answers each callback. The argument after a callback is that
// callback's data.
template <class First, class... Rest>
void AnswerEachCallback(First first, Rest... rest) {
    if constexpr (std::is_function_v<std::remove_pointer_t<First>>) {
        Later([first, data = std::get<0>(std::tuple(rest...))] {
            CallBackEmpty(first, NewNotImplementedError(), data);
            DisposeAfterLastReply(data);
        });
    } else if constexpr (requires { Take(first); }) {
        Take(first);
    }
    AnswerEachCallback(rest...);
}

// Answers the calls of an entry that no service defines. An entry is a function of the SDK's C interface.
template <class Signature>
struct Unimplemented;

template <class Result, class... Parameters>
struct Unimplemented<Result(Parameters...)> {
    static Result Call(Parameters... arguments) {
        AnswerEachCallback(arguments...);
        if constexpr (std::is_same_v<Result, KestrelNativeError*>)
            return NewNotImplementedError();
        else
            return Result();
    }
};

struct EntryRow {
    std::string_view library, name;
    void* unimplemented;
};

// Returns the function that answers for an entry which no service defines. Returns null for the two entries
// that take only a KestrelDataCallback, because StandIn.cpp defines both.
template <class Signature>
void* UnimplementedOf() {
    if constexpr (std::is_same_v<Signature, void(KestrelDataCallback)>)
        return nullptr;
    else
        return reinterpret_cast<void*>(&Unimplemented<Signature>::Call);
}

}  // namespace

extern "C" KESTREL_EXPORT void* Kestrel_FindEntry(const char* library, const char* name) {
    static const EntryRow rows[] = {
#define KESTREL_ENTRY(library, result, name, arguments) \
    {library##_LIB_NAME, "KestrelBridge_" #name, UnimplementedOf<result arguments>()},
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY
    };
    for (const EntryRow& row : rows) {
        if (row.name != name || row.library != library) continue;
        void* defined = dlsym(RTLD_DEFAULT, name);
        return defined ? defined : row.unimplemented;
    }
    return nullptr;
}

}  // namespace Kestrel
