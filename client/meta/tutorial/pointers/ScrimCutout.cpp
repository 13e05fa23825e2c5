#include "client/meta/tutorial/pointers/ScrimCutout.h"

#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "client/ui/layers/ScrimCutoutView.h"

namespace Tallow {

INJECT_FIELDS(TutorialScrimCutoutManager, Larkhill::Object, _targets)

void TutorialScrimCutoutManager::ShowCutout(const std::string& targetId,
                                            Larkhill::Callback<> onShowComplete) {
    auto configure = [this, targetId](Engine::SceneObject& instance) {
        const Engine::SceneObject* target = _targets->GetObject(targetId);
        if (!target || !target->HasRect()) return instance.SetActive(false);
        ScrimCutoutView& view = *Engine::Ref(instance.Get<ScrimCutoutView>());
        view.Follow(*target);
        view.ShowAnimation(target->Size());
    };
    _overlay.Show(configure, std::move(onShowComplete));
}

}  // namespace Tallow
