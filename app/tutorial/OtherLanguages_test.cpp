#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/content/localization/Language.h"
#include "engine/content/Installation.h"
#include "engine/core/Scene.h"
#include "engine/fields/Assets.h"
#include "engine/text/Label.h"

namespace Tallow {
namespace {

using Words = std::set<std::string>;

// Returns the words of three or more letters in lower case, without the text's tags.
Words WordsOf(const std::string& text) {
    static const std::regex tags("<[^>]*>"), word("[A-Za-z\x80-\xff]{3,}");
    std::string shown = std::regex_replace(text, tags, "");
    for (char& letter : shown)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    Words words;
    for (std::sregex_iterator found(shown.begin(), shown.end(), word), end; found != end; ++found)
        words.insert(found->str());
    return words;
}

Words WordsOf(Language language) {
    Words words;
    for (const auto& location :
         *Engine::Content::CurrentCatalog().Locate(Larkhill::EnumUtil::ToString(language))) {
        if (location->ending != ".strings") continue;
        const auto texts =
            nlohmann::json::parse(Engine::Assets::Load<Engine::RawAsset>(location->address)->bytes);
        for (const auto& text : texts)
            words.merge(WordsOf(text.get<std::string>()));
    }
    return words;
}

struct Case {
    const char* locale;
    Language language;
    bool hasLatinLetters;
};
void PrintTo(const Case& played, std::ostream* out) { *out << played.locale; }

struct OtherLanguages : PlayedTutorialTest, testing::WithParamInterface<Case> {
    void ReadTables() {
        own = WordsOf(GetParam().language);
        english = WordsOf(Language::English);
    }
    // True if the word is missing in the language's own texts, and either appears in the English texts or has
    // Latin letters although the language uses others.
    bool IsEnglish(const std::string& word) const {
        return !own.contains(word) &&
               (english.contains(word) || (!GetParam().hasLatinLetters && uint8_t(word[0]) < 0x80));
    }

    // Checks all labels but the game's name and the banner that is always English.
    void LookForEnglish() {
        static const std::regex known("Grove Siege™|A HUGE WAVE OF ZOMBIES[^!]*!");
        for (const Engine::Label* label : Engine::Scene::GetAll<Engine::Label>())
            for (const std::string& word : WordsOf(std::regex_replace(label->Text(), known, "")))
                if (IsEnglish(word)) found.insert(label->Text());
    }

    Words own, english;
    std::set<std::string> found;
};
INSTANTIATE_TEST_SUITE_P(, OtherLanguages,
                         testing::Values(Case{"es_ES", Language::SpainSpanish, true},
                                         Case{"ru_RU", Language::Russian, false}),
                         [](const auto& info) { return std::string(info.param.locale, 2); });

TEST_P(OtherLanguages, ANewPlayerMeetsNoEnglish) {
    player.SetLocale(GetParam().locale);
    player.Start();
    player.WaitForScreen("agreement");
    ReadTables();
    LookForEnglish();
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

    // After the tutorials, the game invites the player to the weekly event.
    player.Quit();
    player.SetThrottle("Events", true);
    player.ReachHub();
    player.WaitFor("joinEvent");
    LookForEnglish();
    player.Tap("joinEvent");
    player.WaitFor("eventProgress");
    LookForEnglish();
    EXPECT_THAT(found, testing::IsEmpty());
}

}  // namespace
}  // namespace Tallow
