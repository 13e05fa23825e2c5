#include "client/content/localization/TallowLocalizationManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>

#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/CultureInfoOverride.h"
#include "client/content/localization/ILocalizationDebugConfiguration.h"
#include "client/content/localization/SystemLanguageQuerier.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/ByteArrayParser.h"
#include "client/foundation/text/Unicode.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

namespace {

// Splits a line at its commas, except for those in quotes. The quotes stay. A backslash escapes what follows
// it.
std::vector<std::string> SplitLine(std::string_view line) {
    std::vector<std::string> pieces(1);
    bool isInQuotes = false;
    for (size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '\\' && i + 1 < line.size()) {
            const char letter = line[++i];
            uint32_t code = 0;
            if (letter == 'u' && i + 4 < line.size() &&
                std::from_chars(&line[i + 1], line.data() + i + 5, code, 16).ptr == line.data() + i + 5) {
                Vantor::Text::Unicode::Append(pieces.back(), code);
                i += 4;
            } else {
                pieces.back() += letter == 'n' ? '\n' : letter == 't' ? '\t' : letter == 'r' ? '\r' : letter;
            }
        } else if (line[i] == ',' && !isInQuotes) {
            pieces.emplace_back();
        } else {
            isInQuotes ^= line[i] == '"';
            pieces.back() += line[i];
        }
    }
    return pieces;
}

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(" +"), text.size()));
    Number number;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    // Requires a digit at the end, because "INF" and "NAN" may be ids.
    return error == std::errc() && end == text.end() && isdigit(uint8_t(text.back())) ? std::optional(number)
                                                                                      : std::nullopt;
}

}  // namespace

INJECT_FIELDS(TallowLocalizationManager, Larkhill::Object, _localizationDebugConfiguration, _assetManager,
              _namedValueService, _localizationUtil, _gameEventManager)

void TallowLocalizationManager::PostConstruct() {
    Subscribe<&TallowLocalizationManager::OnBundledFontLoaded>(_gameEventManager,
                                                               GameEvents::Fonts::BundledFontLoaded, this);
    EvaluateCurrentLanguage();
}

void TallowLocalizationManager::OnBundledFontLoaded() {
    _bundledFontIsLoaded = true;
    ForceRefresh();
}

// ---- Texts

std::string TallowLocalizationManager::GetLocalizedString(std::string_view id) const {
    const auto found = _locStrings.find(id);
    if (found == _locStrings.end() || found->second.empty())
        return _localizationDebugConfiguration->GetDebugStringForMissingLocalization(id, _currentLanguage);
    return _localizationDebugConfiguration->TryGetDebugStringForAvailableLocalization(id, found->second)
        .value_or(found->second);
}

LocParameter TallowLocalizationManager::ReadInlineParameter(const std::string& piece) const {
    if (piece.size() >= 2 && piece.front() == '"' && piece.back() == '"')
        return piece.substr(1, piece.size() - 2);
    if (const auto integer = ParseWhole<int64_t>(piece)) return LocalizeNumber(*integer);
    if (const auto real = ParseWhole<double>(piece)) return LocalizeNumber(*real);
    return Translate(piece);
}

std::string TallowLocalizationManager::Translate(std::string_view id, const LocParameters& parameters) const {
    if (const size_t colon = id.find(':'); colon != id.npos && parameters.empty()) {
        LocParameters inlineParameters;
        for (const std::string& piece : SplitLine(id.substr(colon + 1)))
            inlineParameters.push_back(ReadInlineParameter(piece));
        return Translate(id.substr(0, colon), inlineParameters);
    }
    const std::string text = GetLocalizedString(id);
    return parameters.empty() ? text : FormatComposite(text, parameters, Culture::OfDevice()).value_or(text);
}

std::string TallowLocalizationManager::TranslateStringAndParams(std::string_view id,
                                                                const LocParameters& parameters) const {
    LocParameters localized = parameters;
    for (LocParameter& parameter : localized) {
        if (const auto* integer = std::get_if<int32_t>(&parameter))
            parameter = LocalizeNumber(*integer);
        else if (const auto* real = std::get_if<double>(&parameter))
            parameter = LocalizeNumber(*real);
        else if (const auto* text = std::get_if<std::string>(&parameter))
            parameter = Translate(*text);
    }
    return Translate(id, localized);
}

// ---- Numbers

std::string TallowLocalizationManager::LocalizeNumber(int64_t value) const {
    return *_culture.FormatNumber(
        value, _cultureInfoOverride && _cultureInfoOverride->IsUngrouped(value) ? "D" : "n0");
}

std::string TallowLocalizationManager::LocalizeNumber(float value, std::string_view format) const {
    // Uses the shortest digits of the float, so that 0.1f is 0.1 and not 0.100000001.
    return _culture.FormatNumber(ParseWhole<double>(fmt::format("{}", value)).value_or(value), format)
        .value_or("");
}

