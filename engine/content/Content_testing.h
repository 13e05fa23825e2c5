#pragma once

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/content/Downloads.h"

namespace Engine::Content {

// A catalog and its bundles, to which a test adds assets one by one.
class TestCatalog {
  public:
    // `file` is the address with its ending. The asset gets a label with the name of its bundle.
    TestCatalog& Add(const std::string& bundleName, const std::string& file, const std::string& bytes,
                     bool isInBuild = false) {
        auto& bundle = _bundles[bundleName];
        if (!bundle) bundle = std::make_shared<Bundle>(Bundle{bundleName});
        std::string& contents = _contents[bundleName];
        const size_t dot = file.rfind('.');
        _locations.push_back(std::make_shared<Location>(Location{file.substr(0, dot),
                                                                 file.substr(dot),
                                                                 {bundle},
                                                                 int64_t(contents.size()),
                                                                 int64_t(bytes.size()),
                                                                 {bundleName}}));
        if (isInBuild) _locations.back()->labels.push_back(Catalog::kPackageInBuildLabel);
        contents += bytes;
        bundle->size = contents.size();
        bundle->hash = Sha256(contents);
        return *this;
    }

    std::string Text() const {
        std::vector<std::shared_ptr<Bundle>> bundles;
        for (const auto& [name, bundle] : _bundles)
            bundles.push_back(bundle);
        return Catalog::Write(bundles, {}, _locations);
    }
    std::string Hash() const { return Sha256(Text()); }

    // Writes the catalog and the bundles as the build does.
    void WriteTo(const std::string& folder) const {
        std::filesystem::create_directories(folder);
        std::ofstream(folder + "/catalog") << Text();
        for (const auto& [name, bytes] : _contents)
            std::ofstream(folder + "/" + name) << bytes;
    }

    // Returns the files that a server would offer, by their paths.
    std::map<std::string, std::string> Files() const {
        std::map<std::string, std::string> files{{"catalogs/" + Hash(), Text()}};
        for (const auto& [name, bundle] : _bundles)
            files["bundles/" + bundle->hash + "/" + name] = _contents.at(name);
        return files;
    }

  private:
    std::map<std::string, std::shared_ptr<Bundle>> _bundles;
    std::map<std::string, std::string> _contents;
    Locations _locations;
};

// Answers downloads without a network.
struct FakeContentServer {
    void Connect() {
        Downloads::SetFetcher([this](const Downloads::Request& request, auto onAnswer) {
            requests.push_back(request.path.substr(request.path.rfind('/') + 1));
            const auto found = files.find(request.path);
            onAnswer(found == files.end() ? Downloads::Answer{"404"} : Downloads::Answer{"", found->second});
        });
    }

    // Returns the bytes of a bundle, so that tests can damage them.
    std::string& BundleCalled(const std::string& name) {
        for (auto& [path, bytes] : files)
            if (path.ends_with("/" + name)) return bytes;
        throw std::out_of_range(name);
    }

    std::map<std::string, std::string> files;
    std::vector<std::string> requests;  // the last part of each requested path
};

}  // namespace Engine::Content
