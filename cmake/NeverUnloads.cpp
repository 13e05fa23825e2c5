// What a library keeps until the end, as the graphics driver does on some processors, counts as a leak once it has been
// unloaded. So the tests under the sanitizers unload none.
extern "C" int dlclose(void*) { return 0; }
