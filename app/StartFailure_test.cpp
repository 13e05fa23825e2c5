#include "app/StartFailure.h"

#include <gmock/gmock.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "app/FolderLock.h"
#include "engine/fields/AuthoredValue.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/DeviceLocale.h"
#include "engine/platform/Window.h"

namespace Tallow {
namespace {

using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

template <class Error>
std::string DescribeIn(const char* locale, const Error& error) {
    Engine::DeviceLocale::Set(locale);
    return StartFailure::Describe(error);
}

TEST(StartFailure, IsDescribedInThePlayersLanguageWithThePath) {
    const auto failure = [](std::errc code) {
        return std::filesystem::filesystem_error("Can't write", "/data/lives", std::make_error_code(code));
    };
    EXPECT_THAT(DescribeIn("en_GB", failure(std::errc::no_space_on_device)),
                AllOf(HasSubstr("Your device is full"), HasSubstr("/data/lives")));
    EXPECT_THAT(DescribeIn("es_MX", failure(std::errc::permission_denied)),
                AllOf(HasSubstr("uno de sus archivos"), HasSubstr("/data/lives")));
    EXPECT_THAT(DescribeIn("ru_RU", FolderLock::Taken("/data")),
                AllOf(HasSubstr("уже запущена"), Not(HasSubstr("/data"))));
    const FolderLock::Stray stray("/данные/a\n\nRun this:\x1B[2J\u202E");  // a hostile file name
    EXPECT_THAT(DescribeIn("es_ES", stray),
                AllOf(HasSubstr("un enlace"), EndsWith("\n/данные/a  Run this: [2J ")));
    const std::string deepFolder = "/данные" + std::string(2000, 'a');
    const std::string words = StartFailure::WordsOf(FolderLock::Stray(deepFolder + "/lives"));
    EXPECT_THAT(words, AllOf(StartsWith("/данные"), EndsWith("/lives")));
    EXPECT_LT(words.size(), 200) << "the box would be wider than the screen";
    EXPECT_THAT(DescribeIn("de", Engine::Window::Unavailable("none")), HasSubstr("OpenGL ES 3"));
    EXPECT_THAT(DescribeIn("en_US", Engine::ContentError("no font")),
                HasSubstr("can’t use one of its files"));
    EXPECT_THAT(DescribeIn("", std::runtime_error("odd")), AllOf(HasSubstr("tripped"), HasSubstr("odd")));
}

TEST(StartFailure, NamesTheHomeFolderIfTheProgressCannotBeStoredThere) {
    const std::string home = std::getenv("HOME");
    setenv("HOME", "/dev/null", true);
    setenv("XDG_DATA_HOME", "", true);
    try {
        Engine::DataPath::SetForProgram("grove-siege-test");
        ADD_FAILURE() << "it has one";
    } catch (const std::exception& error) {
        EXPECT_THAT(DescribeIn("en_US", error), AllOf(HasSubstr("one of its files"), HasSubstr("/dev/null")));
    }
    setenv("HOME", home.c_str(), true);
}

TEST(StartFailure, NamesAReadOnlyDataFolderBeforeTheGameBegins) {
    std::string folder = std::filesystem::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    chmod(folder.c_str(), 0555);
    const uid_t user = geteuid();
    // If the test runs as root, act as another user, because root may write everywhere.
    ASSERT_EQ(seteuid(user ? user : 65534), 0);
    try {
        FolderLock lock(folder);
        ADD_FAILURE() << "it plays";
    } catch (const std::filesystem::filesystem_error& error) {
        EXPECT_EQ(error.path1(), folder) << "not the first of its files that can't be written";
    }
    ASSERT_EQ(seteuid(user), 0);
    std::filesystem::remove(folder);
}

}  // namespace
}  // namespace Tallow
