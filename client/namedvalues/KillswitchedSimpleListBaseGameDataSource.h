#pragma once

#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/foundation/text/StringUtils.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

// A list that leaves out disabled items: a named string contains their ids, separated by commas. An item that
// is disabled later stays in the list until Override sets a new list.
template <class T>
class KillswitchedSimpleListBaseGameDataSource : public SimpleListBaseGameDataSource<T> {
    using Base = SimpleListBaseGameDataSource<T>;
    INJECTABLE(Base, _namedValueService);

  public:
    void Override(const std::vector<T>& list) override { Base::Override(WithoutSwitchedOff(list)); }
    void Update(const std::vector<T>& list) override { Base::Update(WithoutSwitchedOff(list)); }

  protected:
    virtual std::string_view KillswitchedObjectIds() const = 0;  // the key of the named string with the ids
    virtual std::string GetObjectId(const T& item) const = 0;

  private:
    std::vector<T> WithoutSwitchedOff(std::vector<T> items) const {
        const auto switchedOff =
            Larkhill::StringUtils::Split(_namedValueService->StringValue(KillswitchedObjectIds()), ",");
        std::erase_if(items, [&](const T& item) {
            const std::string id = GetObjectId(item);
            return id.empty() || std::ranges::count(switchedOff, id) > 0;
        });
        return items;
    }

    const INamedValueService* _namedValueService = nullptr;
};

}  // namespace Tallow
