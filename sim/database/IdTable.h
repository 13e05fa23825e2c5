#pragma once

#include <google/protobuf/repeated_ptr_field.h>

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

class BattleElementaryDefinition;
class BossParametersDefinition;
class CascadeUnitConfig;
class DamageTypeDefinition;
class ThreatVectorDefinition;
class TrackDefinition;
class UnitDefinition;

namespace TallowSimCoreLib::Game {

// Which record is found if several records have the same id.
enum class Duplicates { kLastWins, kFirstWins, kRefused };

template <class Record>
inline constexpr Duplicates kDuplicates = Duplicates::kLastWins;
template <>
inline constexpr Duplicates kDuplicates<::UnitDefinition> = Duplicates::kRefused;
template <>
inline constexpr Duplicates kDuplicates<::BattleElementaryDefinition> = Duplicates::kFirstWins;
template <>
inline constexpr Duplicates kDuplicates<::BossParametersDefinition> = Duplicates::kFirstWins;
template <>
inline constexpr Duplicates kDuplicates<::CascadeUnitConfig> = Duplicates::kFirstWins;
template <>
inline constexpr Duplicates kDuplicates<::DamageTypeDefinition> = Duplicates::kFirstWins;
template <>
inline constexpr Duplicates kDuplicates<::ThreatVectorDefinition> = Duplicates::kFirstWins;
template <>
inline constexpr Duplicates kDuplicates<::TrackDefinition> = Duplicates::kFirstWins;

template <class Record>
int32_t IdOf(const Record& record) {
    if constexpr (requires { record.BossUnitId(); })
        return record.BossUnitId();
    else if constexpr (requires { record.TrackId(); })
        return record.TrackId();
    else if constexpr (requires { record.Stat(); })
        return record.Stat();
    else
        return record.Id();
}

// Finds the records of a list by their ids. The list must outlive the table and stay as it is.
template <class Record>
class IdTable {
  public:
    IdTable() = default;

    // Throws if two records share an id and kDuplicates is kRefused for their kind.
    explicit IdTable(const google::protobuf::RepeatedPtrField<Record>& records) {
        _rows.reserve(records.size());
        for (const Record& record : records)
            _rows.push_back({IdOf(record), &record});
        if constexpr (kDuplicates<Record> == Duplicates::kLastWins) std::reverse(_rows.begin(), _rows.end());
        std::stable_sort(_rows.begin(), _rows.end(), [](const Row& a, const Row& b) { return a.Id < b.Id; });
        const auto isSameId = [](const Row& a, const Row& b) { return a.Id == b.Id; };
        if constexpr (kDuplicates<Record> == Duplicates::kRefused) {
            const auto twin = std::adjacent_find(_rows.begin(), _rows.end(), isSameId);
            if (twin != _rows.end())
                throw std::invalid_argument("Two records of the kind " + Record::descriptor()->name() +
                                            " have the id " + std::to_string(twin->Id));
        }
        _rows.erase(std::unique(_rows.begin(), _rows.end(), isSameId), _rows.end());
    }

    // Find returns the record with this id, or null if there is no such record. Get throws instead of
    // returning null.
    const Record* Find(int32_t id) const {
        const auto row =
            std::lower_bound(_rows.begin(), _rows.end(), id,
                             [](const Row& candidate, int32_t wanted) { return candidate.Id < wanted; });
        return row != _rows.end() && row->Id == id ? row->Found : nullptr;
    }

    const Record& Get(int32_t id) const {
        if (const Record* record = Find(id)) return *record;
        throw std::out_of_range("There is no " + Record::descriptor()->name() + " " + std::to_string(id));
    }

  private:
    struct Row {
        int32_t Id;
        const Record* Found;
    };
    std::vector<Row> _rows;
};

}  // namespace TallowSimCoreLib::Game
