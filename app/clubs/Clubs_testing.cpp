#include "app/clubs/Clubs_testing.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

std::vector<std::string> ClubsTest::ReadAll(std::string_view name) {
    std::vector<std::string> texts;
    for (Engine::SceneObject* object : Engine::Hand::FindAll(name))
        texts.push_back(object->Get<Engine::Label>()->Text());
    return texts;
}

void ClubsTest::WaitForText(std::string_view name, const std::string& part) {
    player.WaitUntil(std::string(name) + " to say " + part, [&] {
        return std::ranges::any_of(
            ReadAll(name), [&](const std::string& text) { return text.find(part) != std::string::npos; });
    });
}

void ClubsTest::TapBeside(std::string_view label, const std::string& text, std::string_view button) {
    WaitForText(label, text);
    player.Rest();
    const auto labels = Engine::Hand::FindAll(label);
    const auto says = [&](Engine::SceneObject* object) {
        return object->Get<Engine::Label>()->Text().find(text) != std::string::npos;
    };
    const auto centre = [](Engine::SceneObject* object) {
        return Engine::Canvas::ScreenRectOf(*object).Center();
    };
    const float height = centre(*std::ranges::find_if(labels, says)).y;
    const auto distance = [&](Engine::SceneObject* object) { return std::abs(centre(object).y - height); };
    player.Hand().Tap(label == button ? centre(*std::ranges::find_if(labels, says))
                                      : Engine::Hand::PointOf(
                                            *std::ranges::min(Engine::Hand::FindAll(button), {}, distance)));
}

}  // namespace Tallow
