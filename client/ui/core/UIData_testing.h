#pragma once

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/core/UIDataProvidingService.h"

namespace Tallow {

// An empty provider. A test adds the models that it needs.
struct TestDataProvider : UIDataProvider {};

// The base of tests for models, providers and binders. It has the data service and the action registry, but
// no layers or panels. The test fails if a model is still alive at its end.
class UIDataTest : public ClientTest {
  protected:
    // `bindMore` binds the other services that the test needs.
    explicit UIDataTest(Larkhill::TestModule::Configuration bindMore = {});
    ~UIDataTest() override;

    void Frames(int count = 1);  // runs frames, which also report the models' changes

    template <class T>
    T* At(std::string_view key) {
        return data->TryGetModel<T>(UIDataKeyRoot(key));
    }
    bool Send(std::string_view key, std::string_view action, ActionParams params = {}) {
        return data->HandleDataAction(UIDataKeyRoot(key).GetFullKey(), action, params);
    }

    Larkhill::Injector* injector = nullptr;
    IUIDataProvidingService* data = nullptr;
    IUIActionRegistry* actions = nullptr;
    TestDataProvider* provider = nullptr;

  private:
    int _modelsBefore = 0;
};

// Records the names of the properties that a model reports as changed.
struct ChangeRecorder : Larkhill::Object {
    explicit ChangeRecorder(Listeners<std::string_view>& changes) {
        Subscribe<&ChangeRecorder::Hear>(changes, this);
    }
    void Hear(std::string_view name) { names.emplace_back(name); }
    std::vector<std::string> Take() { return std::exchange(names, {}); }

    std::vector<std::string> names;
};

}  // namespace Tallow
