#include <nlohmann/json.hpp>

#include "client/content/gameassets/AssetFolders.h"
#include "client/content/localization/BinaryLocFileSerializer.h"
#include "client/content/localization/CompactNumberFormatManager.h"
#include "client/content/localization/FontManager.h"
#include "client/content/localization/Localization_testing.h"
#include "client/content/localization/LocStrings.h"
#include "client/content/localization/SystemLanguageQuerier.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/foundation/util/LocaleUtils.h"
#include "engine/content/Content_testing.h"
#include "engine/content/Installation.h"
#include "engine/fields/Template.h"
#include "engine/platform/GameFolder.h"
#include "engine/text/Font.h"
#include "engine/text/Label.h"

namespace Tallow {
namespace {

using testing::ElementsAre, testing::HasSubstr;

struct Localization : LocalizationTest {
    Localization() { Start(); }

    void SwitchTo(Language language) {
        Texts().SetUserLanguagePreference(language);
        Start();
    }
};

TEST_F(Localization, FillsInParameters) {
    Texts().AddOrUpdateStrings({{"ONE", "{0}"},
                                {"TWO", "{0} and {1}"},
                                {"SUN", "sun"},
                                {"ODD", "{{{0,5:F1}}} {1,-3}|{2:D3}"},
                                {"BAD", "{0"}});
    const std::tuple<const char*, LocParameters, const char*> cases[] = {
        {"ONE:1200", {}, "1,200"},
        {"ONE:0.456", {}, ".46"},
        {"TWO:\"a, b\",SUN", {}, "a, b and sun"},
        {"TWO:ONE:7,\"\\u00e9\\n\"", {}, "7 and é\n"},
        {"TWO", {"one"}, "{0} and {1}"},
        {"ONE", {"{1}"}, "{1}"},
        {"ODD", {2.25, "é", 7}, "{  2.3} é  |007"},
        {"ODD", {1, 2, 3.0}, "{{{0,5:F1}}} {1,-3}|{2:D3}"},
        {"BAD", {1}, "{0"},
    };
    for (const auto& [id, parameters, text] : cases)
        EXPECT_EQ(Texts().Translate(id, parameters), text) << id;
    EXPECT_EQ(Texts().TranslateStringAndParams("TWO", {"SUN", 5000}), "sun and 5,000");

    ParameterizedLocString packed(&Texts(), "TWO");
    packed.AddParam(5, 1);
    packed.AddParam(2, "SUN");
    packed.AddParam(-1, 9);
    EXPECT_EQ(packed.LocalizedString(), "sun and 1");
}

TEST_F(Localization, AMissingTextIsEmptyAndLogged) {
    EXPECT_EQ(Texts().Translate("NOTHING"), "");
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("for NOTHING in English")));
}

TEST_F(Localization, WritesNumbersAsTheLanguageDoes) {
    const DateTime date = DateTime::Of({2026, 3, 9});
    EXPECT_EQ(Texts().LocalizeTime(TimeSpan::FromSeconds(90061)), "25:01:01");
    EXPECT_EQ(Texts().LocalizeNumber(0.0), "");
    EXPECT_EQ(Texts().LocalizeNumber(INT64_MIN), "-9,223,372,036,854,775,808");
    EXPECT_EQ(Texts().LocalizeCurrency(1234.5), "$1,234.50");
    EXPECT_EQ(Texts().LocalizeDate(date), "3/9/2026");

    SwitchTo(Language::SpainSpanish);
    EXPECT_EQ(Texts().LocalizeNumber(5000), "5000");
    EXPECT_EQ(Texts().LocalizeNumber(10000), "10.000");
    Texts().SetCultureInfoOverride(nullptr);
    EXPECT_EQ(Texts().LocalizeNumber(5000), "5.000");

    SwitchTo(Language::Russian);
    EXPECT_EQ(Texts().LocalizeNumber(1234.5f, "N1"), "1\u00a0234,5");
    EXPECT_EQ(Texts().LocalizeDate(date), "09.03.2026");
}

