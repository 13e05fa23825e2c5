/*
 * Tests how models report changes, count their users and go back to their pool, and how data
 * providers publish models and answer actions. Both suite names are aliases of one fixture, which
 * supplies the data, the action registry, a provider and the list of logged errors. Hook turns a
 * lambda into a listener, so that a test can remove, raise or destroy things in the middle of an
 * event. Deferred events arrive when Frames runs, so it matters which steps stand before it and
 * which after it.
 */
#include "client/foundation/events/Callback.h"
#include "client/foundation/util/LowMemoryWarnings.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/ModelObjectPool.h"
#include "client/ui/core/UIData_testing.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

// `run` is set before the constructor's body subscribes, so an event can't reach an empty
// function.
struct Hook : Larkhill::Object {
    template <class List>
    Hook(List& listeners, std::function<void()> run) : run(std::move(run)) {
        Subscribe<&Hook::Hear>(listeners, this);
    }
    void Hear() { run(); }
    std::function<void()> run;
};

using Models = UIDataTest;

TEST_F(Models, AreDispatchedInTheOrderFirstThenFromTheLastToTheSecond) {
    std::string order;
    std::vector<std::unique_ptr<Hook>> hooks;
    for (const char* name : {"A", "B", "C", "D"}) {
        auto model = NewModel<ModelBase>(name);  // only the queue of changed models keeps it alive
        hooks.push_back(std::make_unique<Hook>(model->PropertyChanged, [&order, name] { order += name; }));
        model->OnPropertyChanged();
    }
    Frames(2);
    // Code must not rely on models being reported in the order in which they changed: the queue A,
    // B, C, D is reported as A, D, C, B.
    EXPECT_EQ(order, "ADCB");
}

TEST_F(Models, ReportEachPropertyOncePerPassAndChangesByListenersInTheNextPass) {
    auto model = NewModel<ModelBase>();
    ChangeRecorder now(model->PropertyChangedImmediate), later(model->PropertyChanged);
    for (const char* name : {"x", "y", "x"})
        model->OnPropertyChanged(name);
    // The immediate event repeats x, while the deferred one below merges both into one.
    EXPECT_THAT(now.Take(), ElementsAre("x", "y", "x"));
    {
        // Raises x while x and y are being reported. The pass under way still ends with x, y, and
        // the new x comes once in a later frame. The block ends the hook before that, or it would
        // raise x again.
        Hook echo(model->PropertyChanged, [&] { model->OnPropertyChanged("x"); });
        Frames();
    }
    EXPECT_THAT(later.Take(), ElementsAre("x", "y"));
    Frames(2);
    EXPECT_THAT(later.Take(), ElementsAre("x"));
}

// The outer call adds a, removes `leaver` and raises the event again. The inner call adds a and c,
// then the outer one goes on with c. This makes "aacc", at which the last listener destroys the
// event while it is still being raised.
TEST_F(Models, ListenersMayRemoveEachOtherRaiseTheEventAgainAndDestroyTheEvent) {
    auto listeners = std::make_unique<Listeners<>>();
    std::string trace;
    // Declared before `first`, whose lambda refers to it, but filled after it, so that it
    // subscribes second and is removed before its turn.
    std::optional<Hook> leaver;
    Hook first(*listeners, [&] {
        trace += 'a';
        Unsubscribe<&Hook::Hear>(*listeners, &*leaver);
        if (trace == "a") (*listeners)();
    });
    leaver.emplace(*listeners, [&] { trace += 'b'; });
    Hook last(*listeners, [&] {
        trace += 'c';
        if (trace == "aacc") listeners = nullptr;
    });
    (*listeners)();
    EXPECT_EQ(trace, "aacc");
}

TEST_F(Models, ReportTheirFirstAndTheirLastUser) {
    auto model = NewModel<ModelBase>();
    std::string trace;
    Hook bound(model->OnBind, [&] { trace += '+'; }), unbound(model->OnUnbind, [&] { trace += '-'; });
    // Proxies and binders are counted together. The first proxy gives +, the binder adds nothing,
    // and it is still a user when the proxy leaves, so only the last decrement gives -.
    model->IncrementProxyCount();
    model->IncrementBinderCount();
    model->DecrementProxyCount();
    EXPECT_EQ(trace, "+");
    model->DecrementBinderCount();
    EXPECT_EQ(trace, "+-");
}

