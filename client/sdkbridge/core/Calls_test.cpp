/*
 * Plays the part of the native library: the tests call SDK entries, hand raw arguments to the
 * functions that Receive supplies, and check what reaches the C++ side. Callbacks wait in the
 * engine's queue, so a test has to call Engine::Step before it looks at their effects. Where
 * releases matter, a ReplacedEntry puts a counter in place of Error_Dispose. Errors that a test
 * provokes are taken out of the errors list with std::exchange as they are checked.
 */
#include <thread>

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/core/Receive.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"

namespace Tallow {

// One C++ parameter that takes up two native ones, a count and a pointer.
struct CountedNumbers {
    std::vector<int32_t> numbers;
};

// The As tag carries no data and only selects this overload; the parameters after it are the
// native arguments that make up one CountedNumbers.
CountedNumbers FromNative(As<CountedNumbers>, int32_t count, int32_t* numbers) {
    using MarshalUtility::MarshalType;
    return {MarshalUtility::ConvertPtrToArray(count, numbers, MarshalType::CallbackParam,
                                              [](int32_t number, MarshalType) { return number; })};
}

namespace {

namespace Queue = KestrelBridge_CallbackHelper;
using testing::ElementsAre;

class NativeCalls : public BridgeTest {
  protected:
    NativeCalls() { Start(); }

    // Makes a new error for each call, because the receiver that gets the pointer also has to
    // release it.
    static KestrelNativeError* NewNativeError() { return sdk.Error_Error(101, "reason"); }
};

TEST_F(NativeCalls, EveryEntryResolvesOnlyInItsOwnLibrary) {
// The header expands this macro once for each entry, so a new entry is tested without a change
// here.
#define KESTREL_ENTRY(library, result, name, arguments) EXPECT_NO_THROW(sdk.name.Resolve());
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY
    // Pairs an existing name with the wrong library, so the lookup must fail and the message must
    // contain the name.
    const NativeEntry<double()> misplaced(CINTERFACE_LIB_NAME, "KestrelBridge_AgeCompliance_getBirthdate");
    // Passed by reference, because the atomic member makes an entry impossible to copy.
    EXPECT_THAT(std::cref(misplaced), testing::ThrowsMessage<std::exception>(
                                          testing::HasSubstr("KestrelBridge_AgeCompliance_getBirthdate")));
}

TEST_F(NativeCalls, AnErrorIncludesItsCauses) {
    using enum KestrelErrorCode;
    // Even a null native pointer gets a handle object, which is how the end of a chain of causes
    // is represented.
    const KestrelErrorHandle none = KestrelBridge_Error::Wrap(nullptr);
    EXPECT_TRUE(none->IsNull());
    EXPECT_EQ(none->GetCode(), NOT_A_ERROR);
    const auto cause = std::make_shared<KestrelBridge_Error>(UNKNOWN, "r2", none, "d2");
    // ToString calls itself on each cause and stops at the one whose IsNull is true, here after
    // two levels.
    EXPECT_EQ(KestrelBridge_Error(NOT_READY, "r", cause, "d").ToString(),
              "d(NOT_READY): r Cause: d2(UNKNOWN): r2 Cause: null");
    // A code without an enumerator appears as its number.
    EXPECT_THAT(KestrelBridge_Error(KestrelErrorCode(20003), "r").ToString(),
                testing::EndsWith("(20003): r Cause: null"));
    // A null shared pointer is rejected, unlike the handle `none`, which exists but contains a
    // null pointer.
    EXPECT_THROW(KestrelBridge_Error(UNKNOWN, "r", nullptr), std::invalid_argument);
}

TEST_F(NativeCalls, AHandleIsReleasedOnceAndNotDuringACall) {
    // Static, because a lambda converts to a plain function pointer only if it captures nothing.
    // The reset below keeps the count right if the test runs repeatedly in one process.
    static int releases;
    releases = 0;
    const ReplacedEntry dispose(sdk.Error_Dispose, [](KestrelNativeError*) { ++releases; });
    // There is no native object here, so this must not add to the count.
    KestrelBridge_Error().Dispose();
    {
        // The address 8 is never dereferenced, since the replaced entry only counts.
        KestrelBridge_Error error(reinterpret_cast<KestrelNativeError*>(8));
        {
            // While this hold exists, Dispose may not release the pointer, as a native call could
            // still be using it.
            const auto call = Hold(error);
            error.Dispose();
            EXPECT_EQ(releases, 0);
        }
        // Neither this second Dispose nor the destructor may release the pointer again, so the
        // final count is 1.
        error.Dispose();
        EXPECT_THROW(error.IsNull(), std::logic_error);
    }
    EXPECT_EQ(releases, 1);
}

TEST_F(NativeCalls, AFrameRunsTheValidActionsAndThenDisposes) {
    std::vector<std::string> ran;
    // Posts an action that records its name, so that `ran` shows which actions ran and in which
    // order.
    const auto run = [&](void* data, std::string name) {
        Queue::RunOnMainThread(data, [&ran, name](void*) { ran.push_back(name); });
    };
    auto object = std::make_shared<int>();
    // The weak pointer shows whether the table has let go of the object without keeping it alive
    // itself.
    const std::weak_ptr<int> kept = object;
    void* answered = Queue::MakeCallbackData(std::move(object));
    void* removed = Queue::MakeCallbackData(std::make_shared<int>());

    // Runs first in the frame. It invalidates `removed` before that action's turn, and its
    // exception must not stop the actions behind it.
    Queue::RunOnMainThread(answered, [=](void*) {
        Queue::InvalidateCallback(removed);
        throw std::logic_error("in an action");
    });
    // No slot has this number, which causes the one expected log line.
    Queue::DisposeCallbackOnMainThread(reinterpret_cast<void*>(-1));
    // Posted before "first" and "second" but runs after them, because disposal is queued with the
    // highest order value.
    Queue::DisposeCallbackOnMainThread(answered);
    run(removed, "removed");
    run(answered, "first");
    run(answered, "second");
    Engine::Step(0);
    // The slot was freed in the previous frame, so this action finds no object and is skipped
    // without a log line.
    run(answered, "too late");
    Engine::Step(0);

    EXPECT_THAT(ran, ElementsAre("first", "second"));
    EXPECT_TRUE(kept.expired());
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("in an action")));
    EXPECT_THAT(Kestrel::Control::LogLines(),
                ElementsAre(testing::StartsWith("400 KestrelBridge_CallbackHelper: Update > ")));
}

