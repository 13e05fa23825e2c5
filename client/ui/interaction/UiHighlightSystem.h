#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"
#include "engine/core/Ref.h"

namespace Tallow {

class AnimationTrigger;

// Shows the player where an object is, by playing an animation on it. Objects are found by their target id.
class IUiHighlightSystem {
  public:
    virtual void RegisterObject(const std::string& id, AnimationTrigger& trigger) = 0;
    virtual void UnregisterObject(const std::string& id, AnimationTrigger& trigger) = 0;
    virtual bool HasAtLeastOneRegisteredObject(const std::string& tutorialId) const = 0;

    virtual void HighlightObject(const std::string& tutorialId, const std::string& animation) = 0;
    // Stops the animation, and returns the object to the first pose of its default clip.
    virtual void UnhighlightObject(const std::string& tutorialId) = 0;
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

    std::vector<Target> _targets;  // iterate over a copy: an animation may add or remove targets
};

}  // namespace Tallow
