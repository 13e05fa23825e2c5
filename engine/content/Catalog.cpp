#include "engine/content/Catalog.h"

#include <openssl/sha.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/fields/Assets.h"

namespace Engine::Content {

namespace {

constexpr std::string_view kFirstLine = "catalog 1", kLastLine = "end", kHexDigits = "0123456789abcdef";

std::vector<std::string_view> SplitAt(char separator, std::string_view text) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        size_t length = std::min(text.find(separator), text.size());
        pieces.push_back(text.substr(0, length));
        text.remove_prefix(std::min(length + 1, text.size()));
    }
    return pieces;
}

void Require(bool isSound, std::string_view what) {
    if (!isSound) throw std::runtime_error("The catalog is damaged at " + std::string(what));
}

int64_t ReadCount(std::string_view text) {
    int64_t count = -1;
    auto [end, error] = std::from_chars(text.begin(), text.end(), count);
    Require(end == text.end() && count >= 0 && count <= INT32_MAX, text);
    return count;
}

}  // namespace

std::string Sha256(std::string_view bytes) {
    // OpenSSL has a single function for this, but that first loads its providers, which takes longer than
    // opening the catalog.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wdeprecated-declarations"
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256_CTX context;
    SHA256_Init(&context);
    SHA256_Update(&context, bytes.data(), bytes.size());
    SHA256_Final(digest, &context);
#pragma GCC diagnostic pop
    std::string text;
    for (unsigned char byte : digest)
        text += {kHexDigits[byte >> 4], kHexDigits[byte & 15]};
    return text;
}

bool IsHash(std::string_view text) {
    return text.size() == 64 && text.find_first_not_of(kHexDigits) == text.npos;
}

bool IsPlainFileName(std::string_view name) {
    auto isOdd = [](unsigned char letter) { return letter < ' ' || letter == '/' || letter == '\\'; };
    return !name.empty() && name.front() != '.' && std::ranges::none_of(name, isOdd);
}

std::string Catalog::Write(const std::vector<std::shared_ptr<Bundle>>& bundles,
                           const std::vector<std::string>& labels, const Locations& locations) {
    std::string text = std::string(kFirstLine) + '\n';
    for (const auto& bundle : bundles)
        text += "bundle\t" + bundle->name + '\t' + std::to_string(bundle->size) + '\t' + bundle->hash + '\n';
    for (const std::string& label : labels)
        text += "label\t" + label + '\n';
    for (const auto& location : locations) {
        text += "asset\t" + location->address + '\t' + location->ending + '\t' +
                std::to_string(location->offset) + '\t' + std::to_string(location->size) + '\t';
        for (const std::string& label : location->labels)
            text += label + ',';
        text += '\t';
        for (const auto& bundle : location->bundles)
            text += std::to_string(std::ranges::find(bundles, bundle) - bundles.begin()) + ',';
        text += '\n';
    }
    return text + std::string(kLastLine) + '\n';
}

Catalog::Catalog(std::string text) : _text(std::move(text)), _hash(Sha256(_text)) {
    const std::vector<std::string_view> lines = SplitAt('\n', _text);
    Require(lines.size() >= 2 && lines.front() == kFirstLine && lines.back() == kLastLine, "its ends");
    _byLabel[FoldAddress(kAllAssetsLabel)];
    for (size_t i = 1; i + 1 < lines.size(); ++i)
        ReadLine(SplitAt('\t', lines[i]));
}

void Catalog::ReadLine(const std::vector<std::string_view>& fields) {
    Require(fields.size() >= 2, "a short line");
    const std::string name(fields[1]);
    if (fields[0] == "label") {
        _byLabel[FoldAddress(name)];
    } else if (fields[0] == "bundle") {
        Require(fields.size() == 4 && IsPlainFileName(name) && name.find_first_of(" ?#%") == name.npos, name);
        Require(IsHash(fields[3]), name);
        _bundles.push_back(
            std::make_shared<Bundle>(Bundle{name, ReadCount(fields[2]), std::string(fields[3])}));
    } else {
        Require(fields[0] == "asset" && fields.size() == 7, name);
        auto location = std::make_shared<Location>(
            Location{name, std::string(fields[2]), {}, ReadCount(fields[3]), ReadCount(fields[4])});
        for (std::string_view index : SplitAt(',', fields[6])) {
            Require(size_t(ReadCount(index)) < _bundles.size(), name);
            location->bundles.push_back(_bundles[ReadCount(index)]);
        }
        Require(!location->bundles.empty() && location->offset + location->size <= location->bundles[0]->size,
                name);
        Require(_byAddress.try_emplace(FoldAddress(name), Locations{location}).second, name);
        _byLabel[FoldAddress(kAllAssetsLabel)].push_back(location);
        for (std::string_view label : SplitAt(',', fields[5])) {
            location->labels.emplace_back(label);
            _byLabel[FoldAddress(label)].push_back(location);
        }
    }
}

const Locations* Catalog::Locate(std::string_view key) const {
    const std::string folded = FoldAddress(key);
    for (const auto* table : {&_byAddress, &_byLabel})
        if (auto found = table->find(folded); found != table->end()) return &found->second;
    return nullptr;
}

const Location* Catalog::Find(std::string_view address) const {
    auto found = _byAddress.find(FoldAddress(address));
    return found == _byAddress.end() ? nullptr : found->second.front().get();
}

}  // namespace Engine::Content
