#include "client/foundation/text/SmallString.h"

#include <algorithm>
#include <cstring>

namespace Vantor::Text {
namespace {

// clang-format off

// The alphabetical rank of each Latin-1 character: signs come first, then digits, then letters.
constexpr uint8_t kNonOrdinalMap[] = {
      0,   1,   2,   3,   4,   5,   6,   7,   8,  65,  66,  67,  68,  69,   9,  10,
     11,  12,  13,  14,  15,  16,  17,  18,  19,  20,  21,  22,  23,  24,  25,  26,
     63,  70,  71,  72,  73,  74,  75,  60,  76,  77,  78, 103,  79,  61,  80,  81,
    124, 128, 130, 132, 134, 135, 136, 137, 138, 139,  82,  83, 104, 105, 106,  84,
     85, 141, 158, 160, 164, 168, 178, 180, 182, 184, 194, 196, 198, 200, 202, 206,
    221, 223, 225, 227, 230, 234, 244, 246, 248, 250, 254,  86,  87,  88,  89,  90,
     91, 140, 157, 159, 163, 167, 177, 179, 181, 183, 193, 195, 197, 199, 201, 205,
    220, 222, 224, 226, 229, 233, 243, 245, 247, 249, 253,  92,  93,  94,  95,  27,
     28,  29,  30,  31,  32,  33,  34,  35,  36,  37,  38,  39,  40,  41,  42,  43,
     44,  45,  46,  47,  48,  49,  50,  51,  52,  53,  54,  55,  56,  57,  58,  59,
     64,  96, 112, 113, 114, 115,  97, 116,  98, 117, 142, 108, 118,  62, 119,  99,
    120, 107, 131, 133, 100, 121, 122, 123, 101, 129, 207, 109, 125, 126, 127, 102,
    146, 144, 148, 152, 150, 154, 156, 162, 172, 170, 174, 176, 188, 186, 190, 192,
    166, 204, 211, 209, 213, 217, 215, 110, 219, 238, 236, 240, 242, 252, 232, 228,
    145, 143, 147, 151, 149, 153, 155, 161, 171, 169, 173, 175, 187, 185, 189, 191,
    165, 203, 210, 208, 212, 216, 214, 111, 218, 237, 235, 239, 241, 251, 231, 255,
};

// clang-format on

constexpr uint64_t kFactor = 0xC6A4A7935BD1E995, kOffset = 0x2127599BF4325C37;

uint64_t Fold(uint64_t value) { return value ^ value >> 47; }
uint64_t Mix(uint64_t word) { return Fold(word * kFactor) * kFactor; }

uint64_t Combine(uint64_t hash, uint64_t word, uint64_t seed) {
    const uint64_t start = (seed * kFactor ^ Mix(hash) ^ kOffset) * kFactor;
    return Fold(Fold((start ^ Mix(word)) * kFactor) * kFactor);
}

}  // namespace

uint32_t SmallStringCommon::GetHashCode(std::string_view bytes) {
    const auto wordAt = [&](size_t place) {
        uint64_t word;
        std::memcpy(&word, bytes.data() + place, sizeof(word));
        return word;
    };
    uint64_t hash = wordAt(0);
    for (size_t place = sizeof(uint64_t); place < bytes.size(); place += sizeof(uint64_t))
        hash = Combine(hash, wordAt(place), bytes.size());
    return static_cast<uint32_t>(hash ^ hash >> 32);
}

int SmallStringCommon::CompareTo(std::string_view a, std::string_view b) {
    const auto [first, second] = std::ranges::mismatch(a, b);
    if (first == a.end() || second == b.end()) return static_cast<int>(a.size()) - static_cast<int>(b.size());
    const auto x = static_cast<uint8_t>(*first), y = static_cast<uint8_t>(*second);
    return first == a.begin() ? kNonOrdinalMap[x] - kNonOrdinalMap[y] : x - y;
}

}  // namespace Vantor::Text
