#include "client/ui/binding/BindingContainer.h"
#include "client/ui/binding/ExpressionBinder.h"
#include "client/ui/binding/SmartControl.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/expressions/BasicExpressionParser.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/ProxyModel.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {
namespace {

using Engine::SceneObject;

struct TextBinder : SmartControl<PrimitiveModel> {
    void Refresh() override {
        text.clear();
        for (PrimitiveModel* model : DataContexts())
            text += model->AsString();
    }
    std::string text;
};

struct Scope : Larkhill::GameComponent, IBindingContainer {
    BindingContainerImpl& GetBindingContainerImplementation() override {
        if (!container) container.emplace(Object(), true, &key);
        return *container;
    }
    BindingContainerImpl* operator->() { return &GetBindingContainerImplementation(); }

    UIDataKeyRoot key;
    std::optional<BindingContainerImpl> container;
};

struct Binders : UIDataTest {
    Binders()
        : UIDataTest([](Larkhill::TestModule& module) {
              module.BindInterfaceFromTo<IBasicExpressionParserService, BasicExpressionParserService>();
          }) {}

    template <class T = TextBinder>
    static T& Binder(std::initializer_list<const char*> keys, SceneObject* parent = nullptr) {
        T& binder = SceneObject::Create("binder", parent).Add<T>();
        binder.UseMultipleDataKeys = keys.size() > 1;
        binder.DataKey = UIDataKeyRoot(*keys.begin());
        for (const char* key : keys)
            binder.DataKeyList.emplace_back(key);
        return binder;
    }
    static Scope& ScopeOf(const char* key, SceneObject* parent = nullptr) {
        Scope& scope = SceneObject::Create("scope", parent).Add<Scope>();
        scope.key = UIDataKeyRoot(key);
        return scope;
    }
    ModelRef<StringModel> Text(const char* name, const char* value) {
        return provider->AddModel(StringModel::Create(name, value));
    }
};

TEST_F(Binders, ShowChangesInTheirFrameAndStayBoundWhileInactive) {
    auto name = Text("Name", "pea");
    TextBinder& binder = Binder({"Name"});
    Frames();
    EXPECT_EQ(binder.text, "pea");
    EXPECT_TRUE(binder.IsReadyForInput());
    binder.Object().SetActive(false);
    name->SetValue("nut");
    Frames();
    EXPECT_EQ(binder.text, "nut");
    Engine::DestroyNow(binder.Object());
    EXPECT_EQ(name->BinderCount(), 0);
}

TEST_F(Binders, FindTheSuccessorOfADisposedModel) {
    auto old = Text("Name", "pea");
    TextBinder& binder = Binder({"Name"});
    Frames();
    provider->ReplaceModel(old, StringModel::Create("Name", "nut"));
    EXPECT_FALSE(binder.IsBound());
    Frames();
    EXPECT_EQ(binder.text, "nut");
}

TEST_F(Binders, FollowAProxyThatTheirKeyPassesOrEndsAt) {
    auto pea = Text("Pea", "pea"), nut = Text("Nut", "nut");
    pea->AddModel(IntModel::Create("Cost", 100));
    nut->AddModel(IntModel::Create("Cost", 50));
    auto slot = provider->AddModel(ListModelCollection::Create("Slots"))->Add(ProxyModel::Create({}, pea));
    TextBinder &through = Binder({"Slots[0].Cost"}), &ending = Binder({"Slots[0]"});
    Frames();
    slot->SetReferencedModel(nut);
    EXPECT_EQ(through.text + ending.text, "50nut");
    EXPECT_TRUE(pea->IsUnreferenced());
}

TEST_F(Binders, WithoutAModelForEachKeyKeepNoModelsAndLogErrorsFromTheSecondTryOn) {
    auto first = Text("A", "a");
    TextBinder& binder = Binder({"A", "B"});
    Frames();
    EXPECT_TRUE(errors.empty());
    binder.SetBindingEnabled(true);
    EXPECT_THAT(std::exchange(errors, {}),
                testing::ElementsAre(testing::HasSubstr("Binder was unable to bind. ")));
    Text("B", "b");
    binder.SetBindingEnabled(true);
    EXPECT_EQ(binder.text, "ab");
    EXPECT_EQ(first->BinderCount(), 1);
}

TEST_F(Binders, TakeTheirPrefixAndPermissionFromAllContainersAboveThem) {
    auto list = provider->AddModel(ListModelCollection::Create("Rows"));
    for (const char* name : {"first", "second"})
        list->Add(StringModel::Create({}, name))
            ->AddModel(StringModel::Create("Inner"))
            ->AddModel(StringModel::Create("Name", name + 1));
    Scope& row = ScopeOf("Rows[0]");
    Scope& inner = ScopeOf("*.Inner", &row.Object());
    TextBinder &own = Binder({"*"}, &row.Object()), &name = Binder({"*.Name"}, &inner.Object());
    Frames();
    EXPECT_EQ(own.text + name.text, "firstirst");
    EXPECT_EQ(row->NumRegisteredBinders(), 2);

    row->SetRelativeKeyPrefix(UIDataKeyRoot("Rows[1]"));
    EXPECT_EQ(own.text + name.text, "secondecond");
    EXPECT_EQ(Engine::Instantiate(name)->DataKey.ToString(), "Name");

    row->SetBindingEnabled(false);
    EXPECT_FALSE(name.IsBound());
    row->SetRelativeKeyPrefix(UIDataKeyRoot("Rows[0]"));
    row->SetBindingEnabled(true);
    EXPECT_EQ(name.text, "irst");
    Engine::DestroyNow(inner.Object());
    EXPECT_EQ(row->NumRegisteredBinders(), 1);
}

TEST_F(Binders, NeverBindUnderARelativeKeyWithoutAContainerAboveIt) {
    Text("Name", "pea");
    TextBinder& binder = Binder({"Name"}, &ScopeOf("*.Row").Object());
    Frames();
    EXPECT_FALSE(binder.IsBound());
}

TEST_F(Binders, EvaluateExpressions) {
    struct Affordable : ExpressionBinder {
        void OnExpressionUpdated(const ExpressionResult& result) override { isTrue = result.AsBool(); }
        bool isTrue = false;
    };
    auto coins = provider->AddModel(IntModel::Create("Coins", 9));
    provider->AddModel(IntModel::Create("Price", 5));
    auto& binder = Binder<Affordable>({"Coins", "Price"});
    binder.Expression = "[0] >= [1]";
    Frames();
    EXPECT_TRUE(binder.isTrue);
    coins->SetValue(4);
    Frames();
    EXPECT_FALSE(binder.isTrue);
}

}  // namespace
}  // namespace Tallow