std::string TallowLocalizationManager::LocalizeNumber(double value) const {
    return *Culture::OfDevice().FormatNumber(value, "#,#.##");
}

std::string TallowLocalizationManager::LocalizeInteger(std::string_view format, int64_t value) const {
    return FormatComposite(format, {LocalizeNumber(value)}, _culture).value_or("");
}

std::string TallowLocalizationManager::LocalizeTime(TimeSpan span) const {
    const int64_t seconds = span.Ticks / TimeSpan::TicksPerSecond;
    return *FormatComposite("{0:0}:{1:00}:{2:00}", {seconds / 3600, seconds / 60 % 60, seconds % 60},
                            _culture);
}

void TallowLocalizationManager::SetCultureInfoOverride(
    std::shared_ptr<const CultureInfoOverride> cultureOverride) {
    _cultureInfoOverride = std::move(cultureOverride);
    _culture = Culture::Of(LocalizationHelpers::LocaleOf(_currentLanguage));
    if (_cultureInfoOverride) _cultureInfoOverride->ApplyTo(_culture);
}

// ---- The language, and its sources

Language TallowLocalizationManager::CheckUserOrDeviceLanguage() const {
    std::optional<Language> language = _localizationUtil->TryGetUserPreferredLanguage();
    if (!language && _namedValueService->IsEnabled(NamedThrottles::SystemLanguageQuerierEnabled))
        language = SystemLanguageQuerier::GetSystemLanguage();
    const auto isEnabled = [this](Language it) { return _localizationUtil->IsEnabledGameLanguage(it); };
    if (!language || isEnabled(*language)) return language.value_or(Language::English);
    // If the player's kind of Spanish is disabled, chooses another kind rather than English.
    constexpr Language kSpanish[] = {Language::SpainSpanish, Language::InternationalSpanish,
                                     Language::MexicanSpanish};
    const bool isSpanish = std::ranges::count(kSpanish, *language);
    const auto* other = std::ranges::find_if(kSpanish, isEnabled);
    return isSpanish && other != std::end(kSpanish) ? *other : Language::English;
}

void TallowLocalizationManager::EvaluateCurrentLanguage() {
    const Language before = std::exchange(_currentLanguage, CheckUserOrDeviceLanguage());
    SetCultureInfoOverride(before == _currentLanguage ? _cultureInfoOverride : nullptr);
    if (before != _currentLanguage) ForceRefresh();
}

void TallowLocalizationManager::SetUserLanguagePreference(Language language) {
    _localizationUtil->SetUserLanguagePreference(language);
}

void TallowLocalizationManager::AddOrUpdateStrings(const StringMap<std::string>& strings) {
    for (const auto& [id, text] : strings)
        _locStrings[id] = text;
    ForceRefresh();
}

// Does not use the asset manager, which has not started yet. The catalog is open from the program's start.
void TallowLocalizationManager::LoadBuiltinStrings() {
    const std::string address = TallowLocalizationUtil::GetAssetName(_currentLanguage, "BuiltinStrings");
    if (Engine::Assets::Exists(address))
        Vantor::Text::ByteArrayParser::FillFromJsonStringArray(
            Engine::Assets::Load<Engine::RawAsset>(address)->bytes, _locStrings);
    ForceRefresh();
}

void TallowLocalizationManager::LoadBundledStrings(Larkhill::Callback<> onMerged) {
    LoadStringsFromAssetBundle({TallowLocalizationUtil::kBootTranslations}, std::move(onMerged));
}

void TallowLocalizationManager::LoadOTAStrings(Larkhill::Callback<> onMerged) {
    LoadStringsFromAssetBundle(
        {"GameTranslations", "MTXTranslations", "ReleaseTranslations", "SuperTranslations"},
        std::move(onMerged));
}

void TallowLocalizationManager::LoadStringsFromAssetBundle(std::initializer_list<const char*> files,
                                                           Larkhill::Callback<> onMerged) {
    AssetRequest request;
    for (const char* file : files)
        request.AddAsset(TallowLocalizationUtil::GetAssetName(_currentLanguage, file));
    auto merge = [this, onMerged = std::move(onMerged)](ResourceCollection collection) mutable {
        for (const auto& [address, handles] : collection)
            if (const auto file = handles.front().Resource<Engine::RawAsset>())
                Vantor::Text::ByteArrayParser::FillFromJsonStringArray(file->bytes, _locStrings);
        collection.ReleaseAll();
        ForceRefresh();
        onMerged();
    };
    _assetManager->GetAssets(request, std::move(merge), [](const ResourceError& error) {
        TallowLog::Error(LogCategory::Localization,
                         fmt::format("Failed to load loc file {} from asset bundle! Error code: {}; Error "
                                     "message: {}. This will block boot!",
                                     error.ResourceName, error.ErrorCode, error.ErrorMessage));
    });
}

}  // namespace Tallow
