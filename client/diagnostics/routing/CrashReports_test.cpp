#include <nlohmann/json.hpp>

#include "ApiError.proto.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/routing/Errors_testing.h"
#include "sdk/backend/crash/CrashReporter.h"

namespace Tallow {
namespace {

class CrashReports : public ErrorsTest {
  protected:
    CrashReports() { above.isEulaAccepted = true; }

    static nlohmann::json LastReport() {
        return nlohmann::json::parse(CrashReportWrapper::Sdk().Reports().back());
    }

    static std::vector<std::string> Keys() {
        std::vector<std::string> keys;
        for (const std::string& line : CrashReportWrapper::Sdk().Reports()) {
            const std::string stack = nlohmann::json::parse(line)["stack"];
            keys.push_back(stack.substr(0, stack.find(".FakeStackTraceLine:ForAggregationPurposes()")));
        }
        return keys;
    }
};

TEST_F(CrashReports, AreGroupedByCodeEndpointAndTheTypeOfTheFirstException) {
    Route(TallowError::Builder(grovenova::ClientUpdateRequired)
              .AddInnerError(TallowError::HttpErrorBuilder(412))
              .SetContext(Uri("https://api.example/store/offers?page=1")));
    EXPECT_THAT(LastReport()["stack"].get<std::string>(), testing::Not(testing::HasSubstr("ErrorBuilder::")));
    for (int i = 0; i < 2; ++i) {
        Engine::Post([] { throw std::out_of_range("at: 7"); });
        Engine::Step(0);
    }
    Route(TallowError::Builder(ClientErrorCode::InsufficientStorageSpace));
    Route(TallowError::Builder(ClientErrorCode::InternalError).SetStackTrace({}));
    EXPECT_THAT(Keys(),
                testing::ElementsAre("ServerApi[ClientUpdateRequired].Http[412].Endpoint[store|offers]",
                                     "TallowClient[LoggedException].Exception[out_of_range]"));
}

TEST_F(CrashReports, AreSentOnlyWithABackendAndAnAcceptedEula) {
    for (bool* condition : {&above.isBackendAvailable, &above.isEulaAccepted}) {
        *condition = false;
        Route(TallowError::Builder(ClientErrorCode::InternalError));
        *condition = true;
    }
    EXPECT_THAT(Keys(), testing::IsEmpty());
}

TEST_F(CrashReports, ContainTheBuildTheLastErrorsAndOnlyAnAdultsId) {
    for (int i = 0; i < 70; ++i)
        Engine::Log::Error("error \xFF" + std::to_string(i));
    Get<CrashReportInitialization>().AppendStreamAndProfile();
    Engine::Log::Warning("no breadcrumb");
    for (const bool isOfAge : {false, true}) {
        above.isOfAge = isOfAge;
        Get<CrashPlayerInfo>().Initialize({});
        Route(TallowError::Builder(ClientErrorCode::InternalError));
        EXPECT_EQ(LastReport()["userId"], isOfAge ? "7" : "");
    }
    const nlohmann::json report = LastReport();
    EXPECT_EQ(report["keys"]["Build_Environment"], "prod");
    EXPECT_TRUE(report["keys"].contains("Build_Stream") && report["keys"].contains("Build_Profile"));
    EXPECT_EQ(report["breadcrumbs"].size(), 64u);
    EXPECT_THAT(report["breadcrumbs"].back().get<std::string>(),
                testing::StartsWith("[Error] error \uFFFD69\nStackTrace: "));
}

}  // namespace
}  // namespace Tallow
