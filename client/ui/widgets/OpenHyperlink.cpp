#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/widgets/ActionSources.h"
#include "client/ui/widgets/ILinkOpener.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Input.h"
#include "engine/text/Label.h"

namespace Tallow {

// Highlights the link under the pointer in the label on its object, and opens a link that is tapped.
class OpenHyperlink final : public Larkhill::GameComponent,
                            public Engine::IClickHandler,
                            public Engine::IHoverHandler {
    INJECTABLE(GameComponent, _inputGate);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_colorChangeOnHover", &T::_colorChangeOnHover)("_hoverColor", &T::_hoverColor);
        f("_actionOnLinkClicked", &T::_actionOnLinkClicked);
    }

    void OnCreated() override {
        _label = Object().Get<Engine::Label>();
        if (_label) _label->IsTouchTarget = true;
    }
    void OnDisabled() override { _isUnderPointer = false; }
    void OnPointerEnter(const Engine::PointerEvent&) override { _isUnderPointer = true; }
    void OnPointerExit(const Engine::PointerEvent&) override { _isUnderPointer = false; }

    void OnLateFrame() override {
        if (!_label || !_colorChangeOnHover) return;
        const int link = _isUnderPointer ? _label->LinkAt(Engine::Input::PointerPosition()) : -1;
        if (std::exchange(_selectedLinkIndex, link) != link) _label->HighlightLink(link, _hoverColor);
    }

    void OnPointerClick(const Engine::PointerEvent& event) override {
        const int link = _label ? _label->LinkAt(event.position) : -1;
        if (link < 0 || !_inputGate->TakesTap(Object(), event)) return;
        const std::string id = _label->LinkId(link);
        SendAction(_actionOnLinkClicked, {id});
        auto* opener = Larkhill::FindService<ILinkOpener>();
        if (!opener || !opener->TryOpenLink(id))
            TallowLog::Error(LogCategory::Ui, "Failed to open link " + id);
    }

  private:
    InputGate* _inputGate = nullptr;

    bool _colorChangeOnHover = true;
    Engine::Color _hoverColor{68 / 255.f, 136 / 255.f, 1, 1};
    std::string _actionOnLinkClicked;
    Engine::Ref<Engine::Label> _label;
    int _selectedLinkIndex = -1;
    bool _isUnderPointer = false;
};
AUTHORED(OpenHyperlink);

}  // namespace Tallow
