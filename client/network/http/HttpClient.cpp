#include "client/network/http/HttpClient.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <csignal>
#include <list>
#include <mutex>
#include <thread>

#include "client/network/http/HttpTransfer.h"
#include "engine/core/Frame.h"

namespace Tallow::HttpClient {
namespace {

// Runs all transfers on one thread. That thread never touches the listeners: it posts each result to the main
// thread with the id of the transfer, and the main thread looks up the listener.
class Wire {
  public:
    static Wire& Instance() {
        static Wire wire;
        return wire;
    }

    TransferId Send(std::unique_ptr<HttpTransfer> transfer, Larkhill::Action<int64_t, int64_t> onProgress,
                    Larkhill::Callback<NetworkResponse> onFinished) {
        const TransferId id = ++_lastId;
        _listeners.emplace(id, Listener{std::move(onProgress), std::move(onFinished)});
        const std::lock_guard lock(_mutex);
        _newJobs.push_back({id, std::move(transfer)});
        curl_multi_wakeup(_multi);
        return id;
    }

    void Abort(TransferId id) {
        const auto listener = _listeners.find(id);
        if (listener == _listeners.end()) return;
        listener->second.onProgress = nullptr;
        const std::lock_guard lock(_mutex);
        _aborted.push_back(id);
        curl_multi_wakeup(_multi);
    }

    bool WaitForAnswer(double seconds) {
        if (_listeners.empty()) return true;
        std::unique_lock lock(_mutex);
        return _answered.wait_for(lock, std::chrono::duration<double>(seconds),
                                  [this] { return _answersInInbox > 0; });
    }

    size_t UnansweredCount() {
        const std::lock_guard lock(_mutex);
        return _listeners.size() - _answersInInbox;
    }

    bool IsAborting() {
        const std::lock_guard lock(_mutex);
        return !_aborted.empty();
    }

  private:
    struct Listener {
        Larkhill::Action<int64_t, int64_t> onProgress;
        Larkhill::Callback<NetworkResponse> onFinished;
    };
    struct Job {
        TransferId id;
        std::unique_ptr<HttpTransfer> transfer;
        int64_t bytesReported = 0;
    };
    using Jobs = std::list<Job>;

    Wire() : _thread([this] { Run(); }) {}

    ~Wire() {
        {
            const std::lock_guard lock(_mutex);
            _isEnding = true;
        }
        curl_multi_wakeup(_multi);
        _thread.join();
        curl_multi_cleanup(_multi);
    }

    void Run() {
        // Blocks all signals: they are for the main thread, and SIGPIPE would end the program, although a
        // broken pipe is only an error of one transfer.
        sigset_t all;
        sigfillset(&all);
        pthread_sigmask(SIG_BLOCK, &all, nullptr);

        while (TakeOrders()) {
            int running = 0;
            curl_multi_perform(_multi, &running);
            ReportProgress();
            ReportFinished();
            curl_multi_poll(_multi, nullptr, 0, 60'000, nullptr);
        }
        for (Job& job : _jobs)
            curl_multi_remove_handle(_multi, job.transfer->Handle());
        _jobs.clear();
    }

    bool TakeOrders() {
        Jobs newJobs;
        std::vector<TransferId> aborted;
        {
            const std::lock_guard lock(_mutex);
            if (_isEnding) return false;
            newJobs.swap(_newJobs);
            aborted = _aborted;
        }
        // Ends the aborted transfers before it begins new ones, because a new download may write the same
        // file.
        for (const TransferId id : aborted)
            if (!EndAsAborted(_jobs, id)) EndAsAborted(newJobs, id);
        {
            const std::lock_guard lock(_mutex);
            _aborted.erase(_aborted.begin(), _aborted.begin() + std::ssize(aborted));
        }
        while (!newJobs.empty()) {
            _jobs.splice(_jobs.end(), newJobs, newJobs.begin());
            HttpTransfer& transfer = *_jobs.back().transfer;
            if (transfer.Begin())
                curl_multi_add_handle(_multi, transfer.Handle());
            else
                End(_jobs, std::prev(_jobs.end()), transfer.Finish(CURLE_WRITE_ERROR));
        }
        return true;
    }

    bool EndAsAborted(Jobs& jobs, TransferId id) {
        const auto job = std::ranges::find(jobs, id, &Job::id);
        if (job == jobs.end()) return false;
        NetworkResponse response;
        response.Status = ResponseStatus::Aborted;
        End(jobs, job, std::move(response));
        return true;
    }

    void ReportProgress() {
        for (Job& job : _jobs) {
            const int64_t soFar = job.transfer->BytesSoFar();
            if (std::exchange(job.bytesReported, soFar) == soFar) continue;
            Engine::Post(
                [this, id = job.id, soFar, expected = job.transfer->BytesExpected()] {
                    _listeners.at(id).onProgress(soFar, expected);
                },
                job.id);
        }
    }

    void ReportFinished() {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
            const auto job = std::ranges::find(_jobs, message->easy_handle,
                                               [](const Job& job) { return job.transfer->Handle(); });
            End(_jobs, job, job->transfer->Finish(message->data.result));
        }
    }

    void End(Jobs& jobs, Jobs::iterator job, NetworkResponse response) {
        const TransferId id = job->id;
        curl_multi_remove_handle(_multi, job->transfer->Handle());
        jobs.erase(job);

        const std::lock_guard lock(_mutex);
        // If several answers arrive in the same frame, the client gets them in the order of its requests.
        Engine::Post(
            [this, id, response = std::move(response)]() mutable { Deliver(id, std::move(response)); }, id);
        ++_answersInInbox;
        _answered.notify_all();
    }

    void Deliver(TransferId id, NetworkResponse response) {
        {
            const std::lock_guard lock(_mutex);
            --_answersInInbox;
        }
        _listeners.extract(id).mapped().onFinished(std::move(response));
    }

    // Used only by the main thread.
    TransferId _lastId = 0;
    std::map<TransferId, Listener> _listeners;

    // Used by the main thread and by _thread, and guarded by _mutex.
    std::mutex _mutex;
    std::condition_variable _answered;
    Jobs _newJobs;
    std::vector<TransferId> _aborted;  // the transfers that have to end
    int _answersInInbox = 0;
    bool _isEnding = false;

    // Used only by _thread. Other threads may only call curl_multi_wakeup with _multi.
    CURLM* _multi = (curl_global_init(CURL_GLOBAL_DEFAULT), curl_multi_init());
    Jobs _jobs;
    std::thread _thread;
};

std::optional<Uri> defaultProxy;

}  // namespace

TransferId Send(const NetworkRequest& request, const RequestHeaders& headers,
                Larkhill::Action<int64_t, int64_t> onProgress,
                Larkhill::Callback<NetworkResponse> onFinished) {
    return Wire::Instance().Send(std::make_unique<HttpTransfer>(request, headers, defaultProxy),
                                 std::move(onProgress), std::move(onFinished));
}

void Abort(TransferId id) { Wire::Instance().Abort(id); }

void SetDefaultProxy(std::optional<Uri> proxy) { defaultProxy = std::move(proxy); }

bool WaitForAnswer(double seconds) { return Wire::Instance().WaitForAnswer(seconds); }

size_t UnansweredCount() { return Wire::Instance().UnansweredCount(); }

bool IsAborting() { return Wire::Instance().IsAborting(); }

}  // namespace Tallow::HttpClient
