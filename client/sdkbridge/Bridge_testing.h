#pragma once

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <optional>
#include <string>

#include "client/persistence/records/Records_testing.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/KestrelSdk.h"
#include "engine/core/DeviceClock.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/GameFolder.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {

// Replaces an entry of the SDK with a function of the test, until this object is destroyed.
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

// While this object exists, the stand-in cannot save the file with this name, as if the disk were full. All
// other files can be saved, because otherwise the game would not start.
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

// Puts the device into a time zone, such as "EAST-3", until this object is destroyed.
class TimeZone {
  public:
    explicit TimeZone(const char* zone) {
        if (const char* before = std::getenv("TZ")) _before = before;
        Set(zone);
    }
    TimeZone(const TimeZone&) = delete;
    ~TimeZone() { Set(_before ? _before->c_str() : nullptr); }

  private:
    static void Set(const char* zone) {
        zone ? setenv("TZ", zone, 1) : unsetenv("TZ");
        tzset();
    }

    std::optional<std::string> _before;
};

// The base of tests that need the SDK. Starts the SDK's stand-in, as on a new device, and the services that
// the bridge needs.
class BridgeTest : public RecordsTest {
  protected:
    ~BridgeTest() override {
        Kestrel::Control::HoldReplies(false);
        Stop();
        Settle();
    }

    // Starts the SDK's stand-in and the client's services. A second call restarts both.
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        KestrelSdk::Start({.DeviceUserId = identity.personaId, .ContentFolder = Engine::GameFolder::Path()});
        return RecordsTest::Start(configure);
    }

    // Waits until the SDK's stand-in has sent its replies, except for those that HoldReplies holds back. Then
    // steps a frame, so that the client gets them.
    static void Settle() {
        Kestrel::Control::WaitUntilIdle();
        Engine::Step(0);
    }

    Engine::VirtualClock clock;
};

}  // namespace Tallow
