#pragma once

#include <map>
#include <memory>

#include "client/content/localization/ILocalizationManager.h"

namespace Tallow {

// A text whose parameters are added one by one. The parameter with the lowest order fills {0}, the next one
// {1}, even if there are gaps between the orders. Without a manager, the text is always empty.
class ParameterizedLocString {
  public:
    ParameterizedLocString() = default;
    ParameterizedLocString(const ILocalizationManager* localizationManager, std::string locId)
        : _localizationManager(localizationManager), _locId(std::move(locId)) {}

    // These functions add a translated text or a number as a parameter. They do nothing if `order` is
    // negative.
    void AddParam(int32_t order, std::string_view locId);
    void AddParam(int32_t order, int32_t value);

    const std::string& LocId() const { return _locId; }
    std::string LocalizedString() const;

  private:
    const ILocalizationManager* _localizationManager = nullptr;
    std::string _locId;
    std::map<int32_t, std::string> _sortedLocParams;
};

// Orders ids by their texts, as a dictionary of the player's language would.
class LocalizedStringComparer {
  public:
    LocalizedStringComparer(const ILocalizationManager& localizationManager, bool ignoreCase);

    int Compare(std::string_view x, std::string_view y) const;  // below 0 if x comes first
    bool operator()(std::string_view x, std::string_view y) const { return Compare(x, y) < 0; }

  private:
    struct Collator;

    const ILocalizationManager* _localizationManager;
    std::shared_ptr<const Collator> _collator;
};

}  // namespace Tallow
