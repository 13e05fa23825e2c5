#include "client/foundation/util/StackTrace.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <execinfo.h>

#include <cstdlib>

namespace Larkhill {

namespace {

void IgnoreError(void*, const char*, int) {}

std::string Demangle(const char* function) {
    char* demangled = abi::__cxa_demangle(function, nullptr, nullptr, nullptr);
    std::string name(demangled ? demangled : function);
    std::free(demangled);
    return name;
}

// Called for each function at an address, beginning with the functions that were inlined there.
int AppendFunction(void* text, uintptr_t, const char* file, int line, const char* function) {
    if (!function) return 0;
    const std::string place = file ? " (at " + std::string(file) + ":" + std::to_string(line) + ")" : "";
    static_cast<std::string*>(text)->append(Demangle(function) + place + "\n");
    return 0;
}

void AppendSymbol(void* text, uintptr_t, const char* symbol, uintptr_t, uintptr_t) {
    static_cast<std::string*>(text)->append(symbol ? Demangle(symbol) : "?").append("\n");
}

}  // namespace

StackTrace StackTrace::Current() {
    StackTrace trace;
    trace._count = backtrace(trace._addresses.data(), static_cast<int>(trace._addresses.size()));
    return trace;
}

std::string StackTrace::ToString() const {
    static backtrace_state* state = backtrace_create_state(nullptr, true, IgnoreError, nullptr);

    std::string text;
    for (int i = 1; i < _count; ++i) {  // starts at 1 to leave out Current itself
        // A return address may belong to the next line of the code. One byte before it is the call itself.
        const uintptr_t call = reinterpret_cast<uintptr_t>(_addresses[i]) - 1;
        const size_t length = text.size();
        backtrace_pcinfo(state, call, AppendFunction, IgnoreError, &text);
        if (text.size() == length) backtrace_syminfo(state, call, AppendSymbol, IgnoreError, &text);
    }
    return text;
}

}  // namespace Larkhill
