#pragma once

namespace Tallow {

class TallowError;

// What an error carries that the player may give up on.
class IIgnorableObject {
  public:
    virtual void Ignore(const TallowError& error) = 0;
};

// For errors after which there is nothing to put right.
class DoNothingIgnorableObject final : public IIgnorableObject {
  public:
    static DoNothingIgnorableObject Instance;
    void Ignore(const TallowError&) override {}
};

inline DoNothingIgnorableObject DoNothingIgnorableObject::Instance;

}  // namespace Tallow
