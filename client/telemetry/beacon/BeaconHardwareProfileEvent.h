/*
 * An event whose attributes sit in nested groups instead of directly in the record. Each setter
 * places one named value in its group and each getter reads it back from the same record, so
 * setter and getter must agree on the group's key.
 */
#pragma once

#include "client/telemetry/beacon/EventOf.h"

namespace Tracking {

// Reports the device's hardware in four groups: CPU, GPU, display and system. The caller can add attributes
// to each group.
struct BeaconHardwareProfileEvent : BeaconEvent {
    // Fills the CPU, display and system groups from the device; the GPU group is left to the
    // caller.
    BeaconHardwareProfileEvent();

    void setCpuAttribute(const Text& name, Json value) { SetWithin("cpu_attr", name, std::move(value)); }
    void setGpuAttribute(const Text& name, Json value) { SetWithin("gpu_attr", name, std::move(value)); }
    void setDisplayAttribute(const Text& name, Json value) {
        SetWithin("display_attr", name, std::move(value));
    }
    void setSystemAttribute(const Text& name, Json value) {
        SetWithin("system_attr", name, std::move(value));
    }
    // Returns a reference, so copy the value if it must outlive the event.
    const Json& getCpuAttribute(const Text& name) const { return Record()["cpu_attr"][name]; }
    const Json& getGpuAttribute(const Text& name) const { return Record()["gpu_attr"][name]; }
    const Json& getDisplayAttribute(const Text& name) const { return Record()["display_attr"][name]; }
    const Json& getSystemAttribute(const Text& name) const { return Record()["system_attr"][name]; }

    // clang-format off
    BEACON_WORDS(SystemAttribute, MODEL_ID = "model_id", MODEL_NAME = "model_name", CHIPSET = "chipset",
        MEMORY = "memory", DEVICE_ID = "device_id", DEVICE_NAME = "device_name", OS = "os",
        OS_VERSION = "os_version", ABIS = "abis");
    // The core count is "core_cnt" here but "cores_cnt" in the GPU group.
    BEACON_WORDS(CpuAttribute, NAME = "name", CORE_COUNT = "core_cnt", THREAD_COUNT = "thread_cnt",
        BASE_FREQ = "base_freq", CHIPSET = "chipset");
    BEACON_WORDS(GpuAttribute, NAME = "name", RENDERER = "renderer", VENDOR = "vendor", VERSION = "version",
        MEMORY = "memory", CORE_COUNT = "cores_cnt", SPEED = "speed");
    // The constructor stores the size under "pixel_width" and "pixel_height", which are not among
    // these words.
    BEACON_WORDS(DisplayAttribute, WIDTH = "width", HEIGHT = "height", DENSITY = "density",
        RESOLUTION = "resolution", CONNECTION = "connection");
    // clang-format on
};

}  // namespace Tracking
