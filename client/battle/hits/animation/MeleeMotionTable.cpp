/*
 * Chooses the melee blow that a humanoid shows. MeleeMotion::Of goes from the striking weapon, the
 * other weapon and the stance to one of the rows below, and Pick then draws a number between the
 * ends of that row. Some answers of Of depend on chance too, so two calls with the same arguments
 * may give different rows: take Trigger and the picked number from one and the same answer, since
 * the ends belong to the trigger of their row.
 */
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/hits/animation/MeleeMotion.h"

namespace Trelvane::Client
{
    namespace
    {
        using enum EBattleAnimation;
        using Humanoid = CombatHumanoidAnimation;

        // clang-format off
        constexpr MeleeMotion Fists         {Humanoid::AttackTriggerNo,        3,  6, 11, 13};
        // A zero in the third column marks a row with a single range: Pick then reads nothing but
        // the first number, here 7, whatever the targets and the lunge.
        constexpr MeleeMotion ShieldBash    {Humanoid::AttackTriggerNo,        7,  7,  0,  0};
        // The ends give Pick four ranges. For this row they are Next(4) standing, Next(4, 7)
        // lunging, Next(10, 12) standing among several and Next(12, 14) lunging among several, so
        // moving the 4 or the 12 shifts two ranges at once.
        constexpr MeleeMotion Blade         {Humanoid::AttackTriggerSword,     4,  7, 12, 14};
        constexpr MeleeMotion BladeShield   {"SwordShield",                    5,  6, 12, 14};
        constexpr MeleeMotion BladeStaff    {"SwordStuff",                     3,  4, 12, 14};
        constexpr MeleeMotion BladeGun      {"SwordGun",                       2,  4, 11, 13};
        constexpr MeleeMotion BothBlades    {"SwordSword",                     1,  2, 11, 12};
        constexpr MeleeMotion BladeByBlade  {"SwordRL",                        5, 10, 13, 16};
        constexpr MeleeMotion LongBlade     {Humanoid::AttackTriggerSword2H,   2,  3, 12, 13};
        constexpr MeleeMotion Gun           {Humanoid::AttackTriggerGun,       3,  8, 12, 15};
        constexpr MeleeMotion GunShield     {"RiffleShield",                   2,  4, 11, 12};
        constexpr MeleeMotion BothGuns      {"AttackGunGun",                   2,  5, 12, 14};
        constexpr MeleeMotion GunBlade      {"GunSword",                       2,  4, 11, 12};
        constexpr MeleeMotion Bayonet       {"AttackGunSpiky",                 4,  9, 12, 15};
        constexpr MeleeMotion LongGun       {"AttackGun2H",                    3,  7, 11, 13};
        constexpr MeleeMotion LongBayonet   {"AttackGunSpiky2H",               4,  8, 11, 13};
        constexpr MeleeMotion Rod           {Humanoid::AttackTriggerStuff,     2,  4, 12, 14};
        constexpr MeleeMotion RodShield     {"StuffShield",                    3,  5, 11, 13};
        constexpr MeleeMotion BothRods      {"StuffStuff",                     1,  2, 11, 12};
        constexpr MeleeMotion RodBlade      {"StuffSword",                     2,  4, 11, 12};
        constexpr MeleeMotion LongRod       {"AttackStuff2H",                  3,  6, 11, 12};
        constexpr MeleeMotion Thrust        {"AttackSpear",                    6,  8, 12, 13};
        constexpr MeleeMotion Chop          {"AttackAxe",                      4,  6, 12, 14};
        constexpr MeleeMotion Reap          {Humanoid::AttackTriggerStuff,    22, 23, 31, 32};
        // Trigger and ends equal those of Gun; the flag alone tells the makeshift answer from the
        // drawn one.
        constexpr MeleeMotion AnyGun        {Humanoid::AttackTriggerGun,       3,  8, 12, 15, true};
        constexpr MeleeMotion AnyBow        {Humanoid::AttackTriggerStuff,     2,  4, 12, 14, true};
        constexpr MeleeMotion AnyHalberd    {Humanoid::AttackTriggerStuff,     2,  5, 12, 14, true};
        constexpr MeleeMotion Anything      {Humanoid::AttackTriggerSword,     3,  6, 12, 14, true};
        // clang-format on