TEST_F(Localization, WritesLargeAmountsShort) {
    auto& numbers = Get<CompactNumberFormatManager>();
    EXPECT_EQ(numbers.FormatShortNumber(12345), "12,345");
    Settle();
    const std::pair<int64_t, const char*> cases[] = {{0, "0"},
                                                     {999, "999"},
                                                     {1000, "1K"},
                                                     {12345, "12.3K"},
                                                     {1050000, "1.05M"},
                                                     {1999999, "1.99M"},
                                                     {999999999, "999M"},
                                                     {-5000, "-5,000"},
                                                     {INT64_MAX, "9,223,372,036B"}};
    for (const auto& [amount, text] : cases)
        EXPECT_EQ(numbers.FormatShortNumber(amount), text);
    EXPECT_EQ(numbers.FormatShortNumber(1234, 4), "1,234");
    EXPECT_EQ(numbers.FormatShortNumber(2.46f, 3, CompactNumberRounding::RoundToClosest, 1), "2.5");
    EXPECT_EQ(numbers.FormatShortNumber(2.46f, 3, CompactNumberRounding::RoundDown, 1), "2.4");
    EXPECT_EQ(numbers.FormatShortNumber(0.125f, 3, CompactNumberRounding::RoundToClosest, 2), "0.12");
}

TEST_F(Localization, SpanishGroupsDigitsFromTenThousandOnWhateverTheNumbersType) {
    SwitchTo(Language::SpainSpanish);
    auto& numbers = Get<CompactNumberFormatManager>();
    for (const auto& [amount, text] : {std::pair{1200, "1200"}, {12000, "12.000"}}) {
        EXPECT_EQ(numbers.FormatShortNumber(int64_t{amount}, 5), text);
        EXPECT_EQ(numbers.FormatShortNumber(float(amount), 5, CompactNumberRounding::RoundToClosest, 1),
                  text);
    }
}

TEST_F(Localization, TheDeviceChoosesTheLanguageUntilThePlayerDoes) {
    using enum Language;
    const std::tuple<const char*, Language, Language> cases[] = {
        {"fr_FR", French, English},
        {"ru_KZ", Russian, Russian},
        {"ru", Russian, Russian},
        {"es-IC", SpainSpanish, SpainSpanish},
        {"es_US", MexicanSpanish, SpainSpanish},
        {"es_AR", InternationalSpanish, SpainSpanish},
        {"pt_AO", BrazilianPortuguese, English},
        {"pt_US", English, English},
        {"C", English, English},
        {"zh_MO", TraditionalChinese, English},
        {"nb_NO", Norwegian, English}};
    for (const auto& [locale, ofDevice, ofGame] : cases) {
        Engine::DeviceLocale::Set(locale);
        EXPECT_EQ(SystemLanguageQuerier::GetSystemLanguage(), ofDevice) << locale;
        EXPECT_EQ(Texts().CheckUserOrDeviceLanguage(), ofGame) << locale;
    }
    EXPECT_THAT(Get<TallowLocalizationUtil>().GetEnabledGameLanguages(),
                ElementsAre(SpainSpanish, Russian, English));
    Get<ILocalPrefs>().SetPlayerId("7");
    SwitchTo(Russian);
    EXPECT_EQ(Texts().Translate("GENERIC_YES"), "Да");
}

TEST_F(Localization, ALabelGetsTheTextAndTheFontOfTheLanguageOnceBothAreLoaded) {
    Texts().SetUserLanguagePreference(Language::Russian);
    AssetsTest::Start([](Larkhill::TestModule& module) { module.Install<LocalizationModule>(); });
    Engine::Assets::AddJson("test.Yes",
                            R"({"components": [{"type": "Label", "text": "?", "font": "font.en-US.Title"},
        {"type": "LocText", "_locId": "GENERIC_YES"}, {"type": "LocalizeFont"}]})");
    const auto& label = *Engine::Instantiate(Engine::Assets::Load<Engine::Template>("test.Yes")->Root())
                             ->Get<Engine::Label>();
    Initialize<BuiltinTranslationInitializer>();
    EXPECT_EQ(label.Text(), "");
    Initialize<BundledLocalizationInitializer>();
    EXPECT_EQ(label.Text(), "Да");
    EXPECT_EQ(label.Format().font->name, "font.ru-RU.Title");
}

