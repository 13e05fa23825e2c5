#include "client/content/localization/LocText.h"

#include "client/content/localization/FontManager.h"
#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Font.h"
#include "engine/text/Label.h"

namespace Tallow {

AUTHORED(LocText);
AUTHORED(LocalizeFont);

INJECT_FIELDS(LocText, Larkhill::GameComponent, _localizationManager)

void LocText::PostConstruct() {
    if (_localizationManager)
        Larkhill::Subscribe<&LocText::OnLocalizationChanged>(_localizationManager->LocalizationChanged, this);
}

void LocText::Override(const std::string& locId) {
    _locId = locId;
    SetText();
}

void LocText::SetText() {
    const bool hasText = !_locId.empty() && _localizationManager && _localizationManager->IsReady();
    if (auto* label = Object().Get<Engine::Label>())
        label->SetText(hasText ? _localizationManager->Translate(_locId) : "");
}

INJECT_FIELDS(LocalizeFont, Larkhill::GameComponent, _fontManager)

void LocalizeFont::PostConstruct() {
    const auto* label = Object().Get<Engine::Label>();
    if (_retainEnglishFont || !label || !_fontManager) return;
    _originalFont = label->Format().font;
    _originalMaterial = label->Material();
    Larkhill::Subscribe<&LocalizeFont::SetFont>(_fontManager->FontsChanged, this);
    if (_originalFont && _fontManager->GetFont(_originalFont->name))
        SetFont();  // if the fonts are not loaded yet, FontsChanged calls SetFont later
}

void LocalizeFont::SetFont() {
    Engine::Label& label = *Object().Get<Engine::Label>();
    if (!_originalFont)
        return TallowLog::Error(LogCategory::Localization,
                                "Missing font/material in " + Object().Name() + ".");
    const auto font = _fontManager->GetFont(_originalFont->name);
    if (!font)
        return TallowLog::Error(LogCategory::Localization,
                                "Localized font " + _originalFont->name + " not found.");
    label.Set(&Engine::TextFormat::font, font);
    if (auto material = _originalMaterial ? _fontManager->GetMaterial(_originalMaterial->name) : nullptr)
        label.SetMaterial(material);
}

void LocalizeFont::RestoreOriginal() {
    if (!_originalFont) return;
    Engine::Label& label = *Object().Get<Engine::Label>();
    label.Set(&Engine::TextFormat::font, _originalFont);
    label.SetMaterial(_originalMaterial);
}

}  // namespace Tallow
