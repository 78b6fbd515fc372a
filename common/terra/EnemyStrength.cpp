#include "common/terra/EnemyStrength.h"

#include <algorithm>

#include "common/equipment/combat/CombatProfile.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/League.h"
#include "common/player/progress/LeagueData.h"
#include "common/terra/LeagueWorth.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraForce.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // Each league makes all foes stronger by itself, so only the levels within it count for those who grow with the
        // hero. By all of them one blow would kill him from the second league on.
        int LevelInLeague(const Character& hero)
        {
            return std::max(hero.Level - LeagueData::GetLeague(hero).NeededLevel, 0);
        }

        // In the table of fighters a beetle counts some ten, and most creatures of the flocks and men of the champions
        // a thousand: the death of one of them would free nine lands.
        float PotentialOnLand(EMob kind, float potential)
        {
            constexpr float ofFlocks = 1000, champion = 120, other = 40;

            if (potential != ofFlocks && kind != EMob::EnemyOctopus)
                return potential;
            return EnumsExtensions::GetGroup(kind) == EPersonGoup::CastleBoss ? champion : other;
        }

        Ref<CombatProfile> Make(const EnemyStrength& place, const MobType& kind, int force, bool growsWithHero)
        {
            const int level = LevelInLeague(place.Hero);
            // As all that the land holds; but to a hero of a lower league they are no stronger than he.
            const int worth = std::min(place.League, place.Hero.League);
            auto profile = kind.CombatProfile();
            auto& potential = profile->Common.CombatPotential.V;
            potential = PotentialOnLand(kind.Id, potential);
            if (EnumsExtensions::IsDemon(kind.Id))
                profile->AddForceToDemon(level);
            else
                profile->AddForceToEnemy(growsWithHero ? std::max(force, level / 2) : force, place.TerrasInFight);
            profile->AddForceToCp(LeagueWorth(worth));
            return profile;
        }
    }

    Ref<CombatProfile> EnemyStrength::Of(const MobType& kind, int force) const
    {
        return Make(*this, kind, force, EnumsExtensions::IsBossLogova(kind.Id));
    }

    Ref<CombatProfile> EnemyStrength::Of(const MobType& kind, const TerraBoss& boss) const
    {
        return Make(*this, kind, boss.Force, EnumsExtensions::GetGroup(kind.Id) == EPersonGoup::CastleBoss);
    }

    int EnemyStrength::GetRaisedForce(const Location& location, int terraForce)
    {
        constexpr float locationShare = 0.7f;
        const float force = static_cast<float>(location.Force) * locationShare + static_cast<float>(terraForce);
        return std::min(MathExtensions::Round(force), TerraForce::Max);
    }
}
