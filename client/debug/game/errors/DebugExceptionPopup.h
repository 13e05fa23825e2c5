#pragma once

#include "engine/core/SceneObject.h"

namespace Engine {
class Label;
class ScrollRect;
}  // namespace Engine

namespace Tallow {

// A popup that shows a developer an exception and its stack trace ("prefab.ui_DebugExceptionPopup"). It is
// hidden at first.
class DebugExceptionPopup final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_messageText", &T::_messageText)("_stackTraceText", &T::_stackTraceText)("_scrollRect",
                                                                                    &T::_scrollRect);
        f("Hide", &T::Hide);
    }

    // Does nothing if the popup is visible already.
    void ShowPopup(const std::string& message, const std::string& stackTrace);
    void Hide() { Object().SetActive(false); }

  private:
    Engine::Ref<Engine::Label> _messageText, _stackTraceText;
    Engine::Ref<Engine::ScrollRect> _scrollRect;
};

}  // namespace Tallow
