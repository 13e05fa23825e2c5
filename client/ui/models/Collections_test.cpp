#include "client/ui/core/CountingUIDataProviderManager.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/ConsumableModelCollection.h"
#include "client/ui/models/TreeModelCollection.h"

namespace Tallow {
namespace {

struct Collections : UIDataTest, Larkhill::Object {
    static ModelRef<StringModel> Text(const char* text) { return StringModel::Create({}, text); }
    std::string Rows() {
        std::string rows;
        const auto* list = At<ListModelCollection>("Tree");
        for (int row = 0; row < list->Count(); ++row)
            rows += At<StringModel>("Tree[" + std::to_string(row) + "]")->Value();
        return rows;
    }
    template <char mark>
    void Note(ModelBase& model) {
        trace += mark + model.Cast<StringModel>()->Value();
    }

    std::string trace;
};

TEST_F(Collections, ATreeShowsTheChildrenOfExpandedNodes) {
    auto& root = provider->AddModel(NewModel<TreeModelCollection>("Tree"))->GetRoot();
    root.Comparer = [](auto& x, auto& y) {
        return x.Model()->template Cast<StringModel>()->Value() <
               y.Model()->template Cast<StringModel>()->Value();
    };
    root.SetChildren({Text("D"), Text("A")});
    auto &a = root.GetChild(0), &d = root.GetChild(1);
    auto& one = a.AddChild(Text("1"));
    const ModelRef<ModelBase> leaf = one.AddChild(Text("x")).Model();
    d.AddChild(Text("3"));
    root.AddChild(Text("C"));
    EXPECT_EQ(Rows(), "A1xCD3");

    a.SetExpanded(false);
    one.SetExpanded(false);
    a.AddChild(Text("2"));
    EXPECT_EQ(Rows(), "ACD3");
    a.SetExpanded(true);
    EXPECT_EQ(Rows(), "A12CD3");
    EXPECT_EQ(d.CurrentIndex(), 4);

    root.RemoveChild(5);
    root.RemoveChild(0);
    EXPECT_EQ(Rows(), "CD3");
    EXPECT_TRUE(leaf->IsDisposed());
}

TEST_F(Collections, ModelsAreConsumedInTheirOrderUnlessTheyTimeOutAndCanBeResurrected) {
    auto notices = provider->AddModel(NewModel<ConsumableModelCollection>("Notices", true, 1));
    Subscribe<&Collections::Note<'~'>>(notices->ModelTimedOut, this);
    Subscribe<&Collections::Note<'.'>>(notices->ModelConsumeEnded, this);
    Subscribe<&Collections::Note<'-'>>(notices->ModelAutoRemoved, this);
    auto first = Text("a");
    notices->Add(Text("late"), 1);
    notices->AddRange({first, Text("b"), Text("c")});
    Frames(31);

    notices->BeginConsumingNextModel();
    notices->BeginConsumingNextModel();
    EXPECT_EQ(At<IntModel>("Notices.Count")->AsInt(), 1);
    Send("Notices.0", "Consume");
    EXPECT_TRUE(notices->FinishConsumingModel("1"));
    EXPECT_EQ(trace, "~late-late.a-a.b");
    Frames();
    EXPECT_TRUE(first->IsDisposed());

    notices->ResurrectLatestModelFromGraveyard();
    EXPECT_EQ(At<StringModel>("Notices.2")->Value(), "b");
    EXPECT_EQ(notices->ExtractAllModels().size(), 2);
    EXPECT_FALSE(At<StringModel>("Notices.2"));
}

TEST_F(Collections, ACountedProviderIsDisposedWithItsLastRequester) {
    struct Manager : CountingUIDataProviderManager {
        ModelRef<UIDataProviderBase> CreateDataProvider(DataProviderType) override {
            return NewModel<TestDataProvider>();
        }
        void RegisterDataProvider(UIDataProviderBase&) override { ++registered; }
        void UnregisterDataProvider(UIDataProviderBase&) override { --registered; }
        int registered = 0;
    } manager;
    const auto type = DataProviderType::Of<TestDataProvider>();
    int first = 0, second = 0;
    for (int* requester : {&first, &second, &second})
        manager.RequestDataProvider(type, requester);
    const ModelRef<UIDataProviderBase> shared = manager.GetDataProviderInstance(type);
    manager.ReleaseDataProvider(type, &second);
    EXPECT_EQ(manager.registered, 1);
    manager.ReleaseDataProvider(type, &first);
    EXPECT_TRUE(shared->IsDisposed() && manager.registered == 0);
}

}  // namespace
}  // namespace Tallow
