/*
 * Keeps the fonts and materials of the current language under their English names, and registers
 * fallback fonts with the engine for characters those lack. LoadBundledFont fetches the metadata
 * of the languages in use, and TakeFontSet enters each result. The larger fallback fonts come
 * separately through LoadOtaFont, after either a background or a blocking download; two named
 * values decide which. Loading is done through callbacks, so results may arrive after the method
 * that asked for them has returned.
 */
#include "client/content/localization/FontManager.h"

#include <fmt/format.h>

#include <set>

#include "client/content/gameassets/AssetFolders.h"
#include "client/content/localization/FontMetadata.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/TallowLocalizationUtil.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/namedvalues/INamedValueService.h"
#include "engine/content/Catalog.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(LocalizeFontMetadata);
AUTHORED(FallbackFontMetadata);

namespace {

void LogFontError(const std::string& message) { TallowLog::Error(LogCategory::Localization, message); }

// Keeps what follows the last dot, so "a.b.Title" becomes "Title". A name without a dot stays
// whole, as npos + 1 is 0. Storing and looking up both use this, so the two sides agree.
std::string RemoveFormat(std::string_view name) { return std::string(name.substr(name.rfind('.') + 1)); }

std::string MetadataNameOf(Language language) {
    return TallowLocalizationUtil::GetAssetName(TallowLocalizationUtil::GetBundledLanguage(language),
                                                "GameLocalizeFontMetadata");
}

// The source name becomes the name of a file on disk in Unpack, so it must not contain a path.
bool IsValid(const SourceFontMetadata& source) {
    return !source._fontAssetAssetName.empty() && Engine::Content::IsPlainFileName(source._sourceFontName);
}

// "Abc.ttf" becomes "loc.global.UGCAbc". Fallback references find their font by this name.
std::string DynamicFontNameOf(const SourceFontMetadata& source) {
    return "loc.global.UGC" + source._sourceFontName.substr(0, source._sourceFontName.rfind('.'));
}

// Writes the font to a file, and returns the file's path. An existing file may come from an older catalog, so
// it is only kept if it has the same bytes.
std::string Unpack(const SourceFontMetadata& source) {
    return AssetFolders::Extract(source._sourceFontName,
                                 Engine::Assets::Load<Engine::RawAsset>(source._fontAssetAssetName)->bytes);
}

}  // namespace

INJECT_FIELDS(FontManager, Larkhill::Object, _assetManager, _localizationManager, _namedValueService,
              _gameEventManager, _localizationUtil)

std::shared_ptr<const Engine::Font> FontManager::GetFont(std::string_view name) const {
    const auto found = _fonts.find(RemoveFormat(name));
    return found == _fonts.end() ? nullptr : found->second;
}

std::shared_ptr<const Engine::FontMaterial> FontManager::GetMaterial(std::string_view name) const {
    const auto found = _materials.find(RemoveFormat(name));
    return found == _materials.end() ? nullptr : found->second;
}

// The fallback list belongs to Engine::Font and not to this object, so it has to be emptied
// explicitly.
void FontManager::OnAppReset() { Engine::Font::ClearFallbacks(); }

// ---- The fonts of the languages

void FontManager::LoadBundledFont(Larkhill::Callback<> onLoaded) {
    // The current language is always wanted. The set merges enabled languages that share a bundled
    // one.
    std::set<Language> languages{_localizationManager->CurrentLanguage()};
    if (_namedValueService->IsEnabled(NamedThrottles::StaticFallbackFontsEnabled))
        for (Language language : _localizationUtil->GetEnabledGameLanguages())
            languages.insert(TallowLocalizationUtil::GetBundledLanguage(language));

    // Fallbacks must be withdrawn before the entries are erased, because the entries hold the
    // fonts to withdraw.
    for (const auto& [language, fonts] : _loadedBundledLanguages)
        if (!languages.contains(language))
            for (const auto& font : fonts)
                Engine::Font::RemoveFallback(*font);
    std::erase_if(_loadedBundledLanguages,
                  [&](const auto& loaded) { return !languages.contains(loaded.first); });
    // From here on, the set holds only the languages that still have to be fetched.
    std::erase_if(languages,
                  [this](Language language) { return _loadedBundledLanguages.contains(language); });
    // With nothing to fetch, the callback runs before this method returns.
    if (languages.empty()) return onLoaded();

    AssetRequest request;
    for (Language language : languages)
        request.AddAsset(MetadataNameOf(language));
    // The languages are copied into the callback, since it can run after this method has ended. A
    // language without metadata is logged by TakeFontSet and doesn't hold back onLoaded.
    auto take = [this, languages, onLoaded = std::move(onLoaded)](ResourceCollection collection) mutable {
        for (Language language : languages)
            TakeFontSet(language, collection.GetFirst(MetadataNameOf(language)));
        collection.ReleaseAll();
        onLoaded();
    };
    // If the whole request fails, onLoaded is not called, so a caller that waits for it doesn't
    // continue.
    _assetManager->GetAssets(request, std::move(take), [](const ResourceError& error) {
        LogFontError(fmt::format(
            "Failed to load LocalizeFontMetadata mapping asset. This will block boot! \nError:\n{} | {}",
            error.ErrorCode, error.ErrorMessage));
    });
}

