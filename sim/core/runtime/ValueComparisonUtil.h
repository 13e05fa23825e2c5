/*
 * Compares two numbers with the operator that a ValueComparison selects, with left as the left
 * operand.
 */
#pragma once

#include "combat/schemas/shared/CommonDataStructures.proto.h"

namespace TallowSimCoreLib::Game::ValueComparisonUtil {

constexpr bool Compare(int32_t left, int32_t right, ValueComparison comparison) {
    switch (comparison) {
        case COMPARISON_EQUAL:
            return left == right;
        case COMPARISON_GREATER_OR_EQUAL:
            return left >= right;
        case COMPARISON_LESS_THAN_OR_EQUAL:
            return left <= right;
        // A comparison without a case above fails for every pair of numbers, even equal ones.
        default:
            return false;
    }
}

}  // namespace TallowSimCoreLib::Game::ValueComparisonUtil