TEST_F(Models, ReturnToThePoolWithTheirLastReferenceAndLeaveNoListeners) {
    // A class of its own gets its own pool from Of, so no other test changes these counts.
    struct Pooled : ModelBase {};
    ModelObjectPool& pool = ModelObjectPool::Of<Pooled>();
    auto model = ModelObjectPool::GetObject<Pooled>();
    ChangeRecorder changes(model->PropertyChangedImmediate);
    model->IncrementBinderCount();
    // Dispose leaves the memory with the model. It reaches the pool when the last reference goes,
    // two lines below.
    model->Dispose();
    EXPECT_EQ(pool.Count(), 0);
    model = nullptr;
    model = ModelObjectPool::GetObject<Pooled>();
    model->OnPropertyChanged();
    EXPECT_EQ(pool.PoolHits(), 1);
    // The listener and the binder belonged to the former model. Neither may show up in the new
    // one, although it has the same memory.
    EXPECT_TRUE(changes.names.empty() && model->IsUnreferenced() && !model->IsDisposed());

    pool.WarmPool(3);
    Bluefinch::Utils::MemoryUtils::LowMemory();
    EXPECT_EQ(pool.Count(), 0);
}

// A class that differs from ModelBase, so that the data action Pick can meet both a fitting and an
// unfitting model.
struct Offer : ModelBase {
    using ModelBase::ModelBase;
};

struct ShopProvider : UIDataProvider {
    void Initialize() override {
        AddModel(NewModel<Offer>("Title"));
        AddLazyInstantiator("Lazy", [this](std::string_view name) { AddModel(NewModel<ModelBase>(name)); });
        AddActionListener<&ShopProvider::OnBuy>("Buy", this);
        AddDataActionListener<&ShopProvider::OnPick>("Pick", this);
    }
    // Calls onBuy before it adds the amount, so a throw leaves `bought` unchanged. If onBuy
    // removes the provider, the sum still uses its memory. The action must carry an int32_t as its
    // first parameter.
    void OnBuy(ActionParams params) {
        onBuy();
        bought += *params.Get<int32_t>(0);
    }
    void OnPick(UIDataKey key, Offer&, ActionParams) { picked = key.ToString(); }

    std::function<void()> onBuy = [] {};
    int bought = 0;
    std::string picked;
};

using Providers = UIDataTest;

TEST_F(Providers, TheNewestProviderWinsAndLivesUntilItsLastRequestEnds) {
    auto older = provider->AddModel(NewModel<ModelBase>("Title"));
    data->AddDataProvider<ShopProvider>();
    data->AddDataProvider<TestDataProvider>();
    data->AddDataProvider<ShopProvider>();
    ModelRef<ModelBase> newer = At<ModelBase>("Title");
    EXPECT_NE(newer.Get(), older.Get());
    EXPECT_TRUE(At<ModelBase>("Lazy"));
    EXPECT_FALSE(At<ModelBase>("Title.Nothing"));

    // Two calls requested ShopProvider, so the first removal ends one request and the second
    // disposes its models. `newer` keeps the model's memory, so that it can still be asked.
    data->RemoveDataProvider<ShopProvider>();
    EXPECT_FALSE(newer->IsDisposed());
    data->RemoveDataProvider<ShopProvider>();
    EXPECT_TRUE(newer->IsDisposed());
    EXPECT_EQ(At<ModelBase>("Title"), older.Get());
    EXPECT_THROW(provider->RemoveModel("Lazy"), std::logic_error);
}

