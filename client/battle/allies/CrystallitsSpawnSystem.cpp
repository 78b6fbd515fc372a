/*
 * Matches the crystallit figures on the map to the crystals in the player's BonusDop.
 * CristallitsSpawn runs a second after the player enters and again at each bonus update from the
 * server; it may be called at any time, since it works from the difference and not from what has
 * changed. Surplus figures are destroyed there, and AddMobs makes the lacking ones near the hero
 * through Create.
 */
#include "client/battle/allies/CrystallitsSpawnSystem.h"

#include <map>

#include "base/Records.h"
#include "client/base/citizens/BuddyProfile.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/player/Player.h"
#include "common/player/shop/ShopItemsData.h"
#include "common/protocol/EFraction.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/positions/TerraPos.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(CrystallitsSpawnSystem)

    void CrystallitsSpawnSystem::OnEnable()
    {
        GameEvents::DoOnPlayerEnter(WhileOn(), [this] { Delay(1, [this] { CristallitsSpawn(); }); });
        Listen(ServerController::Game->OnUpdateBonusesDop, [this](const auto&...) { CristallitsSpawn(); });
    }

    void CrystallitsSpawnSystem::CristallitsSpawn()
    {
        std::map<EBonus, int> lacking;
        for (const auto& held : PlayerModel::I->Player->Bonuses.BonusDop)
            if (ShopItemsData::IsCrystall(held.Id))
                lacking[held.Id] += held.Now;
        std::erase_if(Crystallits,
                      [&](const auto& crystallit)
                      {
                          // Each living figure uses up one crystal of its kind. With 3 held and 1
                          // figure, it stays and 2 remain to be made; with 1 held and 3 figures,
                          // the first stays, two go and the count ends at -2, for which AddMobs
                          // does nothing. A kind no longer held enters the map as 0, so its
                          // figures go too.
                          if (crystallit && lacking[crystallit->Id]-- > 0)
                              return false;
                          if (crystallit)
                              crystallit->DestroyObject();
                          return true;
                      });
        for (const auto& [id, count] : lacking)
            AddMobs(id, count);
    }

    void CrystallitsSpawnSystem::AddMobs(EBonus id, int add)
    {
        constexpr float radius = 20;
        constexpr int searchCells = 5;

        for (int i = 0; i < add; ++i)
        {
            const auto hero = PlayerLinks::PlayerPosition;
            const auto* cell = GlobalGridController::GetNearestCellForBuilding(
                ClientPositionExt::ToTerraPos(ClientPositionExt::InsideUnitCircle(hero, radius)), searchCells);
            // When no suitable cell turns up near the random point, the figure stands where the
            // hero is, so the number still comes out right.
            const bool isFree = cell && cell->CanBuild() && GlobalGridController::IsNavMeshHit(cell->Center, 1);
            auto& crystallit = Create(ShopItemsData::ToCrystallMob(id), GetObject(), isFree ? cell->Center : hero);
            crystallit.Id = id;
            Crystallits.emplace_back(&crystallit);
        }
    }

    BuddyProfile& CrystallitsSpawnSystem::Create(EMob kind, Object& parent, Vector3 place)
    {
        auto& crystallit = *Clone(PrefabExt::GetPrefab<BuddyProfile>(kind),
                                  {.Parent = &parent, .Position = place, .Rotation = Quaternion{}});
        if (auto* brain = crystallit.GetComponent<EnemyProfile>()) // it has a mind of its own
        {
            // The brain gets its kind, combat profile and side before it is switched off, so the
            // figure has its data but doesn't act by itself.
            brain->Init(kind, MobTypeList::GetMobType(kind).CombatProfile(), EFraction::Player);
            brain->SetEnabled(false);
        }
        return crystallit;
    }
}
