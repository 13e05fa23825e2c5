#include "sdk/kestrel/core/StandIn.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <map>
#include <thread>

#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

struct Process {
    std::recursive_mutex mutex;
    Settings settings;
    std::map<std::type_index, std::shared_ptr<void>> states;
    KestrelDataCallback invalidate = nullptr, dispose = nullptr;
    std::function<Control::Journey(const std::string&)> network;
};

Process& TheProcess() {
    static Process& process = *new Process;  // never destroyed: handles are released while the program ends
    return process;
}

// Runs the tasks that are passed to Later and LaterInAnyOrder on a thread of its own. All replies to the
// client come from this thread.
class Worker {
  public:
    void Add(std::function<void()> work, int delay, bool keepsOrder) {
        const auto lock = Lock();
        if (_hasEnded) return;
        if (!_thread.joinable()) {
            _thread = std::thread([this] { Run(); });
            std::atexit([] { Get().End(); });
        }
        if (keepsOrder)
            for (const Task& earlier : _tasks)
                delay = std::max(delay, earlier.delay);
        _tasks.push_back({std::move(work), delay});
        _changed.notify_all();
    }

    void PassTime(int steps) {
        const auto lock = Lock();
        for (Task& task : _tasks)
            task.delay = std::max(0, task.delay - steps);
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

    void Hold(bool isHeld) {
        const auto lock = Lock();
        _isHeld = isHeld;
        _changed.notify_all();
    }

    void WaitUntilIdle() {
        auto lock = Lock();
        _changed.wait(lock, [this] { return NextTask() == _tasks.end() || _hasEnded; });
    }

    static Worker& Get() {
        static Worker& worker = *new Worker;
        return worker;
    }

  private:
    struct Task {
        std::function<void()> work;
        int delay = 0;
    };

    // Returns the end of _tasks if no task may run now.
    std::deque<Task>::iterator NextTask() {
        return _isHeld ? _tasks.end() : std::ranges::find(_tasks, 0, &Task::delay);
    }

    void Run() {
        auto lock = Lock();
        while (true) {
            _changed.wait(lock, [this] { return NextTask() != _tasks.end() || _hasEnded; });
            if (_hasEnded) return;
            const auto next = NextTask();
            const std::function<void()> work = std::move(next->work);
            _tasks.erase(next);
            try {
                work();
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
    std::deque<Task> _tasks;
    bool _isHeld = false;  // while this is true, no task runs
    bool _hasEnded = false;
    std::thread _thread;
};

}  // namespace

std::unique_lock<std::recursive_mutex> Lock() { return std::unique_lock(TheProcess().mutex); }

const Settings& Started() { return TheProcess().settings; }

std::shared_ptr<void>& StateSlot(std::type_index type) { return TheProcess().states[type]; }

void Later(std::function<void()> task, int delay) { Worker::Get().Add(std::move(task), delay, true); }

void LaterInAnyOrder(std::function<void()> task, int delay) {
    Worker::Get().Add(std::move(task), delay, false);
}

Control::Journey BeginJourney(const char* entry) {
    const auto lock = Lock();
    return TheProcess().network ? TheProcess().network(entry) : Control::Journey();
}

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

void Control::HoldReplies(bool isHeld) { Worker::Get().Hold(isHeld); }

void Control::SetNetwork(std::function<Journey(const std::string&)> network) {
    const auto lock = Lock();
    TheProcess().network = std::move(network);
}

void Control::PassTime(int steps) { Worker::Get().PassTime(steps); }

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
