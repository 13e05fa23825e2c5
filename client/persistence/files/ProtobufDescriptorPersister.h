#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace google::protobuf {
class Descriptor;
}

namespace Tallow {

// Keeps the schema with which a record was written, in a file beside the record.
class ProtobufDescriptorPersister {
  public:
    ProtobufDescriptorPersister(const google::protobuf::Descriptor& type, const std::string& recordPath);

    bool GetRuntimeDescriptorMatchesCache() const;
    void Write() const;
    void Delete() const;

  private:
    std::string _path;
    std::string _runtimeDescriptor;
};

enum class ProtobufDescriptorMismatchHandlingResult { ResetCache, Ignore };

// Decides what to do with a record that was written with another schema.
class IProtobufDescriptorMismatchHandler {
  public:
    virtual ProtobufDescriptorMismatchHandlingResult OnHashMismatch(const std::string& typeName) = 0;
};

// Ignores a changed schema: fields never change their numbers, so old records stay readable.
class ProtobufDescriptorMismatchHandler final : public Larkhill::Object,
                                                public IProtobufDescriptorMismatchHandler {
  public:
    ProtobufDescriptorMismatchHandlingResult OnHashMismatch(const std::string&) override {
        return ProtobufDescriptorMismatchHandlingResult::Ignore;
    }
};

}  // namespace Tallow
