#include "client/ui/layout/UIUtilities.h"

#include "engine/core/Scene_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/render/Renderer.h"

namespace Tallow {
namespace {

using UtilitiesOfObjects = Engine::SceneTest;

TEST_F(UtilitiesOfObjects, ACopiedRectangleLiesWhereItsSourceDoes) {
    auto& parent = Engine::SceneObject::Create("parent");
    parent.SetSize({400, 200});
    auto& source = Engine::SceneObject::Create("source", &parent);
    source.SetPivot({0, 1});
    source.SetAnchors({0.25f, 0}, {1, 0.5f});
    source.SetOffsets({10, 20}, {-30, -40});
    auto& copy = Engine::SceneObject::Create("copy", &parent);
    UIUtilities::CopyRectTransform(source, copy);
    EXPECT_EQ(copy.Size(), (Engine::Vector2{260, 40}));
    EXPECT_EQ(copy.Position(), source.Position());
}

TEST_F(UtilitiesOfObjects, OnlyTheRecursiveFunctionChangesChildrenAndEvenInactiveChildren) {
    auto& parent = Engine::SceneObject::Create("parent");
    auto& sprite = Engine::SceneObject::Create("child", &parent).Add<Engine::SpriteRenderer>();
    sprite.Object().SetActive(false);
    UIUtilities::SetSpriteSortingLayer(parent, 3);
    EXPECT_EQ(sprite.SortingOrder, 0);
    UIUtilities::SetSpriteSortingLayerRecursively(parent, 3);
    EXPECT_EQ(sprite.SortingOrder, 3);
}

}  // namespace
}  // namespace Tallow
