#pragma once

#include "engine/core/SceneObject.h"

namespace Engine {
class Label;
class ScrollRect;
}  // namespace Engine

namespace Tallow {

// Shows an exception with its stack trace ("prefab.ui_DebugExceptionPopup"). It is hidden until then.
class DebugExceptionPopup final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_messageText", &T::_messageText)("_stackTraceText", &T::_stackTraceText)("_scrollRect",
                                                                                    &T::_scrollRect);
        f("Hide", &T::Hide);
    }

    void ShowPopup(const std::string& message, const std::string& stackTrace);  // the first one stays
    void Hide() { Object().SetActive(false); }

  private:
    Engine::Ref<Engine::Label> _messageText, _stackTraceText;
    Engine::Ref<Engine::ScrollRect> _scrollRect;
};

}  // namespace Tallow
