#include "app/CommandLine.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

TEST(CommandLine, TakesAFolderOrALinkAndRefusesInvalidArguments) {
    EXPECT_EQ(CommandLine::Parse({"--data", "--help"}).dataFolder, "--help");
    EXPECT_EQ(CommandLine::Parse({"grove3://open/"}).launchLink, "grove3://open/");
    for (const auto& wrong :
         std::vector<std::vector<std::string>>{{"--data"}, {"--data", ""}, {"--help", "play"}})
        EXPECT_THROW(CommandLine::Parse(wrong), std::invalid_argument) << wrong.back();
}

}  // namespace
}  // namespace Tallow
