#pragma once

#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The scene for developers: one test bench at a time, each a child that a button switches on, seen from where its
    // child "Eye" stands. The wheel, drags and the arrows move the camera.
    struct TestScenes : Component
    {
        static constexpr int Number = 4; // in the order of scenes

        Required<Object> Benches;
        Required<Object> ButtonsRoot;
        FIELDS_AFTER(Component, Benches, ButtonsRoot)

        static void SetOrder();

        void Open(Object& bench) const; // and closes the others
        void OnStart() override;
        void OnFrame() override;

    private:
        std::optional<Vector2> held_; // where the pointer was
    };
}
