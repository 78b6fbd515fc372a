#pragma once

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EMob : int;
}

namespace Trelvane::Client
{
    struct QuestPersonProfile;

    // A hero who falls in a chapter is not defeated: he wakes in the place of one of those who sleep beside the start
    // of the map, and the captain helps him up.
    struct NewHeroesController : Component
    {
        static inline Link<NewHeroesController> I;

        FIELDS_AFTER(Component)

        void NewHero();
        static bool IsWaking() { return I && I->scene_.IsRunning(); }

        void OnWake() override { I = this; }
        void OnEnable() override;
        void OnStart() override;
        void OnDestroy() override { scene_.Stop(); }

    private:
        Routine Play();
        void Explain() const;

        std::string Cause() const;

        RoutineLink scene_;
    };
}
