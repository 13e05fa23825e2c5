// A step of the build; see kUsage.

#include <google/protobuf/util/json_util.h>

#include <filesystem>
#include <fstream>
#include <iostream>

#include "sim/database/AuthoredJson.h"
#include "sim/database/Serialization.h"

namespace {

constexpr const char* kUsage = R"(usage: compile-config CONTENT FOLDER/LivesConfig.json PART LANGUAGE

Converts a part of the game data from JSON to its binary form. CONTENT is the content folder, whose records the
JSON file may name. PART is the binary file to write. The JSON file is named after the message that it contains,
here LivesConfig. If PART ends in .json, it gets the JSON with ids instead of names, and the file may have any
name.
)";

std::string Compile(const std::filesystem::path& source, const std::string& json) {
    using namespace google::protobuf;
    const Descriptor* type =
        DescriptorPool::generated_pool()->FindMessageTypeByName("grovenova." + source.stem().string());
    if (!type) throw std::runtime_error("no message has this name");
    const std::unique_ptr<Message> part(MessageFactory::generated_factory()->GetPrototype(type)->New());

    if (const auto status = util::JsonStringToMessage(json, part.get()); !status.ok())
        throw std::runtime_error(status.ToString());
    return TallowSimCoreLib::Game::Serialize(*part);
}

}  // namespace

int main(int argc, char* argv[]) {
    if (argc != 5) {
        std::cerr << kUsage;
        return 2;
    }
    const std::filesystem::path source = argv[2];
    const std::filesystem::path part = argv[3];
    try {
        std::string bytes = TallowSimCoreLib::Game::AuthoredJson(argv[1], argv[4]).Read(source);
        if (part.extension() != ".json") bytes = Compile(source, bytes);
        if (std::ofstream(part, std::ios::binary) << bytes << std::flush) return 0;
        std::cerr << argv[3] << ": can't be written\n";
    } catch (const std::exception& mistake) {
        std::cerr << argv[2] << ": " << mistake.what() << '\n';
    }
    return 1;
}
