#include "client/diagnostics/metrics/Metrics.h"

#include <fstream>

#include "client/diagnostics/metrics/MetricsRegistry.h"
#include "client/foundation/files/DataFolder_testing.h"
#include "engine/core/Scene_testing.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/Screen.h"

namespace Larkhill {
namespace {

using Engine::Screen::Orientation;
using testing::HasSubstr;

int64_t milliseconds;

struct MetricsTest : Engine::SceneTest {
    Tallow::TemporaryDataFolder data;
    std::filesystem::path folder = Engine::DataPath::Get() / "Metrics";

    MetricsTest() {
        milliseconds = 0;
        Metrics::Clear([] { return milliseconds; });
        Engine::SceneObject::Create("metrics").Add<MetricsRegistry>();
    }
    ~MetricsTest() override { Engine::Screen::SetDeviceOrientation({}); }

    static void Frames(int count, int64_t each) {
        for (int frame = 0; frame < count; ++frame) {
            milliseconds += each;
            Engine::Step(each / 1000.0f);
        }
    }
    std::string Report(const char* name) {
        std::ifstream file(folder / name);
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

TEST_F(MetricsTest, TimersNestAndAreSummedByTag) {
    Metrics::Start("A", {"x"});
    Metrics::AddMeta("A", {"cold", "first"});
    milliseconds = 10;
    Metrics::Start("B");
    Metrics::Start("A");
    Metrics::End("never");
    milliseconds = 50;
    Metrics::End("B", {"x", "y"});
    Metrics::IncrementalReset();
    milliseconds = 100;
    Metrics::End("A");
    Metrics::Start("open", {"x"});

    Metrics::WriteReports();
    EXPECT_EQ(Report("Timer-Metrics-Report.xml"), R"(<A timestamp="0" meta="cold,first" tags="x">
	<B timestamp="10">
	</B timestamp="50" duration="40" tags="x,y">
</A timestamp="100" duration="100" tags="x">
<open timestamp="100" tags="x">
)");
    EXPECT_THAT(Report("Timer-Tag-Metrics-Report.csv"), testing::EndsWith("\nx,2,100,140\ny,1,40,40\n"));
    EXPECT_EQ(Metrics::GetIncrementalTimerResults().size(), 1u);
}

TEST_F(MetricsTest, FrameTimesBecomeFrameRatesAndHitches) {
    Metrics::StartFPS("run", {"t"});
    Metrics::StartHitch("run");
    Frames(40, 25);
    Frames(1, 0);
    Metrics::EndFPS("run");
    Frames(1, 201);
    Frames(34, 200);
    Metrics::EndHitch("run");

    Metrics::WriteReports();
    EXPECT_THAT(Report("FPS-Tag-Metrics-Report.csv"), HasSubstr("\nt,1,40,40,40,40\n"));
    EXPECT_THAT(Report("Hitch-Rate-Metrics-Report.csv"), HasSubstr("\nrun,0,8001,0.13,0,0.2,1,201,\n"));
    EXPECT_EQ(Metrics::GetHitchResults()[0].CurrentHitchRate, 0);
}

TEST_F(MetricsTest, HitchesAndMemoryAreSummedByTag) {
    Metrics::StartMem("sampled", {"t"});
    for (int64_t hitch : {300, 501}) {
        Metrics::StartHitch("run", {"t"});
        Frames(50, 20);
        Frames(1, hitch);
        Metrics::EndHitch("run");
    }
    Metrics::EndMem("sampled");
    Metrics::StartMem("brief", {"t"});
    Frames(89, 20);
    Metrics::EndMem("brief");
    Metrics::WriteReports();

    EXPECT_THAT(Report("Hitch-Rate-Tag-Metrics-Report.csv"), HasSubstr("\nt,2,0,0.2,0,2,400,501,300\n"));
    const std::vector<MemoryEventResult> memory = Metrics::GetMemoryResults();
    EXPECT_GT(memory.at(0).AvgUsage, 0);
    EXPECT_EQ(memory.at(1).AvgUsage, 0);
    EXPECT_THAT(Report("Memory-Tag-Metrics-Report.csv"),
                testing::ContainsRegex("\nt,2," + std::to_string(memory[0].AvgUsage) + ",[0-9]+,[0-9]+,1\n"));
}

TEST_F(MetricsTest, CountersOutliveAnIncrementalReset) {
    Metrics::Count("x", 3);
    Metrics::IncrementalReset();
    Metrics::Count("x", 4);
    EXPECT_EQ(Metrics::GetCounterResults().at(0).Count, 7u);
    EXPECT_EQ(Metrics::GetIncrementalCounterResults().at(0).Count, 4u);
}

TEST_F(MetricsTest, LayingTheDeviceFaceDownWritesTheReportsOnceEvenIfOneFails) {
    std::filesystem::create_directories(folder / "FPS-Metrics-Report.xml");
    Engine::Screen::SetDeviceOrientation(Orientation::FaceDown);
    Frames(40, 30);
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 22);
    EXPECT_THAT(std::exchange(errors, {}), testing::ElementsAre(HasSubstr("FPS-Metrics-Report.xml")));
}

TEST(Metrics, RoundsToEvenAndSaturates) {
    for (auto [value, rounded] :
         {std::pair{2.5, 2}, {3.5, 4}, {-2.5, -2}, {1e12, INT32_MAX}, {-1e12, INT32_MAX}})
        EXPECT_EQ(DoubleToInt(value), rounded) << value;
}

}  // namespace
}  // namespace Larkhill
