/*
 * Computes prices, experience thresholds and damage factors from the constants of the table, and
 * tells which machine the program runs on. The functions keep no state apart from the machine
 * name, which is read once. Prices in gold for drones depend on a league, and the experience
 * thresholds come from the level table of DomainConfiguration. The damage functions build on one
 * another, from the level factor up to the one that reads a hero's weapon.
 */
#include "common/player/MainConstants.h"

#include <algorithm>
#include <cmath>

#include <unistd.h>

#include "base/Rounding.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/PlayerDrons.h"

namespace Trelvane::Common::MainConstants
{
    // The name is read on the first call and kept, so a later change of host name is not seen. If
    // the system call fails the name is empty, and IsRelease is then false.
    const std::string& Server()
    {
        static const auto name = []
        {
            // The buffer starts zeroed and the call is told of one byte less, so the text ends in
            // a zero even if a long name is cut.
            char text[256] = "";
            return gethostname(text, sizeof(text) - 1) == 0 ? std::string(text) : std::string();
        }();
        return name;
    }

    // The test is case-sensitive and looks at the start of the host name, so renaming a machine
    // can change the answer.
    bool IsRelease()
    {
        return Server().starts_with("TR");
    }

    // The figure is for one unit; callers multiply by their own count.
    int GetGoldCost(ECurrency cur, const League& league)
    {
        switch (cur)
        {
        case ECurrency::Gold:
        case ECurrency::Time: return 1;
        case ECurrency::Trofey:
        case ECurrency::Silver: return 10;
        case ECurrency::Crystal: return 100;
        case ECurrency::Life:
        case ECurrency::Like:
        case ECurrency::LifeSocial:
        case ECurrency::Power:
        case ECurrency::Keys: return 1000;
        case ECurrency::CyberKeys:
        case ECurrency::SecretFire:
        case ECurrency::SoulShard: return 3000;
        case ECurrency::CyberCube:
        case ECurrency::BossHeart:
        case ECurrency::MemorySphere: return 10'000;
        // Drone prices follow the league: a GoldBonus of 1.5 gives 75 for yellow, 150 for red and
        // plain drones, and 225 for blue. Fractions are cut off.
        case ECurrency::DronYellow: return ToIntTruncated(league.GoldBonus * 50);
        case ECurrency::DronRed:
        case ECurrency::Drons: return ToIntTruncated(league.GoldBonus * 100);
        case ECurrency::DronBlue: return ToIntTruncated(league.GoldBonus * 150);
        // The comparison relies on the declaration order of ECurrency: a value placed between
        // ChaosTrigger and Flag costs 5000 unless it has a case above, and one placed outside them
        // costs 2000.
        default: return cur >= ECurrency::ChaosTrigger && cur <= ECurrency::Flag ? 5000 : 2000;
        }
    }

    // Dereferences CurrentLeague, so a league must be in place before the first call.
    int GetGoldCost(ECurrency cur)
    {
        return GetGoldCost(cur, *LeagueData::CurrentLeague);
    }

    // The price in crystals for count units, except for the hero currencies, whose price is fixed
    // whatever the count.
    int GetCrystalCost(ECurrency cur, int count)
    {
        // Divides as double so that a started part is charged in full: 120 gold at 50 to the
        // crystal is 2.4 and costs 3.
        const auto roundedUp = [&](int part) { return ToIntUp(static_cast<double>(count) / part); };
        switch (cur)
        {
        case ECurrency::Gold: return roundedUp(50);
        case ECurrency::Time: return roundedUp(300);
        case ECurrency::Crystal:
        case ECurrency::DronYellow: return count;
        case ECurrency::Drons:
        case ECurrency::DronRed: return 2 * count;
        case ECurrency::DronBlue: return 3 * count;
        case ECurrency::Life:
        case ECurrency::Keys: return 20 * count;
        case ECurrency::hero2: return CraftCostHero2;
        case ECurrency::hero4: return CraftCostHero4;
        case ECurrency::hero6: return CraftCostHero6;
        default: return 50 * count;
        }
    }

    // Integer division drops the last two digits before the bounds apply: 1234 gold gives 1200,
    // which is then held between GoldCostLifeMin and GoldCostLife. The minimum must not exceed the
    // maximum, as std::clamp requires.
    int GetGoldCostLife(int hasGold)
    {
        return std::clamp(hasGold / 100 * 100, GoldCostLifeMin, GoldCostLife);
    }

    // The cost grows by a power of form plus up, with a steeper base for higher forms. For form 0,
    // up 2 and cost 300 it is 1.3225 * 300 / 3 = 132.25, cut to 132 and multiplied to 1320.
    // Cutting before the multiplication by ten is what keeps prices at whole tens.
    int GetUpgradeGoldCost(int form, int up, int cost)
    {
        const double growth = form == 0 ? 1.15 : form == 1 ? 1.2 : 1.25;
        return ToIntTruncated(std::pow(growth, form + up) * cost / 3) * 10;
    }

    // Counts for the form the building has now: form 1 gives 30.
    int GetCountForOpenNextForm(const Building& b)
    {
        return BuildingsForLevelCount(b.Form);
    }

    // Reads the same table entry as AddAllyDronExperience, which must be called with
    // AllyExperienceCoef for the two to agree. An ally at the last level of the table makes at()
    // throw.
    int XpForNextLevel(const PlayerAlly& a)
    {
        return DomainConfiguration::CharacterLevelsExperience.at(static_cast<size_t>(a.Lvl) + 1) / AllyExperienceCoef;
    }

    // As for allies, but divided by the coefficient for drones.
    int XpForNextLevel(const PlayerDron& d)
    {
        return DomainConfiguration::CharacterLevelsExperience.at(static_cast<size_t>(d.Lvl) + 1) / DronExperienceCoef;
    }

    // Counts other than 1 and 2, so 0 and 3 as well, leave the price as it is.
    float GetCostFormCoefficients(int stars)
    {
        return stars == 1 ? 1.35f : stars == 2 ? 1.7f : 1.0f;
    }

    // Levels out of range take the nearest end of the table. The table has 62 entries, so
    // MaxHeroLevel must not go above 61 without lengthening it.
    float GetEquipmentLevelMod(int level)
    {
        return EquipmentLevelPercents[static_cast<size_t>(std::clamp(level, 0, MaxHeroLevel))];
    }

    // A sharpening of 20 multiplies the level factor by 1.2. The cast to float comes first, since
    // integer division would turn 20 / 100 into 0.
    float GetDamageCoef(int level, int sharpening)
    {
        return (static_cast<float>(sharpening) / 100 + 1) * GetEquipmentLevelMod(level);
    }

    float GetDamageCoef30(int level, int sharpening)
    {
        return 30 * GetDamageCoef(level, sharpening);
    }

    float GetDamageCoef30(const Character& c)
    {
        // A hero without equipment or with an empty right hand counts as having a sharpening of 0,
        // so the level alone decides.
        const auto* weapon = c.Equipment ? c.Equipment->RightWeapon.get() : nullptr;
        return GetDamageCoef30(c.Level, weapon ? weapon->Sharpening : 0);
    }

    // Length alone decides, so ids given to mobs or to the system must stay shorter than
    // GuidLength.
    bool IsPlayer(std::string_view owner)
    {
        return owner.size() >= static_cast<size_t>(GuidLength);
    }

    // The world's z axis runs against the rows of the map, hence the minus: x of 2 * TerraWidth
    // and z of -3 * TerraHeight give 2 and 3.
    MapPos GetMapPos(float x, float z)
    {
        return {x / TerraWidth, z / -TerraHeight};
    }
}
