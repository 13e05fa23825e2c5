/*
 * Drives the propagation layer through one late update at a time and checks what listeners hear.
 * Items put into `source` are announced to the PlantManager, which multiplies them by ten and
 * announces them to `garden`; queued post-propagation actions run after both. The fixture does the
 * wiring and the Initialize calls, so a test only changes a source and compares the text that
 * LateFrame returns. Sources that a test creates itself need their own Initialize before they
 * announce anything.
 */
#include <gtest/gtest.h>

#include <functional>
#include <string>

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/propagation/BaseSimpleDataPropagator.h"
#include "client/foundation/propagation/PostDataPropagationEventDispatcher.h"
#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"

namespace Tallow {
namespace {

using namespace Larkhill;

using Ints = std::vector<int>;

class Frames final : public Object, public IFrameEventNotifierSystem {};

class PlantSource final : public BaseGameDataSource<int> {
  public:
    using BaseGameDataSource<int>::AddUpdatedItem;
};

class IPlantManager : public virtual IDataPropagator<int> {};
class PlantManager final : public BaseGameDataManager<int>, public IPlantManager {
    using Base = BaseGameDataManager<int>;
    INJECTABLE(Base, _source);

  public:
    void OnInitialize() override { Subscribe<&PlantManager::OnSource>(_source->DataUpdated(), this); }

  private:
    // The factor shows in the log which way an item came: 1 logged as 10 went through the manager,
    // 1 logged as 1 came straight from the source.
    void OnSource(const Ints& plants) {
        for (int plant : plants)
            AddUpdatedItem(plant * 10);
    }
    PlantSource* _source = nullptr;
};

class Api final : public PostDataPropagationEventDispatcher {
  public:
    using PostDataPropagationEventDispatcher::EnqueuePostPropagationEvent;
};

// Records the announcements that it gets, then calls the test's `reaction`.
class Garden final : public Object {
  public:
    std::function<void()> reaction = [] {};
    std::string log;

    // Each call writes one pair of brackets, so the log shows which items came together: 10 and 20
    // in one announcement give "[10 20 ]", in two "[10 ][20 ]".
    void OnPlants(const Ints& plants) {
        log += '[';
        for (int plant : plants)
            log += std::to_string(plant) + ' ';
        log += ']';
        // Takes the reaction out before calling it, so that it runs once, even if it throws or
        // causes another announcement.
        std::exchange(reaction, [] {})();
    }
    void OnText(const std::string& text) { log += text; }
};

class PropagationTest : public testing::Test {
  protected:
    PropagationTest() {
        Injector& injector = Boot([](TestModule& m) {
            m.BindInterfaceFromTo<IFrameEventNotifierSystem, Frames>();
            m.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
                .AndShareBindingWith<DataPropagationEventDispatcher>();
            m.BindConcreteType<PlantSource>();
            m.BindInterfaceFromTo<IPlantManager, PlantManager>().AndShareBindingWith<PlantManager>();
            m.BindConcreteType<Api>();
        });
        frames = injector.Get<IFrameEventNotifierSystem>();
        source = injector.Get<PlantSource>();
        api = injector.Get<Api>();
        injector.Get<DataPropagationEventDispatcher>()->Initialize({});
        injector.Get<PlantManager>()->Initialize({});
        source->Initialize({});
        plants = injector.Get<IPlantManager>();
        Subscribe<&Garden::OnPlants>(plants->DataUpdated(), &garden);
    }

    // Raises OnLateUpdate, and returns the announcements that `garden` has recorded.
    std::string LateFrame() {
        frames->OnLateUpdate();
        return std::exchange(garden.log, "");
    }

