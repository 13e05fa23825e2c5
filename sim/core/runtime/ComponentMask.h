/*
 * Stores a set of component indexes as bits in three 64-bit words, so that comparing two sets
 * takes a few word operations. MaskOf builds such a set from component types, and ForEach turns a
 * set back into indexes.
 */
#pragma once

#include <array>
#include <bit>
#include <cstdint>

#include "sim/core/runtime/GameComponentsLookup.h"

namespace TallowSimCoreLib::Game {

class ComponentMask {
  public:
    // Index 70 is bit 6 of word 1. The index is not checked and has to be from 0 to 191. The 1
    // must be 64 bits wide, because an int cannot be shifted that far.
    constexpr void Set(int index) { _words[index / 64] |= uint64_t{1} << (index % 64); }
    constexpr void Reset(int index) { _words[index / 64] &= ~(uint64_t{1} << (index % 64)); }
    constexpr bool Test(int index) const { return _words[index / 64] >> (index % 64) & 1; }

    constexpr bool IsEmpty() const { return (_words[0] | _words[1] | _words[2]) == 0; }
    // True for an empty `other`, while ContainsAny is false for it.
    constexpr bool ContainsAll(const ComponentMask& other) const {
        return ((other._words[0] & ~_words[0]) | (other._words[1] & ~_words[1]) |
                (other._words[2] & ~_words[2])) == 0;
    }
    constexpr bool ContainsAny(const ComponentMask& other) const {
        return ((other._words[0] & _words[0]) | (other._words[1] & _words[1]) |
                (other._words[2] & _words[2])) != 0;
    }
    constexpr bool operator==(const ComponentMask&) const = default;

    constexpr ComponentMask operator|(const ComponentMask& other) const {
        ComponentMask both;
        for (int i = 0; i < 3; ++i)
            both._words[i] = _words[i] | other._words[i];
        return both;
    }

    constexpr ComponentMask operator&(const ComponentMask& other) const {
        ComponentMask common;
        for (int i = 0; i < 3; ++i)
            common._words[i] = _words[i] & other._words[i];
        return common;
    }

    // Different masks can have the same hash, so a lookup still needs operator== to decide.
    constexpr uint64_t Hash() const { return _words[0] * 31 + _words[1] * 17 + _words[2]; }

    // Calls visit(index) for each component, in ascending order. Don't change the mask meanwhile.
    template <class Visitor>
    constexpr void ForEach(Visitor visit) const {
        // Clearing the lowest set bit skips the gaps: 0b1010 visits 1, becomes 0b1000, and visits
        // 3.
        for (int i = 0; i < 3; ++i)
            for (uint64_t rest = _words[i]; rest != 0; rest &= rest - 1)
                visit(i * 64 + std::countr_zero(rest));
    }

  private:
    std::array<uint64_t, 3> _words{};

    static_assert(GameComponentsLookup::TotalComponents <= 3 * 64);
};

template <class... Components>
constexpr ComponentMask MaskOf() {
    static_assert(((GameComponentsLookup::IndexOf<Components> >= 0) && ...), "not in Components.inc");
    ComponentMask mask;
    (mask.Set(GameComponentsLookup::IndexOf<Components>), ...);
    return mask;
}

}  // namespace TallowSimCoreLib::Game
