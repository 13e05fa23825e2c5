#include <regex>
#include <set>

#include "app/tutorial/Lessons_testing.h"
#include "engine/core/Scene.h"
#include "engine/text/Label.h"

namespace Tallow {
namespace {

struct OtherLanguages : LessonsTest {
    // Texts on the screen with a word of Latin letters, but for names and for the banner that is always English.
    void LookForEnglish() {
        static const std::regex tags("<[^>]*>"),
            names("Grove Siege|Vantor|cookie|A HUGE WAVE OF ZOMBIES[^!]*!"), word("[A-Za-z]{3,}");
        for (const Engine::Label* label : Engine::Scene::GetAll<Engine::Label>()) {
            const std::string text = std::regex_replace(label->Text(), tags, "");
            if (std::regex_search(std::regex_replace(text, names, ""), word)) english.insert(text);
        }
    }

    std::set<std::string> english;
};

TEST_F(OtherLanguages, ANewPlayerMeetsNoEnglish) {
    player.SetLocale("ru_RU");
    player.Start();
    player.WaitForScreen("agreement");
    LookForEnglish();
    player.SavePicture("agreement-ru");
    player.Tap("accept");
    player.WaitForScreen("home");

    pupil.OnStep = [&](const Pupil::Step&) { LookForEnglish(); };
    for (int level = 1; level <= 5; ++level) {
        SCOPED_TRACE(level);
        pupil.EnterLevel();
        LookForEnglish();
        pupil.PlayLevel(20);
        LookForEnglish();
        LawnHand::Scene().WinGame();
        player.WaitForScreen("win");
        LookForEnglish();
        player.Tap("collect");
        player.WaitForScreen("landing");
        LookForEnglish();
    }
    EXPECT_THAT(english, testing::IsEmpty());
}

}  // namespace
}  // namespace Tallow
