#include "engine/platform/FileWithCopy.h"

#include <cstdlib>
#include <optional>

#include "engine/core/Frame.h"
#include "engine/core/Scene_testing.h"
#include "engine/platform/SafeFile.h"

namespace Engine {
namespace {

namespace fs = std::filesystem;

struct FileWithCopyTest : SceneTest {};

TEST_F(FileWithCopyTest, LoadsTheCopyIfTheFileIsMissingDamagedOrCutOff) {
    constexpr auto kNone = std::nullopt;
    const struct {
        std::optional<std::string> file, copy;  // a text with a "#" is damaged
        std::optional<std::string> loaded;
        size_t setAside = 0;
    } cases[] = {
        {"new", "old", "new"},   {"new", "#", "new"},   {"new", kNone, "new"},  {"longer", "long", "longer"},
        {"#", "old", "old", 1},  {kNone, "old", "old"}, {"", "old", "old"},     {"ol", "old", "old"},
        {"ol", "old#", "ol", 1}, {"#", "##", kNone, 2}, {"#", kNone, kNone, 1}, {kNone, kNone, kNone},
    };
    for (const auto& [file, copy, loaded, setAside] : cases) {
        SCOPED_TRACE(file.value_or("no file") + ", " + copy.value_or("no copy"));
        std::string folder = fs::temp_directory_path() / "grove-XXXXXX";
        ASSERT_TRUE(mkdtemp(folder.data()));
        const std::string path = folder + "/file", copyPath = folder + "/copy";
        if (file) SafeFile::Replace(path, *file, folder + "/unfinished");
        if (copy) SafeFile::Replace(copyPath, *copy, folder + "/unfinished");

        std::optional<std::string> found;
        const auto parse = [&](const std::string& bytes) {
            const bool isWhole = bytes.find('#') == std::string::npos;
            if (isWhole) found = bytes;
            return isWhole;
        };
        const FileState state = FileWithCopy::Load(path, copyPath, parse);
        EXPECT_EQ(found, loaded);
        EXPECT_EQ(state, loaded ? FileState::Loaded : setAside ? FileState::Damaged : FileState::Missing);
        EXPECT_EQ(fs::exists(path + ".damaged") + fs::exists(copyPath + ".damaged"), setAside);
        Step(0);
        EXPECT_EQ(std::exchange(errors, {}).size(), setAside);
        EXPECT_EQ(SafeFile::Read(path), loaded);
        fs::remove_all(folder);
    }
}

}  // namespace
}  // namespace Engine
