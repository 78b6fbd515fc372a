#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EHelp : int;

    struct BaseWeapon;
}

namespace Trelvane::Client
{
    // Hints that lead through several taps. Each waits until the player has done a step, then points at the next one.
    // They run on the hub, for the screens change on the way.
    struct Walkthroughs
    {
        static Routine HealCapitan();                // the rescue capsule comes, and he takes up his sword
        static Routine TakeWeapon(EHelp help);       // into the right hand
        static Routine Equip(EHelp help);            // the first armour of the list
        static Routine ShowFirstTask(EHelp help);    // on the map of tasks
        static Routine UpgradeWeapon(EHelp help);    // merge, sharpen, unlock its special attack
        static Routine RestoreHarvester(EHelp help); // a ruin on his land
        static Routine BuildTurret(EHelp help);
        static Routine MoveLanding(EHelp help); // the landing capsule
        static void OrderDrones(EHelp help);    // in the story he takes them, too

        // Than what the hero holds: it strikes harder, and adds to his combat potential.
        static bool IsBetter(const Ref<BaseWeapon>& weapon);
        static bool HasBetterWeapon(); // in his bag
        static bool HasArmor();        // there, too

        // The first one in the open list of equipment; of weapons only a better one.
        static Object* FindWeapon();
        static Object* FindArmor();
    };
}
