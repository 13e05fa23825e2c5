/*
 * Sets up and tears down the data service for tests. The constructor boots the injector, adds an
 * empty provider and creates a component that calls Update in each frame. The destructor undoes
 * this and checks that no counted objects are left.
 */
#include "client/ui/core/UIData_testing.h"

#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

namespace {

struct ChangePass final : Engine::Component {
    static constexpr int FrameOrder = INT_MAX;
    void OnFrame(float) override { data->Update(); }
    IUIDataProvidingService* data = nullptr;
};

}  // namespace

UIDataTest::UIDataTest(Larkhill::TestModule::Configuration bindMore) {
    injector = &Larkhill::Boot([&](Larkhill::TestModule& module) {
        module.BindInterfaceFromTo<IUIDataProvidingService, UIDataProvidingService>();
        module.BindInterfaceFromTo<IUIActionRegistry, UIActionRegistry>();
        if (bindMore) bindMore(module);
    });
    // Counted before the provider is added, so a provider that is left over fails the test too.
    _modelsBefore = CountedObject::LiveCount();
    data = injector->Get<IUIDataProvidingService>();
    actions = injector->Get<IUIActionRegistry>();
    provider = data->AddDataProvider<TestDataProvider>();
    Engine::SceneObject::Create("ChangePass").Add<ChangePass>().data = data;
}

UIDataTest::~UIDataTest() {
    // The scene goes first, because its ChangePass component uses the data service.
    while (!Engine::SceneObject::Roots().empty())
        Engine::DestroyNow(*Engine::SceneObject::Roots().front());
    Larkhill::Generation::Current()->Reset();
    // Releases the retired providers, which would otherwise still be counted below.
    data->Update();
    EXPECT_LE(CountedObject::LiveCount(), _modelsBefore) << "models or providers are left";
}

void UIDataTest::Frames(int count) {
    for (int i = 0; i < count; ++i)
        Engine::Step(1 / 30.f);
}

}  // namespace Tallow
