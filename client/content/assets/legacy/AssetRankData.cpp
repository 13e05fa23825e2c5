/*
 * Keeps a text file of package names, one to a line, in the order in which they were first added.
 * The constructor reads the existing lines into a set before it opens the same file for append.
 * AppendPackage then writes a name only if the set didn't hold it, so earlier lines keep their
 * positions.
 */
#include "client/content/assets/legacy/AssetRankData.h"

#include <cstring>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "engine/platform/DataPath.h"

namespace Larkhill {

namespace {

std::string RankDataPath() { return Engine::DataPath::Get() / "asset_bundle_rank_data.txt"; }

}  // namespace

AssetRankData::AssetRankData() {
    for (const std::string& line : LoadRankIndices())
        _uniquePackageNames.emplace(StringUtils::Trim(line));
    _appendWriter.open(RankDataPath(), std::ios::app);
    if (!_appendWriter)
        Tallow::TallowLog::Error(Tallow::LogCategory::Assets,
                                 "Could not open rank data file '" + RankDataPath() +
                                     "' for append, disabling collection: " + std::strerror(errno));
}

void AssetRankData::AppendPackage(std::string_view name, bool flush) {
    name = StringUtils::Trim(name);
    // emplace tells whether the name is new. "town" followed by " town " gives one line, because
    // both are trimmed to "town".
    if (!name.empty() && _uniquePackageNames.emplace(name).second) _appendWriter << name << '\n';
    if (flush) Flush();
}

std::vector<std::string> AssetRankData::LoadRankIndices() {
    std::vector<std::string> lines;
    std::ifstream file(RankDataPath());
    for (std::string line; std::getline(file, line);)
        lines.push_back(line);
    return lines;
}

}  // namespace Larkhill