TEST_F(Localization, LabelsAreFittedToTheLanguage) {
    SwitchTo(Language::Russian);
    Engine::Assets::AddJson("test.Styled", R"({"components": [
        {"type": "Label", "text": "<b>a</b>", "font": "font.en-US.Body", "size": 40, "style": ["Italic", "LowerCase"]},
        {"type": "FontSizeMatcher", "_labels": ["@small", "@large"]},
        {"type": "FontStyleOverrider",
         "_sizeOverrides": [{"_language": "English", "_size": 1}, {"_language": "Russian", "_size": 30}, {"_language": "Russian", "_size": 2}],
         "_stylesOverrides": [{"_language": "Russian", "_bold": "Set", "_letterType": "UpperCase"}, {"_language": "Russian", "_bold": "Unset"}],
         "_markupsOverrides": [{"_language": "Russian", "_effect": "Bold"},
                               {"_language": "Russian", "_disableInStringId": true},
                               {"_language": "Russian", "_effect": "Italic", "_disableMarkupsMode": "EveryMarkup"}]}],
        "children": [{"id": "small", "components": [{"type": "Label", "size": 24}]}, {"id": "large", "components": [{"type": "Label", "size": 28}]}]})");
    auto styled = Engine::Instantiate(Engine::Assets::Load<Engine::Template>("test.Styled")->Root());
    Settle();
    auto& label = *styled->Get<Engine::Label>();
    EXPECT_EQ(label.Text(), "a");
    EXPECT_EQ(label.Format().size, 30);
    EXPECT_EQ(label.Format().style.bits, Engine::FontStyle::Italic | Engine::FontStyle::UpperCase);
    label.SetText("<b>x <b>y</b> <i>z</i></b>");
    EXPECT_EQ(label.Text(), "x <b>y</b> <i>z</i>");
    EXPECT_EQ(styled->Find("large")->Get<Engine::Label>()->Format().size, 24);
}

TEST_F(Localization, TheFallbackFontsAreDownloadedInTheBackgroundAndUnpackedWhenACharacterNeedsThem) {
    Settle();
    EXPECT_TRUE(Get<FontManager>().OtaFontIsLoaded());
    auto isUnpacked = [](const char* file) {
        return std::filesystem::exists(AssetFolders::ExtractedFile(file));
    };
    for (auto [letter, file] : {std::pair{U'λ', "DejaVuSans.ttf"},
                                {U'न', "Lohit-Devanagari.ttf"},
                                {U'ส', "Loma.ttf"},
                                {U'한', "DroidSansFallback.ttf"},
                                {U'🌻', "NotoColorEmoji.ttf"}}) {
        EXPECT_FALSE(isUnpacked(file)) << file;
        EXPECT_TRUE(std::ranges::any_of(Engine::Font::Fallbacks(), [&](const auto& font) {
            return font->Has(letter);
        })) << file;
        EXPECT_TRUE(isUnpacked(file)) << file;
    }
    Stop();
    EXPECT_TRUE(Engine::Font::Fallbacks().empty());
}

TEST_F(Localization, AFontsNameCannotLeadToAnotherFolder) {
    Engine::Content::TestCatalog()
        .Add("Persistent", "loc.global.Evil.fontfile", "bytes")
        .Add("Persistent", "loc.global.FallbackFontMetadata.json", R"({"type": "FallbackFontMetadata",
             "_sourceFontMetaDatas": [{"_fontAssetAssetName": "loc.global.Evil", "_sourceFontName": "../x"}]})")
        .WriteTo(dataFolder.Path() + "/other");
    Stop();
    Engine::Content::OpenShipped(dataFolder.Path() + "/other");
    AssetsTest::Start([](Larkhill::TestModule& module) { module.Install<LocalizationModule>(); });
    Get<FontManager>().LoadOtaFont();
    Settle();
    EXPECT_FALSE(std::filesystem::exists(dataFolder.Path() + "/EngineCache/x"));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("Corrupted SourceFontMetadata")));
}

