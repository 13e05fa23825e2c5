#include "client/foundation/log/Log_testing.h"
#include "client/foundation/util/SceneObjectPool.h"
#include "client/foundation/util/SceneObjectUtils.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using namespace Bluefinch::Utils;
using Engine::SceneObject;
using testing::ElementsAre;

struct Row final : Engine::Component {};

class Reporter final : public IExternalAllocationReporter {
  public:
    void ReportMemoryAllocated(const std::string& name, bool) override { ++counts[name]; }
    void ReportMemoryFreed(const std::string& name, bool) override { --counts[name]; }

    std::map<std::string, int> counts;
};

class Pools : public Tallow::ClientTest {
  protected:
    SceneObject& source = SceneObject::Create("Sun");
    SceneObject& container = SceneObject::Create("Container");
    Reporter reporter;
};

TEST_F(Pools, FetchTheObjectThatWasReleasedLast) {
    SceneObjectPool pool(
        source, reporter,
        {.initialPoolSize = 2, .allocationSize = 1, .container = &container, .activateOnCreate = false});
    EXPECT_EQ(container.Children().size(), 2u);
    SceneObject* a = pool.Fetch();
    SceneObject* b = pool.Fetch();
    EXPECT_TRUE(a->IsActive());
    EXPECT_EQ(reporter.counts["Sun"], 2);
    pool.Fetch();
    EXPECT_EQ(reporter.counts["Sun"], 3);

    a->SetParent(&source);
    EXPECT_TRUE(pool.Release(b));
    EXPECT_TRUE(pool.Release(a));
    EXPECT_EQ(a->Parent(), &container);
    EXPECT_FALSE(a->IsActive());
    EXPECT_FALSE(pool.Release(a));
    EXPECT_FALSE(pool.Release(&source));
    EXPECT_FALSE(pool.Release(nullptr));
    EXPECT_EQ(pool.Fetch(), a);

    pool.DecrementAllReportedAllocations();
    EXPECT_EQ(reporter.counts["Sun"], 0);
}

TEST_F(Pools, OutliveTheObjectsThatWaitInThem) {
    SceneObjectPool pool(source, reporter, {.initialPoolSize = 2, .container = &container});
    Engine::DestroyNow(container);
    ASSERT_TRUE(pool.Fetch());
    EXPECT_EQ(reporter.counts["Sun"], 12);
}

TEST_F(Pools, OfTheSameComponentTypeShareAContainer) {
    Row& row = source.Add<Row>();
    Row& first = SceneObject::Create("First").Add<Row>();
    ObjectPool<Row> rows(row, {.initialPoolSize = 2}, {first}), others(row, {.initialPoolSize = 1});
    Row* clone = rows.Fetch();
    EXPECT_NE(clone, &first);
    EXPECT_EQ(rows.Fetch(), &first);
    EXPECT_EQ(others.Fetch()->Object().Parent(), clone->Object().Parent());
    EXPECT_FALSE(clone->IsActive());
    clone->Object().SetParent(nullptr);
    EXPECT_TRUE(clone->IsActive());

    EXPECT_EQ(rows.ActiveCount(), 2);
    Engine::DestroyNow(first.Object());
    rows.ReleaseAll();
    EXPECT_EQ(rows.ActiveCount(), 0);
    EXPECT_FALSE(clone->IsActive());
    EXPECT_EQ(rows.Fetch(), clone);
}

TEST_F(Pools, SceneObjectUtilsFindsObjectsBelowAParent) {
    SceneObject& panel = SceneObject::Create("Panel", &source);
    SceneObject& button = SceneObject::Create("Button", &panel);
    SceneObject& hidden = SceneObject::Create("Hidden", &panel, false);
    SceneObject& icon = SceneObject::Create("Icon", &button);
    panel.SetTag("ui");
    icon.SetTag("ui");

    EXPECT_THAT(SceneObjectUtils::GetChildrenByTag(source, "ui"), ElementsAre(&panel, &icon));
    EXPECT_THAT(SceneObjectUtils::GetChildrenByTag(source, "ui", true), ElementsAre(&panel, &button, &icon));

    Row& row = SceneObjectUtils::GetOrAddComponent<Row>(hidden);
    EXPECT_EQ(&SceneObjectUtils::GetOrAddComponent<Row>(hidden), &row);
    panel.Add<Row>();
    icon.Add<Row>();
    EXPECT_THAT(SceneObjectUtils::GetComponentsInChildrenWithoutParent<Row>(panel), ElementsAre(&row));

    SceneObjectUtils::SetLayerRecursively(panel, 5);
    EXPECT_EQ(icon.Layer() + hidden.Layer() + source.Layer(), 10);
}

}  // namespace
}  // namespace Tallow
