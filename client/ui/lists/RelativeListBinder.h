#pragma once

#include <map>

#include "client/ui/binding/SmartBinder.h"
#include "client/ui/containers/RowPool.h"
#include "client/ui/lists/ListIntro.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

enum class Sorting { Ascending, Descending };

// Shows a row for each item of a list, bound under the item's key. Usually, each change of the list removes
// all rows and adds them again.
class RelativeListBinderBase : public UIBinderBase<ListModelCollection> {
  public:
    Engine::Ref<Engine::SceneObject> Content;  // the parent of the rows; null: this object

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("Content", &T::Content)("_initialPoolSize", &T::_initialPoolSize);
        f("_poolObjectContainer", &T::_poolObjectContainer)("_sorting", &T::_sorting);
    }

    void ClearAndPopulate();

  protected:
    virtual void Clear() = 0;
    virtual void Populate();
    virtual void AddIndexedObject(int index) = 0;
    void Refresh() override { ClearAndPopulate(); }

    Engine::SceneObject& ContentObject() const { return Content ? *Content : Object(); }
    Engine::SceneObject& PoolObject() const {
        return _poolObjectContainer ? *_poolObjectContainer : Object();
    }
    UIDataKeyRoot ItemKey(int index) const {
        return RelativeBindingUtils::CreateKeyWithIndex(DataKey, index);
    }

    int _initialPoolSize = 5;

  private:
    Engine::Ref<Engine::SceneObject> _poolObjectContainer;
    Sorting _sorting = Sorting::Ascending;
    std::vector<Vantor::Text::InternedString> _names;  // the names of the items that the rows show
};

// A list whose rows all come from one template.
class RelativeListBinder final : public RelativeListBinderBase {
  public:
    Engine::Ref<RelativeBindingContainer> Template;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        RelativeListBinderBase::Fields(f);
        f("Template", &T::Template)("_initialPoolObjects", &T::_initialPoolObjects);
        ListIntro::FieldsWithin(f.Within(&T::_intro));
    }

    int RowCount() const { return static_cast<int>(_rows.size()); }
    // Returns the row with this index. If the index is out of range, returns the first or the last row.
    // Returns null if the list is empty.
    Engine::SceneObject* GetIndexedObjectTransform(int index) const;

    void OnCreated() override;

  private:
    void Clear() override;
    void Populate() override;
    void AddIndexedObject(int index) override;

    std::vector<Engine::Ref<RelativeBindingContainer>> _initialPoolObjects;
    ListIntro _intro;
    std::optional<RowPool> _itemPool;
    std::vector<Engine::Ref<Engine::SceneObject>> _rows;  // in the order of the items
};

// The template for the rows whose model is exactly of the class ModelType, not of a derived class.
struct ModelTemplateEntry {
    std::string ModelType;
    Engine::Ref<RelativeBindingContainer> Template;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("ModelType", &T::ModelType)("Template", &T::Template);
    }
};

// Creates each row from the template for the class of its item. Items without a template get no row.
class DynamicRelativeListBinder : public RelativeListBinderBase {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        RelativeListBinderBase::Fields(f);
        f("_templates", &T::_templates);
    }

    void OnCreated() override;

  protected:
    void Clear() override;
    void AddIndexedObject(int index) override;

  private:
    std::vector<ModelTemplateEntry> _templates;
    std::map<std::string, RowPool> _itemPools;  // by the ModelType of the rows' template
};

// A DynamicRelativeListBinder for a list that mostly grows. New items get rows at the end, and the other rows
// stay as they are. But if the list has become shorter, all rows are removed and added again.
class QuickAddDynamicRelativeListBinder final : public DynamicRelativeListBinder {
  private:
    void OnDataContextSet() override;
    void PropertyChanged(std::string_view) override;

    int _currentRelativeListItemCount = 0;
};

}  // namespace Tallow
