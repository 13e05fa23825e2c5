#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

class CombatSceneStateContext;

// Lets developers choose seed packets with the keys 1 to 6.
class EditorInputController final : public Larkhill::Object {
  public:
    explicit EditorInputController(CombatSceneStateContext& context) : _context(context) {}

    void StartListening();
    void StopListening();
    void SelectPlantIndex(int32_t key);

  private:
    void ReadKeys();

    CombatSceneStateContext& _context;
};

}  // namespace Tallow
