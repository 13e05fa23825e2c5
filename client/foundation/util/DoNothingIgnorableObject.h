#pragma once

namespace Tallow {

class TallowError;

// An error with such an object can be ignored by the player, who then gives up on whatever has failed.
class IIgnorableObject {
  public:
    virtual void Ignore(const TallowError& error) = 0;
};

// For errors that need no reaction when the player ignores them.
class DoNothingIgnorableObject final : public IIgnorableObject {
  public:
    static DoNothingIgnorableObject Instance;
    void Ignore(const TallowError&) override {}
};

inline DoNothingIgnorableObject DoNothingIgnorableObject::Instance;

}  // namespace Tallow
