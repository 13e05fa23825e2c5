#include "client/combat/objects/CombatObjectLifeCycleManagers.h"

#include "client/foundation/log/Log_testing.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

namespace {

using Engine::SceneObject;

struct Returning final : Engine::Component, ICombatManagedObject {
    void OnReturnToPool() override { ++returns; }
    static inline int returns = 0;
};

struct CombatObjects : ClientTest, IExternalAllocationReporter {
    CombatObjects() {
        source.Add<Returning>();
        Returning::returns = 0;
    }
    void ReportMemoryAllocated(const std::string&, bool) override { ++clones; }
    void ReportMemoryFreed(const std::string&, bool) override { --clones; }

    SceneObject& root = SceneObject::Create("root");
    SceneObject& source = SceneObject::Create("PREFAB.BOARD_Lawn", nullptr, false);
    int clones = 0;
};

TEST_F(CombatObjects, APoolGrowsAndReusesReturnedObjects) {
    PooledCombatObjectLifeCycleManager objects(root, *this);
    objects.AddTemplate(source);
    EXPECT_EQ(clones, 1);

    SceneObject& first = objects.Create(source.Name());
    EXPECT_TRUE(first.IsActive());
    objects.Create(source.Name());
    EXPECT_EQ(clones, 2);
    objects.Destroy(first);
    EXPECT_EQ(Returning::returns, 1);
    EXPECT_FALSE(first.IsActive());
    EXPECT_THROW(objects.Destroy(first), std::out_of_range);
    EXPECT_EQ(&objects.Create(source.Name()), &first);
    EXPECT_THROW(objects.Create("prefab.other"), std::out_of_range);

    objects.DecrementReportedAllocationsAfterSceneCleanup();
    EXPECT_EQ(clones, 0);
}

TEST_F(CombatObjects, WithoutPoolsAnObjectIsDestroyed) {
    NonPoolingCombatObjectLifeCycleManager objects(root);
    objects.AddTemplate(source);
    const Engine::Ref<SceneObject> object = objects.Create(source.Name());
    EXPECT_TRUE(object->IsActive());

    objects.Destroy(*object);
    Engine::Step(0.1f);
    EXPECT_FALSE(object);
    EXPECT_EQ(Returning::returns, 1);
}

}  // namespace

}  // namespace Tallow