    IFrameEventNotifierSystem* frames;
    PlantSource* source;
    IPlantManager* plants;
    Api* api;
    Garden garden;
};

TEST_F(PropagationTest, ReachesTheLowerLayersInTheSameLateFrame) {
    source->AddUpdatedItem(1);
    source->AddUpdatedItem(2);
    source->AddUpdatedItem(1);
    EXPECT_EQ(LateFrame(), "[10 20 10 ]");
    EXPECT_EQ(LateFrame(), "");

    // By the time `garden` hears of 30, the source has had its turn, so 4 waits for the next
    // frame.
    garden.reaction = [&] { source->AddUpdatedItem(4); };
    source->AddUpdatedItem(3);
    EXPECT_EQ(LateFrame(), "[30 ]");
    EXPECT_EQ(LateFrame(), "[40 ]");
}

TEST_F(PropagationTest, LosesNothingWhenAListenerChangesItsSourceOrThrows) {
    Garden troublemaker, other;
    Subscribe<&Garden::OnPlants>(source->DataUpdated(), &troublemaker);
    Subscribe<&Garden::OnPlants>(source->DataUpdated(), &other);
    // The exception must not keep the announcement from `other`, and the item added in the middle
    // of it must come in the next frame.
    troublemaker.reaction = [&] {
        source->AddUpdatedItem(2);
        throw std::runtime_error("weeds");
    };
    source->AddUpdatedItem(1);
    EXPECT_EQ(LateFrame(), "[10 ]");
    EXPECT_EQ(LateFrame(), "[20 ]");
    EXPECT_EQ(other.log, "[1 ][2 ]");
}

TEST_F(PropagationTest, RunsPostPropagationActionsAfterAllAnnouncements) {
    auto say = [&](const char* text) -> Callback<> { return [&, text] { garden.log += text; }; };
    source->AddUpdatedItem(1);
    api->EnqueuePostPropagationEvent([] { throw std::runtime_error("no answer"); });
    // Queues its action while the queue is being run. The new action goes behind "first ", which
    // already waits, but still runs in this frame.
    api->EnqueuePostPropagationEvent([&] { api->EnqueuePostPropagationEvent(say("second ")); });
    api->EnqueuePostPropagationEvent(say("first "));
    EXPECT_EQ(LateFrame(), "[10 ]first second ");
    EXPECT_EQ(LateFrame(), "");
}

TEST_F(PropagationTest, AnUninitializedSourceAnnouncesNothingUntilItIsInitializedAgain) {
    // The fixture has initialized the source already. A single Uninitialize must undo both calls,
    // so they are not counted.
    source->Initialize({});
    source->Uninitialize();
    source->AddUpdatedItem(1);
    EXPECT_EQ(LateFrame(), "");

    // The item added in between was kept, and is announced after this. If the two calls gave the
    // source two turns, the meddler's 2 would already be announced in the same frame.
    source->Initialize({});
    source->Initialize({});
    Garden meddler;
    Subscribe<&Garden::OnPlants>(source->DataUpdated(), &meddler);
    meddler.reaction = [&] { source->AddUpdatedItem(2); };
    EXPECT_EQ(LateFrame(), "[10 ]") << "it has one turn in a frame";
    EXPECT_EQ(LateFrame(), "[20 ]");
}

class Prices final : public BaseDictionaryGameDataSource<int, int> {};

TEST_F(PropagationTest, ADictionaryAnnouncesTheKeysThatChanged) {
    Owned<Prices> prices = New<Prices>();
    prices->Initialize({});
    Subscribe<&Garden::OnPlants>(prices->DataUpdated(), &garden);
    prices->Update({});
    EXPECT_EQ(LateFrame(), "");
    // A key is listed once per change: 2 for the update and again for its removal. Removing the
    // unknown key 3 adds nothing.
    prices->Update({{2, 200}, {1, 100}});
    prices->Remove(2);
    prices->Remove(3);
    EXPECT_EQ(LateFrame(), "[2 1 2 ]");
    // Key 1 is still held and is dropped here, but only the new key is announced.
    prices->Override({{4, 400}});
    EXPECT_EQ(LateFrame(), "[4 ]");
    prices->Clear();
    EXPECT_EQ(LateFrame(), "[4 ]");
    // Unlike the empty Update above, an empty Override does announce, with no keys.
    prices->Override({});
    EXPECT_EQ(LateFrame(), "[]");
}

// Treats two numbers as the same item if they differ only in their last digit.
class Shelf final : public SimpleListBaseGameDataSource<int> {
    bool CompareMessage(const int& existing, const int& message) const override {
        return existing / 10 == message / 10;
    }
};

TEST_F(PropagationTest, AListReplacesAnItemByANewVersionOfIt) {
    Owned<Shelf> shelf = New<Shelf>();
    shelf->Initialize({});
    Subscribe<&Garden::OnPlants>(shelf->DataUpdated(), &garden);
    shelf->Override({11, 21});
    EXPECT_EQ(LateFrame(), "[11 21 ]");
    // 22 / 10 and 21 / 10 are both 2, so 22 takes the place of 21; 31 matches nothing and goes to
    // the end.
    shelf->Update({22, 31});
    EXPECT_EQ(shelf->DataList(), Ints({11, 22, 31}));
    EXPECT_EQ(LateFrame(), "[22 31 ]");
    shelf->Override({41});
    EXPECT_EQ(LateFrame(), "[11 22 31 41 ]");
}

class Notice final : public BaseSimpleGameDataSource<std::string> {
  public:
    using BaseSimpleGameDataSource<std::string>::SetUpdatedItem;
};

TEST_F(PropagationTest, ASingleValueIsAnnouncedAsItWasSetLast) {
    Owned<Notice> notice = New<Notice>();
    Subscribe<&Garden::OnText>(notice->DataUpdated(), &garden);
    // Set before Initialize, so the next frame announces nothing, and "two " then replaces it.
    notice->SetUpdatedItem("one ");
    EXPECT_EQ(LateFrame(), "");
    notice->Initialize({});
    notice->SetUpdatedItem("two ");
    EXPECT_EQ(LateFrame(), "two ");
}

}  // namespace
}  // namespace Tallow