TEST_F(NativeCalls, AReceiverReadsOddLayouts) {
    using Delegate = Larkhill::Callback<bool, CountedNumbers, OptionalText,
                                        const KestrelBridge_KeystonePersona&, const KestrelErrorHandle&>;
    // CountedNumbers accounts for both the int32_t and the int32_t* in this signature.
    void (*receive)(KestrelFlag8, int32_t, int32_t*, const char*, UnmanagedKeystonePersona,
                    KestrelNativeError*, void*) = Receive<Delegate>;
    std::string persona;
    Delegate delegate = [&](bool flag, CountedNumbers counted, OptionalText text,
                            const KestrelBridge_KeystonePersona& read, const KestrelErrorHandle& error) {
        EXPECT_TRUE(flag);
        EXPECT_THAT(counted.numbers, ElementsAre(0, 0));
        EXPECT_FALSE(text);
        EXPECT_EQ(error->GetReason(), "reason");
        persona = read.ToString();
    };
    // A stack array, so reading the persona of a callback must not free this text.
    char id[] = "42";
    // The flag 2 must count as true, and so must isVisible = 256, whose lowest byte is zero. A
    // count of 2 with a null pointer gives two zeros, and the null text becomes a missing value.
    receive(2, 2, nullptr, nullptr,
            {.personaId = id, .isVisible = 256, .personaProperties = strdup("{\"a\": 1}")}, NewNativeError(),
            Keep(delegate));
    Engine::Step(0);
    EXPECT_EQ(persona,
              "AnonymousPlayerKey: \nPersonaId: 42\nPidId: \nName: \nDisplay Name: \nNick Name: \nNamespace "
              "Name: \nIsVisible: True\n"
              "Status: \nStatus Reason Code: \nPrivacy Level: \nDate Created: \nLast Authenticated: "
              "\nPersona Properties: {\"a\":1}");
}

TEST_F(NativeCalls, AReceiverThatCannotReadAnArgumentLogsItAndReleasesTheRest) {
    static int releases;
    releases = 0;
    const ReplacedEntry dispose(sdk.Error_Dispose, [](KestrelNativeError*) { ++releases; });
    using Delegate = Larkhill::Callback<KestrelTextMap, KestrelErrorHandle>;
    void (*receive)(KestrelBridge_Map, KestrelNativeError*, void*) = Receive<Delegate>;
    Delegate delegate = [](KestrelTextMap, KestrelErrorHandle) { ADD_FAILURE(); };
    // The map claims one entry but has no key array, so reading it throws. The error after it must
    // still be released, although the delegate is never called.
    receive({1, nullptr, nullptr}, reinterpret_cast<KestrelNativeError*>(8), Keep(delegate));
    Engine::Step(0);
    EXPECT_EQ(releases, 1);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("a null key")));
}

TEST_F(NativeCalls, FourThreadsCallBackInvalidateAndDispose) {
    constexpr int kThreads = 4, kRequests = 200;
    using Delegate = Larkhill::Action<int32_t, KestrelErrorHandle>;
    void (*receive)(int32_t, KestrelNativeError*, void*) = Receive<Delegate>;
    std::vector<int32_t> answers[kThreads];
    // Counts the threads that have not finished, so the main thread knows how long to keep
    // stepping.
    std::atomic<int> running = kThreads;
    {
        std::vector<std::jthread> threads;
        for (std::vector<int32_t>& heard : answers) {
            std::vector<void*> requests;
            for (int i = 0; i < kRequests; ++i) {
                // Delegates run on the main thread only, so the vectors need no lock.
                Delegate delegate = [&heard](int32_t number, KestrelErrorHandle) { heard.push_back(number); };
                requests.push_back(Keep(delegate));
            }
            // Copies the request list, because the original is gone after this round of the loop.
            threads.emplace_back([=, &running] {
                for (int i = 0; i < kRequests; ++i) {
                    // Odd requests are invalidated before their callback is posted, so only 0, 2,
                    // ... 198 may arrive.
                    if (i % 2) Queue::InvalidateCallback(requests[i]);
                    receive(i, NewNativeError(), requests[i]);
                    Queue::DisposeCallbackOnMainThread(requests[i]);
                }
                --running;
            });
        }
        while (running > 0)
            Engine::Step(0);
    }
    // A thread may post its last callbacks after the loop's final step but before it lowers
    // `running`; this step runs those.
    Engine::Step(0);
    std::vector<int32_t> even;
    for (int i = 0; i < kRequests; i += 2)
        even.push_back(i);
    // Each thread's answers must be complete and in the order in which it sent them.
    EXPECT_THAT(answers, testing::Each(even));
}

}  // namespace
}  // namespace Tallow
