#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/ui/animation/AnimLink.h"
#include "client/ui/lists/InstantiateBinders.h"
#include "client/ui/lists/Lists_testing.h"
#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/sequences/DisparateUISequenceController.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

using Engine::SceneObject;

const std::string kRow = R"({"id": "row", "size": [100, 40], "components": [
    {"type": "RelativeBindingContainer"}, {"type": "TestRow", "DataKey": "*"}, {"type": "LightweightLayoutElement"}]})";

// Adds the text of its row to `played` when the animation plays.
struct Arrival final : ProgrammaticAnimation {
    void OnPlay() override { played += Object().Get<TestRow>()->DataContext()->AsString(); }
    static inline std::string played;
};
AUTHORED(Arrival);

struct ListBinders : ListsTest {
    ListBinders()
        : ListsTest([](Larkhill::TestModule& module) {
              module.BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
              module.BindInterfaceFromTo<IDisparateUISequenceController, DisparateUISequenceController>();
          }) {}

    SceneObject& ShowList(const std::string& binder, const std::string& children = kRow) {
        return Show(R"({"id": "list", "size": [500, 500], "components": [)" + binder + R"(], "children": [)" +
                    children + "]}");
    }
    SceneObject* Row(int place) { return &screen->GetAllBelow<TestRow>().at(place)->Object(); }
};

TEST_F(ListBinders, ARelativeListFollowsItsItemsAndReusesEachRowAtItsPosition) {
    ShowList(
        R"({"type": "RelativeListBinder", "DataKey": "Items", "Template": "@row", "_initialPoolSize": 1})");
    EXPECT_EQ(Texts(), "");
    EXPECT_EQ(The<RelativeListBinder>().GetIndexedObjectTransform(0), nullptr);
    AddItems(3);
    Frames();
    EXPECT_EQ(Texts(), "0 1 2");
    EXPECT_EQ(The<RelativeListBinder>().GetIndexedObjectTransform(7), Row(2));

    SceneObject* first = Row(0);
    items->RemoveAt(0);
    Frames(3);
    EXPECT_EQ(Texts(), "1 2");
    EXPECT_EQ(Row(0), first);
    EXPECT_EQ(items->Item(1)->BinderCount(), 1) << "the row that waits is bound to nothing";
}

TEST_F(ListBinders, ADescendingListFeedsItsLayoutGroupInThatOrder) {
    AddItems(3);
    ShowList(R"({"type": "LightweightVerticalLayoutGroup", "AutomaticallyDetectChildElements": true},
        {"type": "RelativeListBinder", "DataKey": "Items", "Template": "@row", "_sorting": "Descending"})");
    items->RemoveAt(2);
    Frames();
    EXPECT_EQ(Texts(), "1 0");
    EXPECT_EQ(RectOfRow(1)->y, 710);
    EXPECT_EQ(RectOfRow(0)->y, 670);
}

TEST_F(ListBinders, RowsPlayTheirIntroInTheOrderOfTheirIndexAndAgainAfterAChange) {
    AddItems(3);
    ShowList(
        R"({"type": "RelativeListBinder", "DataKey": "Items", "Template": "@row", "_sorting": "Descending",
                 "_showIntroAnimation": true, "_isIntroAnimSequenced": true})",
        R"({"id": "row", "components": [{"type": "RelativeBindingContainer"}, {"type": "TestRow", "DataKey": "*"},
                 {"type": "Arrival"}, {"type": "AnimLink", "_programmaticAnimation": "@row", "_fireAnimCompleteAt": 1}]})");
    hand.Wait(1.5f);
    EXPECT_EQ(Arrival::played, "01");
    items->RemoveAt(2);
    Frames();
    Arrival::played.erase(0, Arrival::played.rfind('0'));
    hand.Wait(5);
    EXPECT_EQ(std::exchange(Arrival::played, ""), "01");
}

TEST_F(ListBinders, ListsNestByRelativeKeys) {
    for (const char* names : {"ab", "c"}) {
        auto group = items->Add(ListModelCollection::Create(""));
        for (char name : std::string_view(names))
            group->Add(StringModel::Create("", std::string(1, name)));
    }
    ShowList(R"({"type": "RelativeListBinder", "DataKey": "Items", "Template": "@group"})",
             R"({"id": "group", "components": [{"type": "RelativeBindingContainer"},
                 {"type": "RelativeListBinder", "DataKey": "*", "Template": "@row"}], "children": [)" +
                 kRow + "]}");
    EXPECT_EQ(Texts(), "a b c");
    items->RemoveAt(0);
    Frames(3);
    EXPECT_EQ(Texts(), "c");
}

TEST_F(ListBinders, ADynamicListChoosesTemplatesByTheExactClassAndAQuickListKeepsItsRows) {
    AddItems(1);
    items->Add(BoolModel::Create("", true));
    items->Add(StringModel::Create("", "pea"));
    ShowList(R"({"type": "QuickAddDynamicRelativeListBinder", "DataKey": "Items",
        "_templates": [["IntModel", "@row"], ["StringModel", "@row"], ["PrimitiveModel", "@row"]]})");
    EXPECT_EQ(Texts(), "0 pea");
    Row(0)->Get<TestRow>()->text = "kept";
    AddItems(1);
    Frames();
    EXPECT_EQ(Texts(), "kept pea 3");
    items->RemoveAt(2);
    Frames();
    EXPECT_EQ(Texts(), "0 3");
}

TEST_F(ListBinders, InstantiatedNodesAreAddedAndRemovedAtTheEndOfTheList) {
    AddItems(2);
    SceneObject& list = ShowList(
        R"({"type": "InstantiateSceneNodesBinder", "DataKey": "Items", "_basePrefab": "@row", "_rootContainer": "@list"})");
    Row(0)->Get<TestRow>()->text = "kept";
    AddItems(2);
    Frames();
    EXPECT_EQ(Texts(), "kept 1 2 3");
    list.SetActive(false);
    items->RemoveRange(1, 3);
    Frames(2);
    list.SetActive(true);
    EXPECT_EQ(Texts(), "0");
}

TEST_F(ListBinders, ASingleNodeIsBoundUnderItsBindersKey) {
    AddItems(2);
    ShowList(
        R"({"type": "InstantiateSceneNodeBinder", "DataKey": "Items[1]", "_basePrefab": "@row", "_rootContainer": "@list"})");
    EXPECT_EQ(Texts(), "1");
}

TEST_F(ListBinders, AContainerMayUnbindWhileItIsDisabled) {
    AddItems(1);
    SceneObject& scope = Show(R"({"components": [{"type": "TestRow", "DataKey": "*"},
        {"type": "RelativeBindingContainer", "m_relativeKey": "Items[0]", "m_unbindWhenBecomesDisabled": true}]})");
    scope.SetActive(false);
    EXPECT_EQ(items->Item(0)->BinderCount(), 0);
    scope.SetActive(true);
    EXPECT_EQ(items->Item(0)->BinderCount(), 1);
}

}  // namespace
}  // namespace Tallow