TEST_F(Localization, SortsIdsByTheirTexts) {
    Texts().AddOrUpdateStrings({{"A", "zucchini"}, {"B", "Émile"}, {"C", "apple"}, {"D", "APPLE"}});
    std::vector<std::string> ids{"A", "B", "D", "C"};
    std::ranges::stable_sort(ids, LocalizedStringComparer(Texts(), true));
    EXPECT_THAT(ids, ElementsAre("D", "C", "B", "A"));
}

TEST_F(Localization, TheFontsOfEachLanguageHaveAllItsCharacters) {
    for (Language language : Get<TallowLocalizationUtil>().GetEnabledGameLanguages()) {
        SwitchTo(language);
        for (const auto& location :
             *Engine::Content::CurrentCatalog().Locate(Larkhill::EnumUtil::ToString(language))) {
            if (location->ending != ".strings") continue;
            const auto texts =
                nlohmann::json::parse(Engine::Assets::Load<Engine::RawAsset>(location->address)->bytes);
            for (const auto& [id, text] : texts.items()) {
                // Skips the names of the languages, because each is written in the characters of its own
                // language.
                if (id.starts_with("GENERIC_LOCALIZED_LANGUAGE_")) continue;
                const std::u32string letters = std::filesystem::path(text.get<std::string>()).u32string();
                for (const char* font : {"Title", "Body"})
                    for (char32_t letter : letters)
                        EXPECT_TRUE(letter == '\n' || Get<FontManager>().GetFont(font)->Has(letter))
                            << location->address << ": " << id << " has the letter " << uint32_t(letter);
            }
        }
    }
}

TEST_F(Localization, EveryIdThatATemplateNamesHasAText) {
    std::function<void(const nlohmann::json&, const std::string&)> check = [&](const nlohmann::json& value,
                                                                               const std::string& address) {
        if (!value.is_structured()) return;
        for (const auto& [key, member] : value.items()) {
            const std::string id = member.is_string() && Engine::FoldAddress(key).ends_with("locid")
                                       ? member.get<std::string>()
                                       : "";
            const bool isId = !id.empty() && isalpha(uint8_t(id[0]));  // not a template's parameter
            EXPECT_TRUE(!isId || Texts().HasTranslation(id.substr(0, id.find(':'))))
                << address << " names " << id;
            check(member, address);
        }
    };
    std::map<std::string, std::string> bundles;
    for (const auto& location : Engine::Content::CurrentCatalog().All()) {
        if (location->ending != ".json") continue;
        std::string& bundle = bundles[location->bundles[0]->name];
        if (bundle.empty()) bundle = Engine::GameFolder::Read("assets/" + location->bundles[0]->name);
        check(nlohmann::json::parse(bundle.substr(location->offset, location->size), nullptr, true, true),
              location->address);
    }
}

TEST(LocaleUtils, TheNetworksCountryHasPriorityOverTheSystemsCountry) {
    const std::string before = Engine::DeviceLocale::Get();
    Engine::DeviceLocale::Set("fr_FR");
    EXPECT_EQ(LocaleUtils::GetCurrentDeviceLocale(), "FR");
    LocaleUtils::GeoIpCountryCode = "DE";
    EXPECT_EQ(LocaleUtils::GetCurrentDeviceLocale(), "DE");
    EXPECT_FALSE(LocaleUtils::IsCurrentLocaleInList({"FR", "de"}));
    LocaleUtils::GeoIpCountryCode.clear();
    Engine::DeviceLocale::Set(before);
}

TEST(BinaryLocFileSerializer, StoresEachTextOnce) {
    using namespace Fennel::UI::Localization::BinaryLocFileSerializer;
    const std::string bytes = SerializeDictionary({{"A", "é"}, {"B", ""}, {"C", "é"}});
    EXPECT_EQ(bytes, std::string("\2\0é\2\0\1\0A\1\0C\0\0\1\0\1\0B", 19));
    EXPECT_EQ(DeserializeDictionary(bytes), (Table{{"A", "é"}, {"C", "é"}, {"B", ""}}));
    EXPECT_THROW(DeserializeDictionary(bytes.substr(0, 18)), std::out_of_range);
}

}  // namespace
}  // namespace Tallow
