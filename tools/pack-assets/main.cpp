// A step of the build; see kUsage.

#include <algorithm>
#include <iostream>

#include "tools/pack-assets/Bundles.h"
#include "tools/pack-assets/Files.h"
#include "tools/pack-assets/OwnFolders.h"
#include "tools/pack-assets/Sounds.h"
#include "tools/pack-assets/Texts.h"

namespace {

constexpr const char* kUsage = R"(usage: pack-assets CONTENT BUILT BUNDLES [BASE]

Compiles the texts and the sounds, and packs them and all other assets into a catalog and its bundles.

CONTENT is the authored folder. BUILT has the assets that earlier steps of the build have made from it. The
result goes to BUNDLES. The texts, each sound bank and the bundles are made again only if their files have
changed. If BASE is given, CONTENT only adds to the content in BASE. CONTENT must then have no texts, and the
table of sounds lists the sounds of both.
)";

using namespace PackAssets;

FilesByName ReadAll(const fs::path& folder, const std::vector<fs::path>& files) {
    FilesByName all;
    for (const fs::path& file : files)
        if (file.extension() == ".json") all[file.lexically_relative(folder)] = ReadFile(file);
    return all;
}

void Write(const fs::path& folder, const FilesByName& files) {
    for (const auto& [name, bytes] : files)
        WriteFile(folder / name, bytes);
}

// Writes the texts, and removes those of languages that the game no longer has.
void WriteTexts(const FilesByName& authored, const fs::path& built) {
    const FilesByName files = CompileTexts(authored);
    for (const fs::path& file : FilesBelow(built / "loc"))
        if (file.extension() == ".strings" && !files.contains(file.lexically_relative(built)))
            fs::remove(file);
    Write(built, files);
}

using Banks = std::map<std::string, FilesByName>;

Banks ReadBanks(const fs::path& sounds) {
    Banks banks;
    for (const auto& folder : fs::directory_iterator(sounds))
        if (folder.is_directory()) banks[folder.path().filename()] = ReadAll(sounds, FilesBelow(folder));
    return banks;
}

// Writes the files of each sound bank to a folder of its own beside `built`. So if one bank has changed, only
// that bank is synthesised again.
void CompileSounds(const fs::path& sounds, const fs::path& built, Banks othersInTable) {
    const Banks banks = ReadBanks(sounds);
    othersInTable.insert(banks.begin(), banks.end());
    WriteFile(built / "data/AuralRuntimeData.sounds", MakeSoundTable(othersInTable));

    const fs::path made = built.parent_path() / "sounds";
    fs::create_directories(made);
    for (const auto& folder : fs::directory_iterator(made))
        if (!banks.contains(folder.path().filename())) fs::remove_all(folder);
    for (const auto& [bank, recipes] : banks) {
        IfChanged(made / bank / ".stamp", FilesBelow(sounds / bank), [&, &bank = bank, &recipes = recipes] {
            fs::remove_all(made / bank);
            Write(made / bank, MakeBank(bank, recipes));
        });
    }
}

// Adds the files below the folder as assets, except drawings and guides. The address of an asset is made from
// the file's path in the folder.
void AddAssetsBelow(const fs::path& folder, Assets& assets) {
    for (const fs::path& file : FilesBelow(folder)) {
        if (file.extension() == ".svg" || file.extension() == ".md") continue;
        std::string address = file.lexically_relative(folder).replace_extension().generic_string();
        std::ranges::replace(address, '/', '.');
        assets.emplace_back(address, file);
    }
}

void Pack(const Assets& assets, const fs::path& sets, const fs::path& bundles) {
    std::vector<AssetFile> read;
    for (const auto& [address, file] : assets)
        read.push_back({address, file.extension(), ReadFile(file), file});
    const auto files = MakeBundles(read, ReadFile(sets));
    for (const auto& [name, bytes] : files)
        WriteFile(bundles / name, bytes);
    for (const fs::path& file : FilesBelow(bundles))
        if (!files.contains(file.filename())) fs::remove(file);
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4 && argc != 5) {
        std::cerr << kUsage;
        return 2;
    }
    const fs::path content = argv[1], built = argv[2], bundles = argv[3];
    try {
        const std::vector<fs::path> authored = FilesBelow(content);
        IfChanged(built / ".json", authored, [&] {
            for (const auto& [name, text] : ReadAll(content, authored))
                CheckJson(name, text);
        });

        std::vector<fs::path> own = FilesBelow(content / "units"), texts = FilesBelow(content / "texts");
        std::ranges::copy(FilesBelow(content / "levels"), std::back_inserter(own));
        const OwnFolders ownFolders(own);
        std::ranges::copy(ownFolders.texts, std::back_inserter(texts));
        if (!texts.empty())
            IfChanged(built / ".texts", texts, [&] { WriteTexts(ReadAll(content, texts), built); });
        CompileSounds(content / "sounds", built,
                      argc == 5 ? ReadBanks(fs::path(argv[4]) / "sounds") : Banks());

        Assets assets = ownFolders.assets;
        AddAssetsBelow(content / "assets", assets);
        AddAssetsBelow(built, assets);
        for (const auto& bank : fs::directory_iterator(built.parent_path() / "sounds"))
            AddAssetsBelow(bank, assets);
        const fs::path sets = content / "AssetSets.json";
        std::vector<fs::path> inputs{sets};
        for (const auto& [address, file] : assets)
            inputs.push_back(file);
        IfChanged(bundles / ".stamp", inputs, [&] { Pack(assets, sets, bundles); });
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
