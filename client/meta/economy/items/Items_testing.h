#pragma once

#include <google/protobuf/text_format.h>

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/propagation/DataPropagationEventDispatcher.h"

namespace Tallow {

template <class Message>
Message FromText(const std::string& text) {
    Message message;
    if (!google::protobuf::TextFormat::ParseFromString(text, &message)) throw std::invalid_argument(text);
    return message;
}

// Records what a data source or manager announces.
template <class Item>
struct Announcements : Larkhill::Object {
    explicit Announcements(auto& source) {
        Larkhill::Subscribe<&Announcements::Hear>(source.DataUpdated(), this);
    }
    void Hear(const std::vector<Item>& items) { lists.push_back(items); }

    std::vector<std::vector<Item>> lists;
};

// The base of tests for data sources and data managers. In these tests, changes are announced only when the
// test calls Propagate.
class PropagationTest : public ClientTest {
  protected:
    template <class... Services>
    void Begin() {
        _injector = &Larkhill::Boot([&](Larkhill::TestModule& module) {
            module.BindInterfaceToInstance<IDataPropagationEventDispatcher>(_phases);
            (module.BindConcreteType<Services>(), ...);
        });
        (Get<Services>().Initialize({}), ...);
    }
    template <class Service>
    Service& Get() {
        return *_injector->Get<Service>();
    }
    void Propagate() {
        _phases.DataSourcePropagateDataEvents();
        _phases.DataManagerPropagateDataEvents();
    }

  private:
    struct Phases : Larkhill::Object, IDataPropagationEventDispatcher {
    } _phases;
    Larkhill::Injector* _injector = nullptr;
};

}  // namespace Tallow
