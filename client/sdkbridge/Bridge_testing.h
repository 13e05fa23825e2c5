#pragma once

#include <filesystem>

#include "client/persistence/records/Records_testing.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/KestrelSdk.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/GameFolder.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {

// For as long as it exists, a function of the test's answers in place of the SDK.
class ReplacedEntry {
  public:
    template <class Signature>
    ReplacedEntry(NativeEntry<Signature>& entry, typename NativeEntry<Signature>::Function function)
        : _entry(entry) {
        entry.Replace(reinterpret_cast<void*>(function));
    }
    ReplacedEntry(const ReplacedEntry&) = delete;
    ~ReplacedEntry() { _entry.Replace(nullptr); }

  private:
    NativeEntryBase& _entry;
};

// For as long as it exists, the disk has no room for the stand-in's file of that name. The game would not start.
class FullDisk {
  public:
    explicit FullDisk(const std::string& name)
        : _unfinished(Engine::DataPath::Get() / "personae" / (name + ".json.new")) {
        std::filesystem::create_directories(_unfinished.parent_path());
        std::filesystem::create_symlink("/dev/full", _unfinished);
    }
    FullDisk(const FullDisk&) = delete;
    ~FullDisk() { std::filesystem::remove(_unfinished); }

  private:
    const std::filesystem::path _unfinished;
};

// The stand-in on a new device, and the services below the bridge.
class BridgeTest : public RecordsTest {
  protected:
    ~BridgeTest() override {
        Kestrel::Control::HoldReplies(false);
        Stop();
        Settle();
    }

    // Once more, it is a restart of both.
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        KestrelSdk::Start({.DeviceUserId = identity.personaId, .ContentFolder = Engine::GameFolder::Path()});
        return RecordsTest::Start(configure);
    }

    // Lets the stand-in answer, and delivers that.
    static void Settle() {
        Kestrel::Control::WaitUntilIdle();
        Engine::Step(0);
    }

    Engine::VirtualClock clock;
};

}  // namespace Tallow
