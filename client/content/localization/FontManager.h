#pragma once

#include <map>
#include <optional>

#include "client/content/gameassets/IAssetManager.h"
#include "client/content/localization/Language.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Engine {
class Font;
struct FontMaterial;
}  // namespace Engine

namespace Tallow {

struct FallbackFontMetadata;
class GameEventManager;
class ILocalizationManager;
class INamedValueService;
class TallowLocalizationUtil;

// Screens are authored with the English fonts. This class loads the fonts of the player's language, and
// LocalizeFont sets them in the labels. The class also loads the fallback fonts for texts of other players.
class FontManager final : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    Larkhill::Event<> FontsChanged;

    // These two functions return what the player's language uses instead of the English font or material
    // `name`, or null if there is no replacement. Only the part of `name` after its last dot counts.
    std::shared_ptr<const Engine::Font> GetFont(std::string_view name) const;
    std::shared_ptr<const Engine::FontMaterial> GetMaterial(std::string_view name) const;

    void LoadBundledFont(Larkhill::Callback<> onLoaded);

    // If IsBackgroundOtaFontDownloadEnabled returns true, the fallback fonts are downloaded in the
    // background. Otherwise, they are a part of the hub's blocking download.
    bool IsBackgroundOtaFontDownloadEnabled() const;
    void StartBackgroundOtaFontDownload();
    std::optional<AssetSet> TryGetBlockingDownloadFonts() const;
    bool TryLoadOtaFontForBlockingDownload();  // call this after the blocking download
    void LoadOtaFont(Larkhill::Callback<> onLoaded = {});
    bool OtaFontIsLoaded() const { return _otaFontIsLoaded; }

    void OnAppReset() override;

  private:
    void TakeFontSet(Language language, const ResourceHandle& metadata);
    static void AddFallbackFonts(const FallbackFontMetadata& metadata);

    IAssetManager* _assetManager = nullptr;
    ILocalizationManager* _localizationManager = nullptr;
    INamedValueService* _namedValueService = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    TallowLocalizationUtil* _localizationUtil = nullptr;

    std::map<std::string, std::shared_ptr<const Engine::Font>> _fonts;
    std::map<std::string, std::shared_ptr<const Engine::FontMaterial>> _materials;
    std::map<Language, std::vector<std::shared_ptr<const Engine::Font>>> _loadedBundledLanguages;
    bool _otaFontIsLoaded = false;
};

}  // namespace Tallow
