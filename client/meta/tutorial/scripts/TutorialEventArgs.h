#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

// Flags with which the game data marks a tutorial. Only NoReentry, Support and OneTime change how the client
// runs it.
enum class TutorialScriptFlags : int32_t {
    NoReentry = 1,
    Main = 2,
    Branch = 4,
    Progressive = 8,
    Support = 16,
    Migration = 32,
    OneTime = 64,
    Narrative = 128,
    Deprecated = 256,
};

constexpr TutorialScriptFlags operator|(TutorialScriptFlags a, TutorialScriptFlags b) {
    return static_cast<TutorialScriptFlags>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

constexpr bool HasAny(TutorialScriptFlags flags, TutorialScriptFlags wanted) {
    return (static_cast<int32_t>(flags) & static_cast<int32_t>(wanted)) != 0;
}

// The arguments of the game events "TutorialStarted" and "TutorialCompleted".
class TutorialEventArgs {
  public:
    std::string TutorialId, PreviousTutorialId, SequenceNumber;
    TutorialScriptFlags ScriptFlags{};
    uint32_t AttemptNumber = 0;

    bool IsMainTutorial() const { return HasAny(ScriptFlags, TutorialScriptFlags::Main); }
};

}  // namespace Tallow
