/*
 * Keeps a list and a chosen index in two child models, where SetSelectedIndex reports a change of
 * this model, while the action "Set" raises SelectionChanged.
 */
#include "client/ui/models/SelectionListModel.h"

#include "client/ui/core/UIDataProvidingConstants.h"

namespace Tallow {

SelectionListModel::SelectionListModel(std::string_view collectionName)
    : ModelBase(collectionName),
      _listModel(AddModel(ListModelCollection::Create(UIDataProvidingConstants::LIST))),
      _selectedItemModel(AddModel(IntModel::Create(UIDataProvidingConstants::SELECTED_ITEM))) {}

void SelectionListModel::SetSelectedIndex(int32_t index) {
    _selectedItemModel->SetValue(index);
    OnPropertyChanged();
}

void SelectionListModel::SetRange(ListModelCollection::Models models, int newFirstItemDataIndex) {
    _listModel->SetRange(std::move(models), newFirstItemDataIndex);
    OnPropertyChanged();
}

void SelectionListModel::Clear() {
    _listModel->Clear();
    // The index becomes 0 although no item is left, whereas the template SetRange with size 0
    // gives -1 or less.
    _selectedItemModel->SetValue(0);
}

bool SelectionListModel::TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) {
    const int32_t* index = actionParams.Get<int32_t>(0);
    if (actionName != UIDataProvidingConstants::SET || !index) return false;
    _selectedItemModel->SetValue(*index);
    // The index is stored first, so listeners already read it from SelectedIndex.
    SelectionChanged(*this, *index);
    return true;
}

}  // namespace Tallow
