// Components that adapt labels to the player's language.

#include "client/content/localization/ILocalizationManager.h"
#include "client/content/localization/LocText.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

using Engine::FontStyle;
using Engine::Label;
using Engine::TextFormat;

namespace {

void SetLargestSize(Label& label, float size) {
    label.Set(label.Format().autoSize ? &TextFormat::maxSize : &TextFormat::size, size);
}

}  // namespace

struct LanguageEntry {
    Language _language = Language::English;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_language", &T::_language);
    }
};

struct LocalizedFontSize : LanguageEntry {
    float _size = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LanguageEntry::Fields(f("_size", &T::_size));
    }
    void ApplyTo(Label& label) const { SetLargestSize(label, _size); }
};

struct LocalizedFontSpacing : LanguageEntry {
    float _spacing = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LanguageEntry::Fields(f("_spacing", &T::_spacing));
    }
    void ApplyTo(Label& label) const { label.Set(&TextFormat::lineSpacing, _spacing); }
};

struct LocalizedFontMargins : LanguageEntry {
    float _left = 0, _top = 0, _right = 0, _bottom = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LanguageEntry::Fields(
            f("_left", &T::_left)("_top", &T::_top)("_right", &T::_right)("_bottom", &T::_bottom));
    }
    void ApplyTo(Label& label) const { label.Set(&TextFormat::margins, {_left, _top, _right, _bottom}); }
};

struct LocalizedFontMaterial : LanguageEntry {
    std::shared_ptr<const Engine::FontMaterial> _fontMaterial;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        LanguageEntry::Fields(f("_fontMaterial", &T::_fontMaterial));
    }
    void ApplyTo(Label& label) const { label.SetMaterial(_fontMaterial); }
};

struct LocalizedFontStyle : LanguageEntry {
    enum class LetterOperation { Current, Set, Unset };
    enum class LetterType { Current, Normal, LowerCase, UpperCase, SmallCaps };

    LetterOperation _bold = {}, _italic = {}, _underline = {}, _strikethrough = {};
    LetterType _letterType = {};

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_bold", &T::_bold)("_italic", &T::_italic)("_underline", &T::_underline)("_strikethrough",
                                                                                    &T::_strikethrough);
        LanguageEntry::Fields(f("_letterType", &T::_letterType));
    }

    void ApplyTo(Label& label) const {
        FontStyle style = label.Format().style;
        for (auto [bit, operation] : {std::pair{FontStyle::Bold, _bold},
                                      {FontStyle::Italic, _italic},
                                      {FontStyle::Underline, _underline},
                                      {FontStyle::Strikethrough, _strikethrough}})
            if (operation != LetterOperation::Current)
                style = style.With(bit, operation == LetterOperation::Set);
        for (auto [bit, type] : {std::pair{FontStyle::LowerCase, LetterType::LowerCase},
                                 {FontStyle::UpperCase, LetterType::UpperCase},
                                 {FontStyle::SmallCaps, LetterType::SmallCaps}})
            if (_letterType != LetterType::Current) style = style.With(bit, _letterType == type);
        label.Set(&TextFormat::style, style);
    }
};

// Removes bold or italic markup from texts.
struct LocalizeOperation : LanguageEntry {
    enum class LetterEffect { Bold, Italic };
    enum class DisableMarkupsMode { OnlyEntireText, EveryMarkup };

    LetterEffect _effect = {};
    DisableMarkupsMode _disableMarkupsMode = {};
    bool _disableInStringId = false;  // true: changes only the texts whose ids are in _affectedStringId
    std::vector<std::string> _affectedStringId;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_effect", &T::_effect)("_disableMarkupsMode", &T::_disableMarkupsMode);
        LanguageEntry::Fields(
            f("_disableInStringId", &T::_disableInStringId)("_affectedStringId", &T::_affectedStringId));
    }

    bool AppliesTo(const LocText* text) const {
        return !_disableInStringId || (text && std::ranges::count(_affectedStringId, text->LocID()));
    }

    std::string Strip(std::string text) const {
        const std::string opening = _effect == LetterEffect::Bold ? "<b>" : "<i>",
                          closing = "</" + opening.substr(1);
        if (_disableMarkupsMode == DisableMarkupsMode::OnlyEntireText)
            return text.starts_with(opening) && text.ends_with(closing)
                       ? text.substr(opening.size(), text.size() - opening.size() - closing.size())
                       : text;
        for (const std::string& marker : {opening, closing})
            for (size_t place; (place = text.find(marker)) != text.npos;)
                text.erase(place, marker.size());
        return text;
    }
};

