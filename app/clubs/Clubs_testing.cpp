#include "app/clubs/Clubs_testing.h"
#include "client/ui/interaction/InputGate.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

std::vector<std::string> ClubsTest::ReadAll(std::string_view name) {
    std::vector<std::string> texts;
    for (Engine::SceneObject* object : Engine::Hand::FindAll(name))
        texts.push_back(object->Get<Engine::Label>()->Text());
    return texts;
}

std::vector<std::string> ClubsTest::ReadOpenRequests() {
    std::vector<std::string> names;
    for (const Engine::SceneObject* requester : Engine::Hand::FindAll("requester"))
        if (requester->Parent()->Find("approve")) names.push_back(requester->Get<Engine::Label>()->Text());
    return names;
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
    const auto centre = [](const Engine::SceneObject* object) {
        return Engine::Canvas::ScreenRectOf(*object).Center();
    };
    const auto says = [&](const Engine::SceneObject* object) {
        return object->Get<Engine::Label>()->Text().find(text) != std::string::npos;
    };
    const auto findButton = [&] {
        const auto labels = Engine::Hand::FindAll(label);
        Engine::SceneObject* const labelled = *std::ranges::find_if(labels, says);
        if (label == button) return labelled;
        return std::ranges::min(Engine::Hand::FindAll(button), {}, [&](const Engine::SceneObject* object) {
            return std::abs(centre(object).y - centre(labelled).y);
        });
    };
    // A list whose rows have just moved ignores taps.
    player.WaitUntil("a look at the rows",
                     [&] { return Player::Get<InputGate>().HasBeenSeen(*findButton()); });
    player.Hand().Tap(label == button ? centre(findButton()) : Engine::Hand::PointOf(*findButton()));
}

}  // namespace Tallow
