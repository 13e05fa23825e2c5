#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "engine/core/Ref.h"

namespace Tallow {

class AnimationTrigger;

// Plays a clip on all that are shown under a target id, to draw the eye to them.
class IUiHighlightSystem {
  public:
    virtual void RegisterObject(const std::string& id, AnimationTrigger& trigger) = 0;
    virtual void UnregisterObject(const std::string& id, AnimationTrigger& trigger) = 0;
    virtual bool HasAtLeastOneRegisteredObject(const std::string& tutorialId) const = 0;

    virtual void HighlightObject(const std::string& tutorialId, const std::string& animation) = 0;
    virtual void UnhighlightObject(const std::string& tutorialId) = 0;  // back to the first pose
    virtual void ClearHighlightedObjects() = 0;
};

class UiHighlightSystem final : public Larkhill::Object, public IUiHighlightSystem {
  public:
    void RegisterObject(const std::string& id, AnimationTrigger& trigger) override;
    void UnregisterObject(const std::string& id, AnimationTrigger& trigger) override;
    bool HasAtLeastOneRegisteredObject(const std::string& tutorialId) const override;
    void HighlightObject(const std::string& tutorialId, const std::string& animation) override;
    void UnhighlightObject(const std::string& tutorialId) override;
    void ClearHighlightedObjects() override;

  private:
    struct Target {
        std::string id;
        Engine::Ref<AnimationTrigger> trigger;
    };

    std::vector<Target> _targets;  // walked by copy: a clip may switch other targets on or off
};

}  // namespace Tallow
