#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // A beam from the sky that the hero calls in: it follows an enemy and burns all around it.
    struct DamageLaserController : Component
    {
        Link<Person> Caster; // set by whoever calls it
        Link<Person> Enemy;
        float Radius = 2;
        float Speed = 2;
        float MoveRange = 0.5f; // so near, it stands

        FIELDS_AFTER(Component, Radius, Speed, MoveRange)

        void OnStart() override;
        void OnFrame() override;

    private:
        void ChooseEnemy();

        FrameSkiper burn_;
    };
}
