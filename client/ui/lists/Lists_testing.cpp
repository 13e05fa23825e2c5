#include "client/ui/lists/Lists_testing.h"

#include <fmt/core.h>

#include "engine/fields/NamedClass.h"
#include "engine/fields/Template.h"
#include "engine/layout/LayoutElement.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

AUTHORED(TestRow);

void TestRow::Refresh() {
    text = DataContext()->AsString();
    if (setsHeight)
        Object().Get<Engine::LayoutElement>()->Set(Engine::Axis::Vertical, &Engine::LayoutSizes::preferred,
                                                   50 + DataContext()->AsInt() % 3 * 50);
}

ListsTest::ListsTest(Larkhill::TestModule::Configuration bindMore) : UIDataTest(std::move(bindMore)) {
    Engine::Screen::Resize(1000, 1000);
    screen = Engine::SceneObject::Create("screen");
    screen->Add<Engine::Canvas>().FitToScreen();
    items = provider->AddModel(ListModelCollection::Create("Items"));
}

Engine::SceneObject& ListsTest::Show(const std::string& json) {
    static int count = 0;
    const std::string address = "prefab.ListsTest" + std::to_string(++count);
    Engine::Assets::AddJson(address, json);
    Engine::SceneObject& shown =
        *Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root(), screen);
    Frames();
    return shown;
}

void ListsTest::AddItems(int count) {
    for (; count > 0; --count)
        items->Add(IntModel::Create("", items->FirstItemDataIndex() + items->Count()));
}

std::string ListsTest::Texts() const {
    std::string texts;
    for (const TestRow* row : screen->GetAllBelow<TestRow>())
        texts += (texts.empty() ? "" : " ") + row->text;
    return texts;
}

std::optional<Engine::Rect> ListsTest::RectOfRow(int text) const {
    for (const TestRow* row : screen->GetAllBelow<TestRow>())
        if (row->text == std::to_string(text)) return Engine::Canvas::ScreenRectOf(row->Object());
    return std::nullopt;
}

std::vector<std::string>& ListsTest::Record(const std::string& actionName) {
    actions->AddActionListener(actionName, UIActionDelegate<&ActionRecorder::Hear>(&_recorder));
    return _recorder.heard;
}

void ListsTest::ActionRecorder::Hear(std::string_view name, ActionParams params) {
    const float* number = params.Get<float>(0);
    heard.push_back(number ? fmt::format("{}:{:g}", name, *number) : std::string(name));
}

}  // namespace Tallow