void FontManager::TakeFontSet(Language language, const ResourceHandle& handle) {
    const auto metadata = handle.Resource<LocalizeFontMetadata>();
    if (!metadata)
        return LogFontError(fmt::format(
            "Failed to find LocalizeFontMetadata asset for supported language : {}\nAsset name : {}.",
            Larkhill::EnumUtil::ToString(language), MetadataNameOf(language)));
    // Creating the entry is what marks the language as loaded. A language without metadata
    // returned above, so the next LoadBundledFont asks for it again.
    auto& fonts = _loadedBundledLanguages[language];
    for (const LocalizedFont& font : metadata->_fonts)
        if (font._font) Engine::Font::AddFallback(fonts.emplace_back(font._font));
    // Fonts of other languages serve only as fallbacks. The current language is read anew here,
    // because it may have changed since the request.
    if (language != _localizationManager->CurrentLanguage()) return;

    // Every language uses the same English names, so a new language replaces the entries and
    // callers can keep asking for the same name.
    for (const LocalizedFont& font : metadata->_fonts)
        _fonts[RemoveFormat(font._englishName)] = font._font;
    for (const LocalizedMaterial& material : metadata->_materials)
        _materials[RemoveFormat(material._englishName)] = material._material;
    // Sent after both maps are filled, so listeners can fetch fonts and materials at once.
    FontsChanged();
}

// ---- The fallback fonts

bool FontManager::IsBackgroundOtaFontDownloadEnabled() const {
    return _namedValueService->IsEnabled(NamedThrottles::BackgroundOtaFontDownloadEnabled) &&
           _namedValueService->IsEnabled(NamedThrottles::DynamicFallbackFontsEnabled);
}

// This and TryLoadOtaFontForBlockingDownload check the same condition in opposite ways, so only
// one of the two routes loads the fonts.
void FontManager::StartBackgroundOtaFontDownload() {
    if (IsBackgroundOtaFontDownloadEnabled() && !_otaFontIsLoaded)
        _assetManager->DownloadAssetsNonBlocking(AssetSet::FallbackFonts, [this] { LoadOtaFont(); });
}

// Nullopt means that the blocking download can leave the fallback fonts out, because the
// background download fetches them.
std::optional<AssetSet> FontManager::TryGetBlockingDownloadFonts() const {
    return IsBackgroundOtaFontDownloadEnabled() ? std::nullopt : std::optional(AssetSet::FallbackFonts);
}

// True means that loading was requested, not that it has finished.
bool FontManager::TryLoadOtaFontForBlockingDownload() {
    if (IsBackgroundOtaFontDownloadEnabled()) return false;
    LoadOtaFont();
    return true;
}

void FontManager::LoadOtaFont(Larkhill::Callback<> onLoaded) {
    // If the fonts are already loaded or are switched off, the callback still runs, but
    // OtaFontLoaded is not broadcast.
    if (_otaFontIsLoaded || _namedValueService->IsDisabled(NamedThrottles::DynamicFallbackFontsEnabled))
        return onLoaded();

    static constexpr std::string_view kFailure =
        "Failed to load Fallback Font Metadata asset. This will cause the font fallback system to fail!";
    auto unpack = [this, onLoaded = std::move(onLoaded)](ResourceHandle handle) mutable {
        const auto metadata = handle.Resource<FallbackFontMetadata>();
        handle.Release();
        // The flag stays false and onLoaded is not called, so a later call can try again.
        if (!metadata) return LogFontError(std::string(kFailure));
        AddFallbackFonts(*metadata);
        // Set before the callback and the broadcast, so that code they run already sees the fonts
        // as loaded and doesn't request them twice.
        _otaFontIsLoaded = true;
        onLoaded();
        _gameEventManager->Broadcast(GameEvents::Fonts::OtaFontLoaded);
    };
    _assetManager->GetAsset(
        "loc.global.FallbackFontMetadata", std::move(unpack), [](const ResourceError& error) {
            LogFontError(fmt::format("{} \nError:\n{} | {}", kFailure, error.ErrorCode, error.ErrorMessage));
        });
}

// Each fallback font is only unpacked when one of its characters is first shown, because these fonts are
// large and most players never need them.
void FontManager::AddFallbackFonts(const FallbackFontMetadata& metadata) {
    std::map<std::string, std::shared_ptr<const Engine::Font>> fonts;
    for (size_t i = 0; i < metadata._sourceFontMetaDatas.size(); ++i) {
        const SourceFontMetadata& source = metadata._sourceFontMetaDatas[i];
        if (IsValid(source)) {
            const std::string name = DynamicFontNameOf(source);
            // The lambda holds its own copy of source, because it may run long after the metadata
            // is gone.
            fonts[name] =
                Engine::Font::WhenNeeded(source._letters, [source] { return Unpack(source); }, name);
        } else {
            LogFontError(
                fmt::format("Corrupted SourceFontMetadata {}! SourceFontMetadata reference index {} needs to "
                            "be fixed. This font asset will not be unpacked to disk.",
                            metadata.name, i));
        }
    }
    // Sorted in a copy, as the metadata is const. Fonts are added from the lowest rank up, and the
    // stable sort keeps the asset's order among equal ranks.
    std::vector<FallbackFontReference> references = metadata._fallbackFonts;
    std::ranges::stable_sort(references, {}, &FallbackFontReference::_rank);
    // A reference must use the name that DynamicFontNameOf makes, since the map is keyed by it.
    for (const FallbackFontReference& reference : references)
        Engine::Font::AddFallback(fonts[reference._fallbackFont]);
    Engine::Font::ClearGlyphs();
}

}  // namespace Tallow
