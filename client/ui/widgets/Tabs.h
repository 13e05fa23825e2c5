#pragma once

#include "engine/controls/Button.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/UIImage.h"

namespace Tallow {

// How a tab's button shows whether the tab is chosen: it has one object for each case, or one image that
// changes its sprite.
enum class TabMode { SceneNodes, Images };

struct TabInfo {
    Engine::Ref<Engine::Button> Button;
    Engine::Ref<Engine::SceneObject> Content;
    TabMode Mode = TabMode::SceneNodes;
    Engine::Ref<Engine::SceneObject> ActiveButton, InactiveButton;
    Engine::Ref<Engine::UIImage> ButtonImage;
    Engine::UIImage::SpritePointer ActiveSprite, InactiveSprite;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Button", &T::Button)("Content", &T::Content)("Mode", &T::Mode);
        f("ActiveButton", &T::ActiveButton)("InactiveButton", &T::InactiveButton);
        f("ButtonImage", &T::ButtonImage)("ActiveSprite", &T::ActiveSprite)("InactiveSprite",
                                                                            &T::InactiveSprite);
    }
};

// A tab that need not be in the list of the TabbedContentController. The controller on its parent finds it,
// and adds it after the listed tabs.
class Tab final : public Engine::Component, public TabInfo {
  public:
    using TabInfo::Fields;
};

// Shows the content of one tab at a time.
class TabbedContentController final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_initialTab", &T::_initialTab)("_dontResetTab", &T::_dontResetTab)("_tabs", &T::_tabs);
        f("SelectTab", &T::SelectTab);
    }

    void SelectTab(int tab);

    void OnCreated() override;
    void OnEnabled() override;

  private:
    int _initialTab = 0;
    // If false, the tab _initialTab is selected whenever this component is enabled.
    bool _dontResetTab = false;
    std::vector<TabInfo> _tabs;
};

}  // namespace Tallow
