#include <gmock/gmock.h>

#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/ClientVersionInfo.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/foundation/util/GuidGenerator.h"

namespace Tallow {
namespace {

TEST(GuidGenerator, CreatesADifferentIdEachTime) {
    GuidGenerator generator;
    const std::string guid = generator.NewGuid();
    EXPECT_THAT(guid,
                testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    EXPECT_NE(generator.NewGuid(), guid);
}

TEST(GlobalDataTransfer, PassesOnOneObjectOfEachType) {
    TallowGlobalDataTransfer transfer;
    transfer.GiveData<std::string>("a");
    transfer.GiveData<std::string>("b");
    transfer.GiveData(7);
    EXPECT_EQ(transfer.ReceiveData<std::string>(), "b");
    EXPECT_EQ(transfer.ReceiveData<std::string>(), std::nullopt);
    transfer.ClearData<int>();
    EXPECT_EQ(transfer.ReceiveData<int>(), std::nullopt);
}

TEST(ClientVersionInfo, ComparesOnlyTheNumbersThatBothVersionsHave) {
    struct {
        const char *a, *b;
        bool isGreater, isEqual;
    } cases[] = {
        {"1.0.16", "1.0.15", true, false}, {"1.0.15", "1.0.16", false, false}, {"1.1", "1.0.15", true, false},
        {"1.2.1", "1.2", false, false},    {"1.2", "1.2.0", false, true},      {" 1.2 ", "1.2", false, true},
        {"1.10", "1.9", true, false},
    };
    for (auto [a, b, isGreater, isEqual] : cases) {
        EXPECT_EQ(ClientVersionInfo(a).IsGreaterThan(ClientVersionInfo(b)), isGreater) << a << " " << b;
        EXPECT_EQ(ClientVersionInfo(a) == ClientVersionInfo(b), isEqual) << a << " " << b;
    }
    EXPECT_EQ(ClientVersionInfo(BuildInfo::BuildVersion).ToString(), "1.0.15");
    for (const char* text : {"", "1.", ".1", "1..2", "1.0.a", "1.99999999999"})
        EXPECT_THROW(ClientVersionInfo{text}, std::invalid_argument) << text;
}

}  // namespace
}  // namespace Tallow