// Applies the style that is authored for the player's language to the label of its object.
class FontStyleOverrider final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _localizationManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_sizeOverrides", &T::_sizeOverrides)("_spacingOverrides", &T::_spacingOverrides);
        f("_marginsOverrides", &T::_marginsOverrides)("_stylesOverrides", &T::_stylesOverrides);
        f("_materialsOverrides", &T::_materialsOverrides)("_markupsOverrides", &T::_markupsOverrides);
        f("_locText", &T::_locText);
    }

    void OnStart() override {
        _label = Object().Get<Label>();
        if (!_label || !_localizationManager)
            return TallowLog::Exception(LogCategory::Localization,
                                        std::logic_error(_label ? "Cannot inject ILocalizationManager"
                                                                : Object().Path() + " has no label"));
        Larkhill::Subscribe<&FontStyleOverrider::OnLocalizationChanged>(
            _localizationManager->LocalizationChanged, this);
        _label->TextChanged.Listen(*this, [this] { RemoveMarkups(); });
        OnLocalizationChanged("");
    }

  private:
    void OnLocalizationChanged(const std::string&) {
        if (_currentLanguage == _localizationManager->CurrentLanguage()) return;
        _currentLanguage = _localizationManager->CurrentLanguage();
        ApplyFirst(_sizeOverrides);
        ApplyFirst(_spacingOverrides);
        ApplyFirst(_marginsOverrides);
        ApplyFirst(_materialsOverrides);
        for (const LocalizedFontStyle& style : _stylesOverrides)
            if (style._language == _currentLanguage) style.ApplyTo(*_label);
        RemoveMarkups();
    }

    template <class Entry>
    void ApplyFirst(const std::vector<Entry>& entries) {
        const auto first = std::ranges::find(entries, *_currentLanguage, &Entry::_language);
        if (first != entries.end()) first->ApplyTo(*_label);
    }

    void RemoveMarkups() {
        std::string text = _label->Text();
        for (const LocalizeOperation& operation : _markupsOverrides) {
            if (operation._language != _currentLanguage) continue;
            if (!operation.AppliesTo(_locText)) break;
            text = operation.Strip(text);
        }
        if (text != _label->Text()) _label->SetText(text);
    }

    std::vector<LocalizedFontSize> _sizeOverrides;
    std::vector<LocalizedFontSpacing> _spacingOverrides;
    std::vector<LocalizedFontMargins> _marginsOverrides;
    std::vector<LocalizedFontStyle> _stylesOverrides;
    std::vector<LocalizedFontMaterial> _materialsOverrides;
    std::vector<LocalizeOperation> _markupsOverrides;
    Engine::Ref<LocText> _locText;
    Engine::Ref<Label> _label;
    std::optional<Language> _currentLanguage;
    ILocalizationManager* _localizationManager = nullptr;
};

// Gives all `_labels` the same font size, which is the smallest size among them. This happens one frame after
// the start, when the labels have their texts.
class FontSizeMatcher final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_labels", &T::_labels);
    }

    void OnStart() override { StartRoutine(MatchSizes()); }

  private:
    Engine::Routine MatchSizes() {
        co_await Engine::NextFrame{};
        std::erase_if(_labels, [](const auto& label) { return !label; });
        float smallest = INFINITY;
        for (const Label* label : _labels)
            smallest = std::min(smallest, label->FontSize());
        for (Label* label : _labels)
            SetLargestSize(*label, smallest);
    }

    std::vector<Engine::Ref<Label>> _labels;
};

AUTHORED(FontStyleOverrider);
AUTHORED(FontSizeMatcher);

}  // namespace Tallow
