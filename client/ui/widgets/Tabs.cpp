#include "client/ui/widgets/Tabs.h"

#include "client/ui/binders/AdvancedBinderCondition.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {
namespace {

void SetTabButton(const TabInfo& tab, bool isActive) {
    if (tab.Button) tab.Button->SetInteractable(tab.Mode == TabMode::SceneNodes || !isActive);
    if (tab.Mode == TabMode::SceneNodes) {
        if (tab.ActiveButton) tab.ActiveButton->SetActive(isActive);
        if (tab.InactiveButton) tab.InactiveButton->SetActive(!isActive);
        return;
    }
    if (tab.ButtonImage) tab.ButtonImage->SetSprite(isActive ? tab.ActiveSprite : tab.InactiveSprite);
    if (auto* clips = isActive && tab.Button ? tab.Button->Object().Get<Engine::ClipPlayer>() : nullptr)
        clips->Play();
}

}  // namespace

AUTHORED(Tab);
AUTHORED(TabbedContentController);

void TabbedContentController::OnCreated() {
    for (const Engine::SceneObject* child : Object().Children())
        if (const TabInfo* tab = child->Get<Tab>()) _tabs.push_back(*tab);
    for (int index = 0; index < std::ssize(_tabs); ++index)
        if (_tabs[index].Button)
            _tabs[index].Button->Clicked.Listen(*this, [this, index] { SelectTab(index); });
    _initialTab = std::max(std::min(_initialTab, static_cast<int>(_tabs.size()) - 1), 0);
    SelectTab(_initialTab);
}

void TabbedContentController::OnEnabled() {
    if (!_dontResetTab) SelectTab(_initialTab);
}

void TabbedContentController::SelectTab(int tab) {
    for (int index = 0; index < std::ssize(_tabs); ++index) {
        SetTabButton(_tabs[index], index == tab);
        if (_tabs[index].Content) _tabs[index].Content->SetActive(index == tab);
    }
}

// Selects a tab when it binds, if its condition holds. Later changes of its value have no effect.
class InitialTabBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_tabController", &T::_tabController)("_condition", &T::_condition)("_inverse", &T::_inverse)(
            "_tab", &T::_tab);
    }

  private:
    void OnDataContextSet() override {
        if (_tabController && _condition.IsTrue(*this) != _inverse) _tabController->SelectTab(_tab);
    }

    Engine::Ref<TabbedContentController> _tabController;
    AdvancedBinderCondition _condition;
    bool _inverse = false;
    int _tab = 0;
};
AUTHORED(InitialTabBinder);

}  // namespace Tallow
