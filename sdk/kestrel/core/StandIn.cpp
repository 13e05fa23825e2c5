#include "sdk/kestrel/core/StandIn.h"

#include <condition_variable>
#include <deque>
#include <map>
#include <thread>

#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

struct Process {
    std::recursive_mutex mutex;
    Settings settings;
    std::map<std::type_index, std::shared_ptr<void>> states;
    KestrelDataCallback invalidate = nullptr, dispose = nullptr;
};

Process& TheProcess() {
    static Process& process = *new Process;  // never destroyed: handles are released while the program ends
    return process;
}

// Runs the tasks that are passed to Later, in their order, on a thread of its own. All replies to the client
// come from this thread.
class Worker {
  public:
    void Add(std::function<void()> task) {
        const auto lock = Lock();
        if (_hasEnded) return;
        if (!_thread.joinable()) {
            _thread = std::thread([this] { Run(); });
            std::atexit([] { Get().End(); });
        }
        _tasks.push_back(std::move(task));
        _changed.notify_all();
    }

    void DoOrForget(const std::function<void()>& deed) {
        // Held until the end, so that no other thread adds a task meanwhile.
        const auto lock = Lock();
        const size_t before = _tasks.size();
        try {
            deed();
        } catch (...) {
            _tasks.resize(before);
            throw;
        }
    }

    void Set(bool Worker::* flag, bool value) {
        const auto lock = Lock();
        this->*flag = value;
        _changed.notify_all();
    }

    void WaitUntilIdle() {
        auto lock = Lock();
        _changed.wait(lock, [this] { return !HasWork() || _hasEnded; });
    }

    static Worker& Get() {
        static Worker& worker = *new Worker;
        return worker;
    }

    bool IsHeld = false, IsSlow = false;  // while one of them is true, no task runs

  private:
    bool HasWork() const { return !_tasks.empty() && !IsHeld && !IsSlow; }

    void Run() {
        auto lock = Lock();
        while (true) {
            _changed.wait(lock, [this] { return HasWork() || _hasEnded; });
            if (_hasEnded) return;
            const std::function<void()> task = std::move(_tasks.front());
            _tasks.pop_front();
            try {
                task();
            } catch (const std::exception& exception) {
                Log(kLogError, "Worker", exception.what());
            }
            _changed.notify_all();
        }
    }

    // Stops the worker thread when the program exits. This must happen before static objects are destroyed,
    // because the thread's tasks use them.
    void End() {
        {
            const auto lock = Lock();
            _hasEnded = true;
            _changed.notify_all();
        }
        if (_thread.get_id() != std::this_thread::get_id()) _thread.join();
    }

    std::condition_variable_any _changed;
    std::deque<std::function<void()>> _tasks;
    bool _hasEnded = false;
    std::thread _thread;
};

}  // namespace

std::unique_lock<std::recursive_mutex> Lock() { return std::unique_lock(TheProcess().mutex); }

const Settings& Started() { return TheProcess().settings; }

std::shared_ptr<void>& StateSlot(std::type_index type) { return TheProcess().states[type]; }

void Later(std::function<void()> task) { Worker::Get().Add(std::move(task)); }

void DoOrForget(const std::function<void()>& deed) { Worker::Get().DoOrForget(deed); }

void DisposeAfterLastReply(void* data) {
    const auto lock = Lock();
    if (TheProcess().dispose) TheProcess().dispose(data);
}

void DisposeRemovedListener(void* data) {
    const auto lock = Lock();
    if (TheProcess().invalidate) TheProcess().invalidate(data);
    DisposeAfterLastReply(data);
}

void Control::WaitUntilIdle() { Worker::Get().WaitUntilIdle(); }

void Control::HoldReplies(bool isHeld) { Worker::Get().Set(&Worker::IsHeld, isHeld); }

void Control::SetSlow(bool isSlow) { Worker::Get().Set(&Worker::IsSlow, isSlow); }

extern "C" {

KESTREL_EXPORT void Kestrel_Start(const KestrelStartInfo* info) {
    Control::WaitUntilIdle();  // so that earlier requests are saved in the old folder
    const auto lock = Lock();
    TheProcess().states.clear();
    TheProcess().settings = {
        .folder = Text(info->folder),
        .contentFolder = Text(info->contentFolder),
        .bundleId = Text(info->bundleId),
        .applicationName = Text(info->applicationName),
        .applicationVersion = Text(info->applicationVersion),
        .contentServerUrl = Text(info->contentServerUrl),
        .deviceUserId = Text(info->deviceUserId),
        .unixMicroseconds = info->unixMicroseconds,
        .endProcess = info->endProcess,
        .replaceDeviceUserId = info->replaceDeviceUserId,
    };
}

void KestrelBridge_setInvalidateCallback(KestrelDataCallback callback) {
    const auto lock = Lock();
    TheProcess().invalidate = callback;
}

void KestrelBridge_setDisposeCallbackOnMainThread(KestrelDataCallback callback) {
    const auto lock = Lock();
    TheProcess().dispose = callback;
}

void KestrelBridge_notifyApplicationQuit() { Control::WaitUntilIdle(); }
}

}  // namespace Kestrel
