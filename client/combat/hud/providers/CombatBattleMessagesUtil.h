#pragma once

#include <cstdint>
#include <string>

// The ids of a battle's short messages. Each Message has numbered variants, of which the first is by far the
// likeliest.
namespace Tallow::CombatBattleMessagesUtil {

struct Message {
    std::string KeyAtIndex(int32_t index) const { return LocKey + std::to_string(index); }
    // Returns the key of a random variant or, for a new player, of the first variant.
    std::string GetMessageKey(uint32_t battlesWon) const;

    const char* LocKey;
    int32_t TotalOptions;
};

inline constexpr Message Intro{"COMBAT_INTRO_OPTION_", 5};
inline constexpr Message FinalWaveStageOne{"COMBAT_FINAL_WAVE_STAGE_ONE_", 9};
inline constexpr Message FinalWaveStageTwo{"COMBAT_FINAL_WAVE_STAGE_TWO_", 9};
inline constexpr Message MiniBossWaveStageOne{"COMBAT_MINI_BOSS_WAVE_STAGE_ONE_", 9};
inline constexpr Message MiniBossWaveStageTwo{"COMBAT_MINI_BOSS_WAVE_STAGE_TWO_", 9};
inline constexpr Message Lose{"LOSE_SUMMARY_BODY_", 5};

inline constexpr const char* HugeWaveMessageText = "A HUGE WAVE OF ZOMBIES IS APPROACHING!";

int32_t RollOptionNumber(int32_t totalOptions);

}  // namespace Tallow::CombatBattleMessagesUtil
