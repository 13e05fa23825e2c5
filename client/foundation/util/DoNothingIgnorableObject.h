#pragma once

namespace Tallow {

class TallowError;

// If an error has an IIgnorableObject, the player can ignore the error. The failed action is then given up.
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