TEST_F(Providers, AnswerActionsUntilTheyAreRemovedEvenByTheirOwnHandler) {
    auto* shop = data->AddDataProvider<ShopProvider>();
    shop->onBuy = [] { throw std::runtime_error("no coins"); };
    actions->TriggerAction("Buy", {1});
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("no coins")));

    shop->onBuy = [&] { data->RemoveDataProvider<ShopProvider>(); };
    ActionDispatcher(*actions, "Buy").TriggerAction({5});
    actions->TriggerAction("Buy", {7});
    // The 1 is missing because onBuy threw before the sum, the 5 is added after the removal, and
    // the 7 finds no listener.
    EXPECT_EQ(shop->bought, 5);
}

TEST_F(Providers, GetNoMoreCallsFromTheMomentInWhichTheyAreRemoved) {
    struct Screen : UIDataProvider {
        void OnRang() { heard += '!'; }
        std::string heard;
    };
    Larkhill::Event<> rang;
    auto* screen = data->AddDataProvider<Screen>();
    // Subscribed before the screen, so the provider is removed during the very call that would
    // have reached it next.
    Hook closer(rang, [&] { data->RemoveDataProvider<Screen>(); });
    Subscribe<&Screen::OnRang>(rang, screen);
    Larkhill::Callback<> answer(screen, &Screen::OnRang);
    rang();
    rang();
    EXPECT_EQ(screen->heard, "");
    // A removed provider can't be reached by a new subscription either, whereas the callback made
    // earlier still calls it.
    Subscribe<&Screen::OnRang>(rang, screen);
    rang();
    EXPECT_EQ(screen->heard, "");
    answer();
    EXPECT_EQ(screen->heard, "!") << "it may have to do something with it all the same";
}

TEST_F(Providers, GetDataActionsOnModelsOfOtherProvidersIfTheClassFits) {
    // The second AddModel is called on the first model, so the key of the offer is "Plain.Offer".
    provider->AddModel(NewModel<ModelBase>("Plain"))->AddModel(NewModel<Offer>("Offer"));
    auto* shop = data->AddDataProvider<ShopProvider>();
    EXPECT_TRUE(Send("Plain.Offer", "Pick"));
    EXPECT_FALSE(Send("Missing", "Pick"));
    EXPECT_FALSE(Send("Plain", "Unknown"));
    // Plain is no Offer, so an error is logged and `picked` keeps the earlier key.
    Send("Plain", "Pick");
    EXPECT_EQ(shop->picked, "Plain.Offer");
    EXPECT_THAT(std::exchange(errors, {}),
                ElementsAre(testing::HasSubstr("Action Pick passed model of ModelBase. Expected Offer")));
}

TEST_F(Providers, TellControlsWhetherAnActionCanBeUsed) {
    using enum ActionContextValue;
    auto model = provider->AddModel(NewModel<ModelBase>("Offer"));
    const UIDataKeyRoot key("Offer");
    std::vector<ActionContextValue> heard;
    DataActionDispatcher dispatcher(*data, "Buy", key,
                                    [&](ActionContext& now) { heard.push_back(now.Context()); });
    dispatcher.FetchContext();
    dispatcher.FetchContext();
    // Spinning replaces this value before the next frame, so the listener never hears Invalid.
    // Blocked comes after the release and isn't heard either.
    model->SetActionContextValue("Buy", Invalid);
    model->SetActionContextValue("Buy", Spinning);
    Frames();
    dispatcher.ReleaseContext();
    model->SetActionContextValue("Buy", Blocked);
    Frames();
    EXPECT_THAT(heard, ElementsAre(Valid, Spinning));
}

TEST_F(Providers, ThatFailToInitializeDisposeTheModelsThatTheyHaveAdded) {
    // Static, because a local class can't use the ordinary local variables of the function around
    // it. The exchange below empties it, so that the model doesn't outlive the test.
    static ModelRef<ModelBase> built;
    struct FailingProvider : UIDataProvider {
        void Initialize() override {
            built = AddModel(NewModel<ModelBase>("Half"));
            throw std::runtime_error("broken");
        }
    };
    EXPECT_THROW(data->AddDataProvider<FailingProvider>(), std::runtime_error);
    EXPECT_TRUE(std::exchange(built, nullptr)->IsDisposed());
    EXPECT_FALSE(At<ModelBase>("Half"));
}

}  // namespace
}  // namespace Tallow
