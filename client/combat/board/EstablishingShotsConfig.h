#pragma once

#include <vector>

#include "engine/fields/Assets.h"
#include "engine/fields/FieldList.h"
#include "engine/math/Curve.h"

namespace Tallow {

// One value of the camera during a shot. If Ignore is true, the value stays as it was before the first shot.
struct ShotProperty {
    bool Ignore = false;
    Engine::Curve Curve;  // time and value go from 0 to 1; if there are no keys, EndValue applies at once
    float StartValue = 0, EndValue = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_ignore", &T::Ignore)("_curve", &T::Curve)("_startValue", &T::StartValue)("_endValue",
                                                                                     &T::EndValue);
    }
};

// A ShotProperty whose end value depends on the screen. ChangeInValue is the distance at the start: start
// value = end value + ChangeInValue.
struct DeltaShotProperty {
    Engine::Curve Curve;
    float ChangeInValue = 0;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_curve", &T::Curve)("_changeInValue", &T::ChangeInValue);
    }

    ShotProperty EndingAt(float endValue) const { return {false, Curve, endValue + ChangeInValue, endValue}; }
};

// One movement of the camera's rig during a flight over the garden.
struct ShotConfig {
    float Seconds = 0;
    bool Orthographic = true;
    ShotProperty Zoom;  // the camera's orthographic size, or its field of view
    ShotProperty PositionX, PositionY, PositionZ, RotationX, RotationY, RotationZ;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::Seconds)("_orthographic", &T::Orthographic)("_zoom", &T::Zoom);
        f("_positionX", &T::PositionX)("_positionY", &T::PositionY)("_positionZ", &T::PositionZ);
        f("_rotationX", &T::RotationX)("_rotationY", &T::RotationY)("_rotationZ", &T::RotationZ);
    }
};

// The move that ends at the camera's position for the battle. RotationX must end at the rig's usual tilt, or
// else the camera jumps when the battle begins.
struct LastShotConfig {
    float Seconds = 0;
    DeltaShotProperty OrthographicSize, PositionX, PositionY, PositionZ;
    ShotProperty RotationX, RotationY, RotationZ;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_seconds", &T::Seconds)("_orthographicSize", &T::OrthographicSize);
        f("_positionX", &T::PositionX)("_positionY", &T::PositionY)("_positionZ", &T::PositionZ);
        f("_rotationX", &T::RotationX)("_rotationY", &T::RotationY)("_rotationZ", &T::RotationZ);
    }
};

// The flight of the camera over a garden, before a battle or after it.
struct EstablishingShotsConfig final : Engine::Asset {
    // Where the zombies stand during the shots.
    float ZombiePreviewXMin = 0, ZombiePreviewXMax = 0, ZombiePreviewZMin = 0, ZombiePreviewZMax = 0;
    std::vector<ShotConfig> Shots;
    LastShotConfig LastShot;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_xMin", &T::ZombiePreviewXMin)("_xMax", &T::ZombiePreviewXMax);
        f("_zMin", &T::ZombiePreviewZMin)("_zMax", &T::ZombiePreviewZMax);
        f("_shots", &T::Shots)("_lastShot", &T::LastShot);
    }
};

}  // namespace Tallow
