// A plugin for protoc. By itself, protoc names the accessors of a field TopLaneBounds in lower case:
// toplanebounds(). This plugin adds accessors with the field's exact name: TopLaneBounds(),
// SetTopLaneBounds(), MutableTopLaneBounds() and others. For a field named seed, protoc's seed() stays as it
// is, and the plugin adds SetSeed().

#include <google/protobuf/compiler/code_generator.h>
#include <google/protobuf/compiler/cpp/names.h>
#include <google/protobuf/compiler/plugin.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/io/printer.h>
#include <google/protobuf/io/zero_copy_stream.h>

#include <cctype>
#include <memory>
#include <set>
#include <string>

namespace {

using namespace google::protobuf;

std::string ValueType(const FieldDescriptor& field) {
    switch (field.cpp_type()) {
        case FieldDescriptor::CPPTYPE_ENUM:
            return compiler::cpp::QualifiedClassName(field.enum_type());
        case FieldDescriptor::CPPTYPE_STRING:
            return "std::string";
        case FieldDescriptor::CPPTYPE_BOOL:
        case FieldDescriptor::CPPTYPE_FLOAT:
        case FieldDescriptor::CPPTYPE_DOUBLE:
            return field.cpp_type_name();
        default:
            return std::string(field.cpp_type_name()) + "_t";
    }
}

// seed -> Seed, bundle_hash -> BundleHash
std::string PascalCase(const std::string& name) {
    std::string result;
    bool startsWord = true;
    for (const char letter : name) {
        if (letter != '_') result += startsWord ? static_cast<char>(std::toupper(letter)) : letter;
        startsWord = letter == '_';
    }
    return result;
}

class NamesGenerator final : public compiler::CodeGenerator {
  public:
    uint64_t GetSupportedFeatures() const override { return FEATURE_PROTO3_OPTIONAL; }

    bool Generate(const FileDescriptor* file, const std::string&, compiler::GeneratorContext* context,
                  std::string*) const override {
        for (int i = 0; i < file->message_type_count(); ++i)
            WriteMessage(*file->message_type(i), *context);
        // If ONLY_INCLUDES is defined, the source file contains nothing but its includes.
        const std::string source = compiler::StripProto(file->name()) + ".pb.cc";
        Insert(*context, source, "includes",
               "#ifdef ONLY_INCLUDES\n#include <google/protobuf/port_def.inc>\n#else\n");
        Insert(*context, source, "global_scope", "#endif\n");
        return true;
    }

  private:
    static void Insert(compiler::GeneratorContext& context, const std::string& file, const std::string& point,
                       const std::string& text) {
        std::unique_ptr<io::ZeroCopyOutputStream> stream(context.OpenForInsert(file, point));
        io::Printer(stream.get(), '$').PrintRaw(text);
    }

    static void WriteMessage(const Descriptor& message, compiler::GeneratorContext& context) {
        if (message.options().map_entry()) return;
        for (int i = 0; i < message.nested_type_count(); ++i)
            WriteMessage(*message.nested_type(i), context);

        std::unique_ptr<io::ZeroCopyOutputStream> stream(
            context.OpenForInsert(message.file()->name() + ".h", "class_scope:" + message.full_name()));
        io::Printer out(stream.get(), '$');

        // Names that protoc, the class or one of our accessors has already. An accessor whose name is taken
        // is not written.
        std::set<std::string> taken{compiler::cpp::ClassName(&message)};
        for (int i = 0; i < message.field_count(); ++i) {
            const std::string name = compiler::cpp::FieldName(message.field(i));
            for (const char* prefix : {"", "set_", "mutable_", "has_", "clear_"})
                taken.insert(prefix + name);
        }
        for (int i = 0; i < message.field_count(); ++i) {
            const FieldDescriptor& field = *message.field(i);
            Write(out, taken, field.name(), "decltype(auto) $new$() const { return $old$(); }", "", field);
        }
        for (int i = 0; i < message.field_count(); ++i) {
            const FieldDescriptor& field = *message.field(i);
            const bool isList = field.is_repeated();
            const bool isMessage = field.cpp_type() == FieldDescriptor::CPPTYPE_MESSAGE;
            const std::string name = PascalCase(field.name());
            if (isList || isMessage)
                Write(out, taken, "Mutable" + name, "auto $new$() { return $old$(); }", "mutable_", field);
            else
                Write(out, taken, "Set" + name, "void $new$($type$ value) { $old$(std::move(value)); }",
                      "set_", field);
            if (field.has_presence())
                Write(out, taken, "Has" + name, "bool $new$() const { return $old$(); }", "has_", field);
            Write(out, taken, "Clear" + name, "void $new$() { $old$(); }", "clear_", field);
        }
    }

    static void Write(io::Printer& out, std::set<std::string>& taken, const std::string& name,
                      const char* code, const std::string& prefix, const FieldDescriptor& field) {
        if (!taken.insert(name).second) return;
        out.Print(code, "new", name, "old", prefix + compiler::cpp::FieldName(&field), "type",
                  ValueType(field));
        out.Print("\n");
    }
};

}  // namespace

int main(int argc, char* argv[]) {
    NamesGenerator generator;
    return google::protobuf::compiler::PluginMain(argc, argv, &generator);
}
