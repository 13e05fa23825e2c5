// Not compiled with AddressSanitizer, because that replaces the allocator whose calls are counted here.
#ifndef __SANITIZE_ADDRESS__

#include "client/foundation/log/TallowLog.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/ServerApiUriProvider.h"
#include "client/network/Network_testing.h"
#include "engine/core/Allocations_testing.h"

namespace Tallow {

TEST_F(NetworkTest, NamedValuesFilteredLinesAndIdleFramesAllocateNothing) {
    StartClient();
    OpenSession();
    StepFor(1);
    const INamedValueService& values = Get<INamedValueService>();
    const ServerApiUriProvider& context = Get<ServerApiUriProvider>();
    const LogLevel level = TallowLog::GetLevel();
    TallowLog::SetLevel(LogLevel::Error);
    ASSERT_GT(std::exchange(Engine::allocations, 0), 0);

    values.IntValue(NamedInts::MaxPlayerInitiatedNetworkRequestRetries);
    values.StringValue(NamedStrings::DefaultServerUrl);
    values.IsEnabled(NamedThrottles::RestartOnGameDataChanged);
    TallowLog::Log(LogLevel::Debug, LogCategory::Network, "a line that is too long for a short string",
                   &context);
    for (int frame = 0; frame < 30; ++frame)
        Engine::Step(1.0f / 30);
    EXPECT_EQ(Engine::allocations, 0);
    TallowLog::SetLevel(level);
}

}  // namespace Tallow

#endif
