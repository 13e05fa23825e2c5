#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

// Stores the text of its model. With `setsHeight`, its object has a preferred height of 50, 100 or 150, which
// depends on the model's number.
class TestRow final : public UIBinderBase<PrimitiveModel> {
  public:
    std::string text = "placeholder";
    bool setsHeight = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("setsHeight", &T::setsHeight);
    }

    void Refresh() override;
};

// Has a canvas of 1000 by 1000 pixels, a hand to tap with, and the list model "Items".
class ListsTest : public UIDataTest {
  protected:
    explicit ListsTest(Larkhill::TestModule::Configuration bindMore = {});

    // Puts a template on the canvas, and runs a frame.
    Engine::SceneObject& Show(const std::string& json);
    template <class T>
    T& The() {
        return *Engine::Ref(screen->GetBelow<T>(Engine::Include::Inactive));
    }

    // Adds `count` numbers to the list. The value of each is its index.
    void AddItems(int count);
    // Returns the texts of all active rows, in the order of the tree and separated by blanks.
    std::string Texts() const;
    // Returns the screen rectangle of the row with this text, or nullopt if there is no such row.
    std::optional<Engine::Rect> RectOfRow(int text) const;
    // Records each call of this action, as "name", or as "name:0.5" if it has a number as its parameter.
    // Returns the list of the recorded calls.
    std::vector<std::string>& Record(const std::string& actionName);

    Engine::Ref<Engine::SceneObject> screen;
    ModelRef<ListModelCollection> items;
    Engine::Hand hand;

  private:
    struct ActionRecorder : Larkhill::Object {
        void Hear(std::string_view name, ActionParams params);
        std::vector<std::string> heard;
    };

    ActionRecorder _recorder;
};

}  // namespace Tallow
