#include "tools/battle/fuzz/FuzzTargets.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "tools/battle/fuzz/MessageMutator.h"

namespace {

TEST(FuzzTargets, AcceptTheirSeedsWholeHalvedAndMutated) {
    for (const FuzzTarget& target : GetFuzzTargets()) {
        uint32_t number = 0;
        for (const std::string& seed : target.CreateSeeds()) {
            SCOPED_TRACE(std::string(target.Name) + " " + std::to_string(++number));
            EXPECT_NO_THROW(target.Run(seed));
            EXPECT_NO_THROW(target.Run(seed.substr(0, seed.size() / 2)));
            if (target.Form == nullptr) continue;
            EXPECT_NO_THROW(target.Run(MutateMessage(*target.Form, seed, number)));
        }
    }
}

TEST(FuzzTargets, AcceptTheKeptCorpus) {
    const std::filesystem::path corpus = "tools/battle/fuzz/corpus";
    for (const FuzzTarget& target : GetFuzzTargets()) {
        for (const auto& file : std::filesystem::directory_iterator(corpus / target.Name)) {
            std::ifstream stream(file.path(), std::ios::binary);
            const std::string bytes(std::istreambuf_iterator<char>(stream), {});
            EXPECT_NO_THROW(target.Run(bytes)) << file.path();
        }
    }
}

}  // namespace
