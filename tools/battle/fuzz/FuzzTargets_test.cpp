#include "tools/battle/fuzz/FuzzTargets.h"

#include <gtest/gtest.h>

#include "tools/battle/fuzz/MessageMutator.h"

namespace {

TEST(FuzzTargets, StandTheirSeedsWholeCutAndChanged) {
    for (const FuzzTarget& target : GetFuzzTargets()) {
        uint32_t number = 0;
        for (const std::string& seed : target.CreateSeeds()) {
            SCOPED_TRACE(std::string(target.Name) + " " + std::to_string(number));
            EXPECT_NO_THROW(target.Run(seed));
            EXPECT_NO_THROW(target.Run(seed.substr(0, seed.size() / 2)));
            for (int i = 0; target.Form != nullptr && i < 5; ++i)
                EXPECT_NO_THROW(target.Run(MutateMessage(*target.Form, seed, ++number)));
        }
    }
}

}  // namespace
