// Keeps the tests under the sanitizers from unloading libraries. Some libraries, such as the graphics driver
// on some processors, keep memory until the program ends, and it would count as a leak once the library is
// unloaded.
extern "C" int dlclose(void*) { return 0; }
