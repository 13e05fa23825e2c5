#pragma once

#include <memory>

#include "client/foundation/injection/GameComponent.h"

namespace Engine {
class Font;
struct FontMaterial;
}  // namespace Engine

namespace Tallow {

class FontManager;
class ILocalizationManager;

// Shows the text of an id in the label of its object. The label is empty until the texts and fonts are
// loaded.
class LocText final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_locId", &T::_locId)("Override", &T::Override);
    }

    const std::string& LocID() const { return _locId; }
    void Override(const std::string& locId);

    void OnEnabled() override { SetText(); }

  protected:
    void PostConstruct() override;

  private:
    void OnLocalizationChanged(const std::string&) {
        if (Enabled()) SetText();
    }
    void SetText();

    ILocalizationManager* _localizationManager = nullptr;
    std::string _locId;
};

// Gives the label of its object the font of the player's language.
class LocalizeFont final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_retainEnglishFont", &T::_retainEnglishFont);
    }

    void RestoreOriginal();

  protected:
    void PostConstruct() override;

  private:
    void SetFont();

    FontManager* _fontManager = nullptr;
    bool _retainEnglishFont = false;
    std::shared_ptr<const Engine::Font> _originalFont;
    std::shared_ptr<const Engine::FontMaterial> _originalMaterial;
};

}  // namespace Tallow
