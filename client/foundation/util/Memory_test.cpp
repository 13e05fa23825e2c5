#include <gmock/gmock.h>

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/util/LowMemoryWarnings.h"
#include "client/foundation/util/MemoryManager.h"
#include "client/foundation/util/MemoryUtils.h"
#include "engine/core/Frame.h"

namespace Larkhill {
namespace {

namespace Warnings = Bluefinch::Utils::MemoryUtils;

class Listener final : public Object {
  public:
    void OnWarning(const std::string& message) { messages.push_back(message); }

    std::vector<std::string> messages;
};

class Memory : public testing::Test {
  protected:
    Memory() { manager->SubscribeToWarnings<&Listener::OnWarning>(&listener); }

    // Waits for each of the pauses, which are in seconds, and calls `warn` after each pause. Returns how many
    // warnings the listener got.
    size_t Hear(std::initializer_list<float> pauses, void (*warn)(MemoryManager&)) {
        const size_t before = listener.messages.size();
        for (float pause : pauses) {
            Engine::Step(pause);
            warn(*manager);
        }
        return listener.messages.size() - before;
    }

    MemoryManager* manager =
        Boot([](TestModule& module) { module.BindConcreteType<MemoryManager>(); }).Get<MemoryManager>();
    Listener listener;
};

TEST_F(Memory, ReportsOnlyTheFirstOfASeriesOfWarnings) {
    auto warn = [](MemoryManager&) { Warnings::EngineLowMemoryCallback(); };
    const int before = Warnings::NumberOfLowMemoryWarnings();
    EXPECT_EQ(Hear({20, 5, 16}, warn), 2u);
    EXPECT_EQ(Hear({20, 10, 10, 10}, warn), 1u);
    EXPECT_EQ(Warnings::NumberOfLowMemoryWarnings() - before, 7);
    EXPECT_EQ(listener.messages.front(), "OS low memory warning");
    EXPECT_FALSE(manager->IsDeviceLowOnMemory());
}

TEST_F(Memory, CountsAsLowForHalfAMinuteAfterAWarning) {
    auto warn = [](MemoryManager& manager) { manager.DidReceiveMemoryWarning("low"); };
    manager->SubscribeToWarnings<&Listener::OnWarning>(&listener);  // a second subscription has no effect
    EXPECT_EQ(Hear({1, 1, 1.5f, 2}, warn), 2u);
    Engine::Step(29);
    EXPECT_TRUE(manager->IsDeviceLowOnMemory());
    Engine::Step(1.5f);
    EXPECT_FALSE(manager->IsDeviceLowOnMemory());
}

TEST_F(Memory, IsMeasured) {
    EXPECT_GT(MemoryUtils::GetMemoryInfo().resident_size, 1 << 20);
    EXPECT_GT(MemoryUtils::GetAvailableStorageForPath("."), 0);
    EXPECT_EQ(MemoryUtils::GetAvailableStorageForPath("/no/such/folder"), 0);
}

}  // namespace
}  // namespace Larkhill
