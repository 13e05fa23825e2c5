#pragma once

#include <string>

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

class IUiAllowDenyListSystem;

// "COMBAT_BOARD_3_2", which is too long for a string to hold without allocating.
class GridCellTutorialId {
  public:
    GridCellTutorialId(int column, int row);
    std::string_view Text() const { return _text; }

  private:
    char _text[40];
};

inline std::string GetGridCellTutorialId(int column, int row) {
    return std::string(GridCellTutorialId(column, row).Text());
}

// The name by which tutorials and flying rewards find its object while it is enabled, and by which that is
// allowed or denied. An object may have several. An empty one does nothing.
class TutorialTargetId final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& ID() const { return _id; }
    void OverrideId(std::string newId);

    void OnCreated() override;
    void OnEnabled() override { SetRegistered(true); }
    void OnDisabled() override { SetRegistered(false); }

  private:
    void SetRegistered(bool isRegistered);
    void OnInteractAttempted();

    IUiAllowDenyListSystem* _allowDenyList = nullptr;
    std::string _id;
};

}  // namespace Tallow
