#include "client/persistence/files/Persister.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <random>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/injection/New.h"
#include "client/Lives.proto.h"
#include "client/persistence/files/Persistence_testing.h"
#include "client/persistence/files/ProtobufDescriptorPersister.h"

namespace Tallow {
namespace {

class ThreeLivesPersister : public IdentityBasedPersister<Lives> {
  public:
    ThreeLivesPersister() : IdentityBasedPersister("lives") {}

    bool checksDescriptor = false;

  private:
    bool ChecksDescriptor() const override { return checksDescriptor; }
    Lives CreateDefaultInstance() const override {
        Lives lives;
        lives.SetAvailable(3);
        return lives;
    }
};

class Persisters : public PersistenceTest {
  protected:
    Persisters() {
        five.SetAvailable(5);
        Start();
    }

    const std::string path = playerFolder + "/lives";
    Lives five;
};

TEST_F(Persisters, WriteTheFormatThatIsOnPlayersDevices) {
    Larkhill::New<ThreeLivesPersister>()->Write(five);
    Larkhill::New<GenericProtobufPersister<Lives>>("beside")->Write(five);
    PlayerFiles::Flush();
    EXPECT_EQ(Larkhill::FileUtils::ReadFileBytes(path), "\xBF\xAD\x87\xBB\xFC\xF0");
    EXPECT_TRUE(std::filesystem::exists(dataFolder.Path() + "/Persistencebeside"));
}

TEST_F(Persisters, LoadTheStoredRecordOrTheDefault) {
    const auto persister = Larkhill::New<ThreeLivesPersister>();
    Lives lives;
    EXPECT_EQ(persister->Load(lives), Engine::FileState::Missing);
    EXPECT_EQ(persister->LoadOrCreate().Available(), 3);
    EXPECT_FALSE(persister->FileExists());

    std::filesystem::create_directories(playerFolder);
    for (auto [bytes, available] : {std::pair{"\xBF\xAD\x87\xBB\xFC\xF0", 5},
                                    {"\x08\x05", 5},
                                    {"\xBF\xAD\x87\xBB", 0},
                                    {"\xBF\xAD\x87\xBB\xFC", 3},
                                    {"", 3}}) {
        PlayerFiles::Discard(path);
        Larkhill::FileUtils::CreateFile(path, bytes);
        EXPECT_EQ(persister->LoadOrCreate().Available(), available);
        PlayerFiles::Flush();
        std::filesystem::remove(path);
        EXPECT_EQ(persister->LoadOrCreate().Available(), available) << "the first load made no copy";
    }
    const std::string error = "Exception during loadOrCreate of: " + path;
    const std::string setAside = path + " is damaged, and was set aside";
    Engine::Step(0);
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre(error, error, setAside, setAside));
    EXPECT_EQ(PlayerFiles::Read(path + ".damaged"), "\xBF\xAD\x87\xBB\xFC") << "the empty one took its place";

    persister->Write(five);
    persister->Delete();
    EXPECT_FALSE(persister->FileExists());
}

// A few random bytes are often a valid message, so parsing alone can't detect this damage.
TEST_F(Persisters, LoadTheCopyOfARecordInPlaceOfRandomBytes) {
    const auto persister = Larkhill::New<ThreeLivesPersister>();
    persister->Write(five);
    PlayerFiles::Flush();
    std::minstd_rand random;
    for (int round = 0; round < 500; ++round) {
        std::string bytes(std::filesystem::file_size(path), '\0');
        std::ranges::generate(bytes, std::ref(random));
        Larkhill::FileUtils::CreateFile(path, bytes);
        ASSERT_EQ(persister->LoadOrCreate().Available(), 5) << round;
    }
    Engine::Step(0);
    EXPECT_EQ(std::exchange(errors, {}).size(), 500u);
}

TEST_F(Persisters, NeedAPlayerWhoseIdIsAValidFolderName) {
    const auto persister = Larkhill::New<ThreeLivesPersister>();
    identity.isAvailable = false;
    EXPECT_THROW(persister->LoadOrCreate(), std::logic_error);
    identity.isAvailable = true;
    for (const char* id : {"", ".", "..", "../8", "a\\b"}) {
        identity.personaId = id;
        EXPECT_THROW(persister->Write(five), std::invalid_argument) << id;
    }
    identity.personaId = "7";
    EXPECT_EQ(persister->FullPath(), path);
    identity.personaId = "8";
    EXPECT_EQ(persister->FullPath(), path);
}

TEST_F(Persisters, AskWhatToDoWithARecordOfAnotherSchema) {
    struct Resetting final : Larkhill::Object, IProtobufDescriptorMismatchHandler {
        ProtobufDescriptorMismatchHandlingResult OnHashMismatch(const std::string&) override {
            return ProtobufDescriptorMismatchHandlingResult::ResetCache;
        }
    };
    struct ResettingModule final : Larkhill::Module {
        void Configure() override { BindInterfaceFromTo<IProtobufDescriptorMismatchHandler, Resetting>(); }
    };
    const auto load = [] {
        const auto persister = Larkhill::New<ThreeLivesPersister>();
        persister->checksDescriptor = true;
        return persister->LoadOrCreate().Available();
    };
    Larkhill::New<ThreeLivesPersister>()->Write(five);
    EXPECT_EQ(load(), 5);  // this first load also stores the record's schema beside the record

    Start([](Larkhill::TestModule& module) { module.Install<ResettingModule>(); });
    EXPECT_EQ(load(), 5);
    PlayerFiles::Write(path + ".descriptor", "another");
    EXPECT_EQ(load(), 3);
    EXPECT_FALSE(PlayerFiles::Exists(path));
}

}  // namespace
}  // namespace Tallow
