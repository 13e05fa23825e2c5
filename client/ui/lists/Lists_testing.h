#pragma once

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"

namespace Tallow {

// Keeps the text of its model. With `setsHeight` its object asks for 50, 100 and 150 in turn, by that number.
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

// A canvas of 1000 by 1000 pixels, a hand, and the list "Items".
class ListsTest : public UIDataTest {
  protected:
    explicit ListsTest(Larkhill::TestModule::Configuration bindMore = {});

    // Puts a template on the canvas, and runs a frame.
    Engine::SceneObject& Show(const std::string& json);
    template <class T>
    T& The() {
        return *Engine::Ref(screen->GetBelow<T>(Engine::Include::Inactive));
    }

    // Adds numbers to the list: that of each item is its index.
    void AddItems(int count);
    // Of all active rows, in the order of the tree and with blanks between them.
    std::string Texts() const;
    // Where the row with this text is on the screen; none if there is no such row.
    std::optional<Engine::Rect> RectOfRow(int text) const;
    // Adds an action to those that are written down, as "name", or "name:0.5" with a number.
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
