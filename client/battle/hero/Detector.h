#pragma once

#include <functional>
#include <optional>

namespace Trelvane::Common
{
    struct MapPos;
}

namespace Trelvane::Client
{
    struct Person;

    // How every fighter finds its enemies.
    struct Detector
    {
        static constexpr float SearchDistance = 25;

        // Fills the unit's list with the enemies that it sees, and with unseen ones within `directRadius`. Who has no
        // ranged attack looks only on `terra`, if that is given.
        static void FindEnemy(Person* p, bool isRange, float directRadius,
                              const std::function<bool(const Person&)>& filtr = nullptr, const MapPos* terra = nullptr);

        // The distance to the target's body, if nothing stands between them.
        static std::optional<float> CheckTarget(Person& attacker, Person* target);
        static std::optional<float> CheckTargetInner(Person& attacker, Person& target, bool range);

        static Person* FindTargetDirect(const Person& player); // the nearest within reach, seen or not
    };
}
