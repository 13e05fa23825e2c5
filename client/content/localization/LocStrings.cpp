#include "client/content/localization/LocStrings.h"

#include <unicode/coll.h>

namespace Tallow {

void ParameterizedLocString::AddParam(int32_t order, std::string_view locId) {
    if (_localizationManager && order >= 0) _sortedLocParams[order] = _localizationManager->Translate(locId);
}

void ParameterizedLocString::AddParam(int32_t order, int32_t value) {
    if (_localizationManager && order >= 0)
        _sortedLocParams[order] = _localizationManager->LocalizeNumber(value);
}

std::string ParameterizedLocString::LocalizedString() const {
    LocParameters parameters;
    for (const auto& [order, text] : _sortedLocParams)
        parameters.push_back(text);
    return _localizationManager ? _localizationManager->Translate(_locId, parameters) : "";
}

struct LocalizedStringComparer::Collator {
    std::unique_ptr<icu::Collator> rules;
};

LocalizedStringComparer::LocalizedStringComparer(const ILocalizationManager& localizationManager,
                                                 bool ignoreCase)
    : _localizationManager(&localizationManager) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::Collator> rules(
        icu::Collator::createInstance(localizationManager.CurrentLocale().c_str(), status));
    if (!rules)
        throw std::runtime_error("There are no rules to sort texts of " +
                                 localizationManager.CurrentLocale());
    rules->setStrength(ignoreCase ? icu::Collator::SECONDARY : icu::Collator::TERTIARY);
    _collator = std::make_shared<const Collator>(Collator{std::move(rules)});
}

int LocalizedStringComparer::Compare(std::string_view x, std::string_view y) const {
    UErrorCode status = U_ZERO_ERROR;
    return _collator->rules->compareUTF8(_localizationManager->Translate(x),
                                         _localizationManager->Translate(y), status);
}

}  // namespace Tallow
