#pragma once

#include "client/ui/models/ListModelCollection.h"
#include "client/ui/models/PrimitiveModels.h"

namespace Tallow {

// The items of a picker with the index of the chosen one: the children "List" and "SelectedItem".
class SelectionListModel : public ModelBase {
  public:
    Listeners<SelectionListModel&, int32_t> SelectionChanged;  // only raised by the data action "Set"

    explicit SelectionListModel(std::string_view collectionName);

    int Count() const { return _listModel->Count(); }
    ModelBase* Item(int index) const { return _listModel->Item(index); }
    int32_t SelectedIndex() const { return _selectedItemModel->AsInt(); }
    void SetSelectedIndex(int32_t index);

    void SetRange(ListModelCollection::Models models,
                  int newFirstItemDataIndex = ListModelCollection::kKeepFirstIndex);
    template <class T, class Update, class Make>
    void SetRange(int size, int32_t selectedIndex, Update update, Make create,
                  int newFirstItemDataIndex = ListModelCollection::kKeepFirstIndex) {
        _listModel->SetRange<T>(size, update, create, newFirstItemDataIndex);
        SetSelectedIndex(std::min(selectedIndex, size - 1));
    }
    void Clear();

    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;

  private:
    ModelRef<ListModelCollection> _listModel;
    ModelRef<IntModel> _selectedItemModel;
};

}  // namespace Tallow
