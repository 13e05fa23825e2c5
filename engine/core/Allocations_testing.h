#pragma once

#include <cstdint>
#include <cstdlib>
#include <new>

// Replaces the allocator of the whole test program, so only one of its source files may include this file.
// With this allocator, the address sanitizer can't tell `delete` from `free`. So if the program has other
// tests that the sanitizer should check, include this file only under #ifndef __SANITIZE_ADDRESS__.

namespace Engine {
inline thread_local int64_t allocations = 0;  // how often this thread has called `new`
}

[[gnu::noinline]] void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++Engine::allocations;
    return std::malloc(size ? size : 1);
}
[[gnu::noinline]] void* operator new(size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }
