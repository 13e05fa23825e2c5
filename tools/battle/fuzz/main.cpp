// libFuzzer's entry points; tools/fuzz tells how to run them.

#include <google/protobuf/stubs/logging.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iostream>

#include "tools/battle/fuzz/FuzzTargets.h"
#include "tools/battle/fuzz/MessageMutator.h"

namespace {

const FuzzTarget* chosen = nullptr;

// Finds one of our own arguments. They begin with two dashes, because libFuzzer ignores such arguments.
std::string FindArgument(std::span<char*> arguments, std::string_view prefix) {
    for (const std::string_view argument : arguments)
        if (argument.starts_with(prefix)) return std::string(argument.substr(prefix.size()));
    return "";
}

}  // namespace

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

extern "C" int LLVMFuzzerInitialize(int* argc, char*** argv) {
    const std::span arguments(*argv, static_cast<size_t>(*argc));
    const std::string name = FindArgument(arguments, "--target=");
    for (const FuzzTarget& target : GetFuzzTargets())
        if (target.Name == name) chosen = &target;
    if (chosen == nullptr) {
        std::cerr << "There is no fuzz target \"" << name << "\"; tools/fuzz --help lists them\n";
        std::exit(2);
    }
    google::protobuf::SetLogHandler(nullptr);
    if (const std::string folder = FindArgument(arguments, "--seeds="); !folder.empty())
        for (int number = 0; const std::string& seed : chosen->CreateSeeds())
            std::ofstream(folder + "/seed" + std::to_string(number++), std::ios::binary) << seed;
    return 0;
}

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned int seed) {
    if (chosen->Form == nullptr || seed % 4 == 0) return LLVMFuzzerMutate(data, size, maxSize);
    const std::string changed = MutateMessage(*chosen->Form, {reinterpret_cast<char*>(data), size}, seed);
    if (changed.size() > maxSize) return size;
    std::ranges::copy(changed, data);
    return changed.size();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    chosen->Run({reinterpret_cast<const char*>(data), size});
    return 0;
}
