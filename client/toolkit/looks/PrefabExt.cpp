/*
 * Turns enum members into template paths and loads what stands there, for mobs, maps, pickups and
 * other things of the world. A path is a folder plus the member's name, at times with a word
 * before or after it, so a renamed member needs a renamed template. Callers get the template and
 * not a clone of it. A mob asked for as an EnemyProfile falls back on the default ally, while the
 * other lookups have no substitute.
 */
#include "client/toolkit/looks/PrefabExt.h"

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/bonuses/BattleCoinController.h"
#include "client/battle/bonuses/TakedObjectController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/operations/calendar/OperationController.h"
#include "client/socialmap/center/CenterMapImage.h"
#include "common/equipment/combat/ETrigger.h"
#include "common/operations/EOperation.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/rewards/ELootbox.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    // Exists is asked first, so a path without a template gives null and Find is called only for
    // one that is there.
    template <>
    Object* CacheAny<Object>::Load(const std::string& path)
    {
        return Templates::Exists(path) ? Templates::Find(path) : nullptr;
    }

    std::string PrefabExt::PathOf(EMob e)
    {
        return MobsPathPrefabs + NameOf(e);
    }

    std::string PrefabExt::PathOf(EEnviroment e)
    {
        return "Prefabs/Enviroment/" + NameOf(e);
    }

    std::string PrefabExt::PathOf(ETerraReward e)
    {
        return "Prefabs/Effects/Rewards/" + NameOf(e);
    }

    // ---- mobs and allies ----

    EnemyProfile* PrefabExt::GetPrefab(EMob m, int form)
    {
        // Form 0 gives the plain path and form 2 puts a 2 behind it, as in Prefabs/Mobs/BugTank2.
        // A missing form goes straight to the default ally, without trying the mob's plain
        // template.
        auto* own = CacheAny<EnemyProfile>::Load(form < 1 ? PathOf(m) : PathOf(m) + std::to_string(form));
        return own ? own : AllyDefaultPrefab();
    }

    EnemyProfile* PrefabExt::GetPrefab(const PlayerAlly& ally)
    {
        return GetPrefab(ally.Id, ally.Form);
    }

    EnemyProfile* PrefabExt::GetPrefab(const MobType& mob)
    {
        return GetPrefab(mob.Id, 0);
    }

    EnemyProfile* PrefabExt::AllyDefaultPrefab()
    {
        return CacheAny<EnemyProfile>::Load("Prefabs/Mobs/DroidX1");
    }

    Object* PrefabExt::GetPrefabDeath(EMob m)
    {
        // Both ends count. The test goes by the order of EMob, so a member put between two ends
        // joins their range.
        const auto isFrom = [m](EMob first, EMob last) { return m >= first && m <= last; };
        const std::string path = "Prefabs/Mobs/Death/";
        // The demons share one template; the bugs and the fly have one each, such as
        // Prefabs/Mobs/Death/BugTankDeath. Other mobs give null without a lookup.
        if (isFrom(EMob::DemonHenchman, EMob::DemonBoss))
            return CacheAny<Object>::Load(path + "EnemyDemonDeath");
        if (isFrom(EMob::BugWarrior, EMob::BugTank) || isFrom(EMob::BugBossJagger, EMob::BugBossSpider) ||
            m == EMob::EnemyFly)
            return CacheAny<Object>::Load(path + NameOf(m) + "Death");
        return nullptr;
    }

    SimulyantProfile* PrefabExt::GetSimulyantPrefab(EMob e)
    {
        return CacheAny<SimulyantProfile>::Load("Prefabs/Enviroment/Simulyants/Simulyant" + NameOf(e));
    }

    // ---- maps and things of the world ----

    OperationController* PrefabExt::GetPrefab(EOperation e)
    {
        return CacheAny<OperationController>::Load("Prefabs/UIObjects/InnerUI/Operations/" + NameOf(e));
    }

    CenterMapImage* PrefabExt::GetMapPrefab(ELocation e)
    {
        return CacheAny<CenterMapImage>::Load("Prefabs/UIObjects/InnerUI/LocationMaps/Map" + NameOf(e));
    }

    Transform* PrefabExt::GetTerraPrefab(ELocation e)
    {
        return CacheAny<Transform>::Load("Prefabs/Terras/Chapter/" + NameOf(e));
    }

    Object* PrefabExt::GetPiramidPrefab(EBonus e)
    {
        // The same bonus leads to another template, under Coin, in GetPrefab(EBonus).
        return CacheAny<Object>::Load("Prefabs/UIObjects/Social/" + NameOf(e));
    }

    Transform* PrefabExt::GetContainerPrefab(ECollection e)
    {
        return CacheAny<Transform>::Load("Prefabs/Enviroment/Containers/" + NameOf(e));
    }

    BattleCoinController* PrefabExt::GetPrefab(EBattleSkill e)
    {
        return CacheAny<BattleCoinController>::Load("Prefabs/Enviroment/Coin/" + NameOf(e));
    }

    TakedObjectController* PrefabExt::GetPrefab(ETrigger e)
    {
        // Elem keeps triggers apart from skills and bonuses, whose templates lie in the same
        // folder under their bare names.
        return CacheAny<TakedObjectController>::Load("Prefabs/Enviroment/Coin/Elem" + NameOf(e));
    }

    TakedObjectController* PrefabExt::GetPrefab(EBonus e)
    {
        return CacheAny<TakedObjectController>::Load("Prefabs/Enviroment/Coin/" + NameOf(e));
    }

    Object* PrefabExt::GetPrefabCrystall(const std::string& name)
    {
        return CacheAny<Object>::Load("Prefabs/Enviroment/Crystalls/" + name);
    }
}
