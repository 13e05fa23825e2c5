/*
 * Creates the text view on demand and destroys it when hidden. `_text` outlives the view, so a
 * text set while nothing is shown appears at the next `Show`.
 */
#include "client/debug/cheats/combat/views/CombatDebugView.h"

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/FieldList.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

AUTHORED(CombatDebugView);

void CombatDebugViewController::Show() {
    if (!_debugView)
        _debugView = _objectManager.Create("prefab.sharedCombatDebug.CombatDebugView").Get<CombatDebugView>();
    _debugView->Text->SetText(_text);
}

void CombatDebugViewController::Show(std::string text) {
    _text = std::move(text);
    Show();
}

void CombatDebugViewController::SetText(std::string text) {
    _text = std::move(text);
    if (_debugView) _debugView->Text->SetText(_text);
}

void CombatDebugViewController::Hide() {
    // The reference is emptied before the object is destroyed, so a second `Hide` does nothing.
    if (const CombatDebugView* view = std::exchange(_debugView, nullptr))
        _objectManager.Destroy(view->Object());
}

}  // namespace Tallow
