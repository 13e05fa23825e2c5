#include "sdk/backend/files/CappedFile.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>

namespace Backend {
namespace {

using testing::ElementsAre;

TEST(CappedFile, LosesItsOldestLinesButNeverTheNewest) {
    const std::string folder = testing::TempDir() + "capped-" + std::to_string(getpid());
    const CappedFile file(folder + "/lines", 16);
    for (const char* line : {"one", "two", "six", "ten"})
        EXPECT_TRUE(file.Append(line));
    EXPECT_THAT(file.Lines(), ElementsAre("one", "two", "six", "ten"));
    file.Append("new");
    EXPECT_THAT(file.Lines(), ElementsAre("ten", "new"));
    file.Append(std::string(40, 'x'));
    EXPECT_THAT(file.Lines(), ElementsAre(std::string(40, 'x')));

    EXPECT_FALSE(CappedFile(folder + "/lines/below", 16).Append("lost"));
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Backend
