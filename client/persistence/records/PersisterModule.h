#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the persisters of records that need little more than a path and a default. Request such a persister
// as GenericProtobufPersister<T> or IdentityBasedPersister<T>: PersisterModule.cpp says which.
class PersisterModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
