#include "client/foundation/injection/GameComponent.h"
#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "engine/fields/NamedClass.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// A small image of a character. It is invisible while the character is on the screen as a talking head.
class TalkingHeadDouble final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _heads);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_alias", &T::_alias)("_canvasGroup", &T::_canvasGroup);
    }

    void OnFrame(float) override {
        const auto head = _heads->TryGetTalkingHeadByAlias(_alias);
        _canvasGroup->Alpha = head && head->IsShown() ? 0 : 1;
    }

  private:
    const TutorialTalkingHeadsManager* _heads = nullptr;
    std::string _alias;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
};
AUTHORED(TalkingHeadDouble);

}  // namespace Tallow