        MeleeMotion NowAndThenBothRods(MeleeMotion otherwise)
        {
            // A draw of 0.8 gives BothRods, one of 0.75 or less keeps the row passed in.
            return Chance::Source().NextDouble() > 0.75 ? BothRods : otherwise;
        }

        // The stance decides first, and the other weapon counts just for stances without a case
        // here: a shield then gives BladeShield, a bow borrows BladeStaff, and other weapons give
        // no blow.
        std::optional<MeleeMotion> OfBladeBeside(EBattleAnimation last, EBattleAnimation stance)
        {
            switch (stance)
            {
            case SwordSword: return Chance::Source().NextDouble() > 0.5 ? BothBlades : BladeByBlade;
            case SwordRiffle: return BladeGun;
            case SwordStuff:
            case SwordHalberd: return NowAndThenBothRods(BladeStaff);
            case RiffleSword: return GunBlade;
            case StuffSword:
            case HalberdSword: return NowAndThenBothRods(RodBlade);
            default: return last == Shield ? BladeShield : last == Bow ? BladeStaff : std::optional<MeleeMotion>();
            }
        }

        // Goes by the two weapons and not by the stance. The pair is not symmetrical: a halberd
        // with a staff beside it gets AnyHalberd, a staff with a halberd beside it gets no blow.
        std::optional<MeleeMotion> OfRodBeside(EBattleAnimation weapon, EBattleAnimation last)
        {
            if (last == weapon)
                return NowAndThenBothRods(Rod);
            if (last == Shield || last == Sword)
                return last == Shield ? RodShield : RodBlade;
            return weapon == Halberd ? AnyHalberd : std::optional<MeleeMotion>();
        }
    }

    std::optional<MeleeMotion> MeleeMotion::Of(EBattleAnimation weapon, std::optional<EBattleAnimation> last,
                                               EBattleAnimation stance)
    {
        switch (weapon)
        {
        case No: return Fists;
        case Dagger:
        case Sword: return last ? OfBladeBeside(*last, stance) : Blade;
        case SwordTwoHand: return LongBlade;
        case Riffle:
            return !last            ? Gun
                   : last == Shield ? GunShield
                   : last == Riffle ? BothGuns
                   : last == Sword  ? GunBlade
                                    : AnyGun;
        case RiffleSpiky: return Bayonet;
        case RiffleTwoHand: return LongGun;
        case RiffleSpikyTwoHand: return LongBayonet;
        case Staff:
        case Halberd: return last ? OfRodBeside(weapon, *last) : Rod;
        case StaffTwoHand:
        case HalberdTwoHand: return LongRod;
        case Spear: return Thrust;
        case Axe:
        case Hummer: return Chop;
        case Scythe: return Reap;
        // An empty last compares unequal to Shield, so a lone bow gets AnyBow without a test of
        // its own.
        case Bow: return last == Shield ? RodShield : AnyBow;
        case Shield: return ShieldBash;
        // Weapons without a case still get a blow; an empty answer comes from the two helpers for
        // paired weapons.
        default: return Anything;
        }
    }

    int MeleeMotion::Pick(bool manyTargets, bool dynamic) const
    {
        auto& chance = Chance::Source();
        // Has to be tested before manyTargets: with Many at 0 the call below would be Next(10, 0),
        // its ends reversed.
        if (Many == 0) // the same blows for every occasion
            return chance.Next(One);
        if (manyTargets)
            return dynamic ? chance.Next(Many, ManyDynamic) : chance.Next(FirstForMany, Many);
        return dynamic ? chance.Next(One, OneDynamic) : chance.Next(One);
    }
}
