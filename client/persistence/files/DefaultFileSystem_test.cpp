#include "client/persistence/files/IFileSystem.h"
#include "client/persistence/files/Persistence_testing.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

class FileSystem : public PersistenceTest {
  protected:
    IFileSystem& files = *Start().Get<IFileSystem>();
    const std::string root = recordsFolder;
};

TEST_F(FileSystem, SeesTheSameBeforeAndAfterTheQueueIsWritten) {
    PlayerFiles::Write(root + "/gone.txt", "old");
    PlayerFiles::Flush();
    // No frame ends here, so the changes below stay in the queue until Flush is called.
    PlayerFiles::Write(dataFolder.Path() + "/slow", std::string(1 << 24, 'x'));
    PlayerFiles::Delete(root + "/gone.txt");
    PlayerFiles::Write(root + "/a.txt", "new");
    PlayerFiles::Write(root + "/b.bin", "");
    PlayerFiles::Write(root + "/sub/deep/c.txt", "");
    for (int round = 0; round < 2; ++round) {
        EXPECT_THAT(files.EnumerateFiles(root + "/"), ElementsAre(root + "/a.txt", root + "/b.bin"));
        EXPECT_THAT(files.GetFiles(root, "*.txt", SearchOption::AllDirectories),
                    ElementsAre(root + "/a.txt", root + "/sub/deep/c.txt"));
        EXPECT_THAT(files.GetDirectories(root), ElementsAre(root + "/sub"));
        EXPECT_THAT(files.EnumerateFiles(root + "/sub"), testing::IsEmpty());
        EXPECT_TRUE(files.DirectoryExists(root + "/sub"));
        EXPECT_FALSE(files.DirectoryExists(root + "/a.txt"));
        EXPECT_FALSE(files.FileExists(root + "/sub"));
        EXPECT_FALSE(files.FileExists(root + "/gone.txt"));
        EXPECT_EQ(files.LoadFileBinary(root + "//a.txt"), "new");
        EXPECT_EQ(files.GetSize(root + "/a.txt"), 3);
        PlayerFiles::Flush();
    }
}

TEST_F(FileSystem, DeletedFilesAreNotWrittenAgainFromTheQueue) {
    for (int i = 0; i < 20; ++i)
        PlayerFiles::Write(playerFolder + "/" + std::to_string(i), std::string(1 << 16, 'x'));
    PlayerFiles::Write(root + "beside", "stays");
    PlayerFiles::Write(root + "too", "goes");
    files.DeleteFile(root + "too");
    files.DeleteDirectory(root, true);
    PlayerFiles::Flush();
    EXPECT_FALSE(files.DirectoryExists(root));
    EXPECT_FALSE(files.FileExists(root + "too"));
    EXPECT_TRUE(files.FileExists(root + "beside"));
}

TEST_F(FileSystem, WritesAtOnceAndThrowsOnFailure) {
    EXPECT_THROW(files.WriteAllTextToFile(root + "/a", "text"), std::system_error);
    EXPECT_THROW(files.DeleteFile(root + "/a"), std::system_error);
    EXPECT_THROW(files.EnumerateFiles(root), std::system_error);
    EXPECT_THROW(files.WriteAllTextToFile("/dev/full", "text"), std::system_error);
    files.CreateDirectory(root);
    files.DeleteFile(root + "/a");

    files.WriteAllTextToFile(root + "/a", "a much longer text");
    files.WriteAllBytesWithHeaderToFile(root + "/a", "body", "\xEF\xBB\xBF");
    files.CopyFile(root + "/a", root + "/b", false);
    EXPECT_THROW(files.CopyFile(root + "/a", root + "/b", false), std::system_error);
    EXPECT_THROW(files.Move(root + "/a", root + "/b"), std::system_error);
    EXPECT_THROW(files.DeleteDirectory(root, false), std::system_error);
    files.Move(root + "/b", root + "/c");
    EXPECT_EQ(files.LoadFile(root + "/c"), "body");
    EXPECT_THROW(files.LoadFile(root + "/b"), std::system_error);
    files.DeleteFile(root + "/c");
    EXPECT_FALSE(files.FileExists(root + "/c"));
}

TEST_F(FileSystem, AMovedFileDoesNotComeBackAndAnUnfinishedWriteLosesNothing) {
    for (const char* name : {"/moved", "/overwritten"})
        PlayerFiles::Write(root + name, "old");
    PlayerFiles::Flush();
    files.Move(root + "/moved", root + "/target");
    files.CreateFileWriter(root + "/overwritten");  // as if the program were killed before it writes anything

    std::string loaded;
    const auto parse = [&](const std::string& bytes) {
        loaded = bytes;
        return true;
    };
    EXPECT_EQ(PlayerFiles::Load(root + "/moved", parse), Engine::FileState::Missing);
    EXPECT_EQ(PlayerFiles::Load(root + "/overwritten", parse), Engine::FileState::Loaded);
    EXPECT_EQ(loaded, "old");
}

TEST_F(FileSystem, LoadsInALaterFrame) {
    PlayerFiles::Write(root + "/a", "bytes");
    std::vector<std::optional<std::string>> answers;
    const auto keep = [&](std::optional<std::string> answer) { answers.push_back(answer); };
    files.LoadFileBinaryAsync(root + "/a", keep);
    files.LoadFileAsync(root + "/b", keep);
    EXPECT_TRUE(answers.empty());
    Engine::Step(0.1f);
    Engine::Step(0.1f);
    EXPECT_THAT(answers, ElementsAre("bytes", std::nullopt));
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre(testing::HasSubstr("Error loading 'file://" + root + "/b': ")));
}

}  // namespace
}  // namespace Tallow
