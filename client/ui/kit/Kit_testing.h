#pragma once

#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/root/UI_testing.h"

namespace Tallow {

// Holds a test's models, and records the calls of the actions whose names are passed to Hear and HearData.
class RecordingProvider final : public UIDataProvider {
  public:
    void Hear(std::initializer_list<const char*> actionNames);
    void HearData(const char* actionName);
    // Returns all actions since the last call, as "Buy(5) Pick@Items[2]".
    std::string TakeHeard() { return std::exchange(_heard, {}); }

  private:
    void OnAction(std::string_view name, ActionParams params);
    void OnDataAction(UIDataKey key, ModelBase&, ActionParams params);

    std::string _heard, _dataActionName;
};

// The real UI with the kit, for tests of binders, widgets and templates.
class KitTest : public UITest {
  protected:
    explicit KitTest(const Larkhill::TestModule::Configuration& configure = {});
    ~KitTest() override;

    // Puts a template on the main layer, and runs the frames in which it binds and is laid out.
    Engine::SceneObject& Show(const std::string& json);
    // Returns the first component of this type in `shown`.
    template <class T>
    T& The() {
        return *Engine::Ref(shown->GetBelow<T>(Engine::Include::Inactive));
    }
    static bool IsShown(std::string_view name) { return !Engine::Hand::FindAll(name).empty(); }
    static void AddTexts(const std::map<std::string, std::string>& texts);
    // Saves a picture of the screen if the variable PICTURES names a folder.
    static void KeepPicture(const std::string& name);

    template <class Model, class... Arguments>
    Model& Add(Arguments&&... arguments) {
        return *provider->AddModel(NewModel<Model>(std::forward<Arguments>(arguments)...));
    }

    RecordingProvider* provider = nullptr;
    Engine::Ref<Engine::SceneObject> shown;
};

}  // namespace Tallow
