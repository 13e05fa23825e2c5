#pragma once

#include "client/foundation/events/Event.h"

namespace Tallow {

class CombatSceneStateContext;

// The keys 1 to 6 choose seed packets, for those who work on the game.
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
