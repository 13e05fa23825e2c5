#pragma once

#include <google/protobuf/message.h>

#include <span>
#include <string>
#include <string_view>
#include <vector>

// A target for fuzz tests: one way in which data from outside reaches a battle. The battle may refuse bad
// data before it runs, but every exception that leaves Run is a fault.
struct FuzzTarget {
    std::string_view Name;
    const google::protobuf::Message* Form;  // what the bytes are parsed as; null if they are no message
    std::vector<std::string> (&CreateSeeds)();
    void (&Run)(std::string_view bytes);
};

std::span<const FuzzTarget> GetFuzzTargets();
