#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // Folds a gun away while it has nobody to shoot at, or somebody too near.
    struct BuildingAnimator : Component
    {
        enum class AnimeType
        {
            Howizer,
            Special,
            Minelayer
        };

        static constexpr const char* Deactivate = "Activate"; // the animator's flag: set while it is folded

        FIELDS_AFTER(Component)

        static void Init(Person* unit, AnimeType kind);
        void TurretAnimActivation(float maxRange, float minRange);

    private:
        static Routine Watch(Link<BuildingAnimator> self, float maxRange, float minRange);
        bool HasTarget(float maxRange, float minRange) const;
        void Fold(bool isFolded);

        Link<Person> _person;
        RoutineLink AnimCorutine;
    };
}
