#pragma once

#include <string>

#include "client/foundation/injection/GameComponent.h"

namespace Tallow {

class IUiAllowDenyListSystem;

// The target id of a cell of the board, such as "COMBAT_BOARD_3_2". It isn't a std::string, because a string
// of this length would allocate memory.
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

// Registers its object under a target id while it is enabled. Tutorials and flying rewards find the object by
// this id, and the allow and deny lists name it. An object may have several ids. An empty id does nothing.
class TutorialTargetId final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_id", &T::_id);
    }

    const std::string& ID() const { return _id; }
    void OverrideId(std::string newId);  // registers the new id, even if this component is disabled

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
