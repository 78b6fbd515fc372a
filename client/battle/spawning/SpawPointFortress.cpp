/*
 * Settles a boss on a terra and hands the land on once his flag falls. AddBossBuildings plants the
 * flag first and lets BossFortress build around it; while BossFlag is linked, a further call does
 * nothing. The flag's death leads to OnFlagKilled, which reports the capture, pays gold and starts
 * Retreat on the frame hub. Retreat pauses between its steps and therefore tests its links again
 * before using them. FaceNewEnemies turns the existing spheres to the present holder's mobs, both
 * when a boss moves in and after his men have fled.
 */
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/BossFortress.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/ui/InWorld.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    void SpawPointController::AddBossBuildings()
    {
        if (!Terra->Boss || BossFlag || ReverseAttack || Terra->Data->T == ETerraType::Silver ||
            EnumsExtensions::GetGroup(Terra->Boss->Id) == EPersonGoup::Apostate) // those of the story hold no land
            return;
        // The flag has to stand before the fortress is laid out, as the layout takes it for its
        // centre.
        BossFortress(*Terra->Boss, GetObject(), *AddBossFlag(*Terra->Boss)).Build();
    }

    // On the hero's own screen, and not while the point rests behind an attack: what is built under a point that is
    // switched off never wakes.
    void SpawPointController::FortifyForNewBoss()
    {
        if (!isInit_)
            return; // it will be once the hero comes
        const auto build = [this]
        {
            // The wait for the point to become active can be long, and by then the land may be
            // gone or have no boss, so both are looked up anew instead of being captured.
            if (!Terra || !Terra->Boss)
                return;
            AddBossBuildings();
            // Runs even if AddBossBuildings turned back because a flag was standing: the waves
            // still have to change with the holder.
            FaceNewEnemies();
        };
        Dock::DoWhen(this, [this] { return IsActive(); }, build);
    }

    // Pairs sphere and enemy by index, as CreateSpawnSpheres did. With 3 spheres and 2 enemies the
    // third keeps its former kind. Mobs already on the field aren't touched.
    void SpawPointController::FaceNewEnemies()
    {
        const auto& enemies = Terra->Enemies();
        for (size_t i = 0; i < std::min(SpawnSpheres.size(), enemies.size()); ++i)
            SpawnSpheres[i]->SetEnemy(*enemies[i]);
    }

    BuildingFrontController* SpawPointController::AddBossFlag(const TerraBoss& boss)
    {
        BossFlag = BossFortress::Create(EBuilding::BossFlag, 0, boss.Force, ChooseFlagPlace(), &GetObject());
        BossFlag->Person->SetFraction(EFraction::Boss); // the land may still be the player's
        // Takes the boss by value: the handler may run long after this call, when the reference
        // passed in can no longer be relied on.
        const auto lose = [this, boss](Person&, Person*)
        {
            OnFlagKilled(Terra->Boss ? *Terra->Boss : boss); // another champion may have taken the land from him
        };
        BossFlag->Person->OnDie.Add(this, lose);
        return BossFlag;
    }

    // Tries the terra's own flag positions, then cells that GlobalGridController offers within 12
    // of the point, then the point's centre, so there is always an answer, though the last one
    // isn't checked for room.
    Vector3 SpawPointController::ChooseFlagPlace() const
    {
        constexpr int radius = 12, flagSize = 3;

        if (const auto& places = Terra->FlagPositions(); !places.empty())
            return Chance::Source().Pick(places)->Center;
        Log::Warning("No flag pos on boss terra: " + Name(), EColor::SpawnSystem);
        const auto centre = GetTransform().Position();
        if (const auto cells = GlobalGridController::GetCellsForBuilding(centre, radius, flagSize); !cells.empty())
            return Chance::Source().Pick(cells)->Center;
        Log::Warning("No cells for flag pos on boss terra: " + Name(), EColor::SpawnSystem);
        return centre;
    }

    void SpawPointController::OnFlagKilled(const TerraBoss& boss)
    {
        constexpr int goldForForce = 500;

        auto& game = *ServerController::Game;
        game.SendCaptureTerra("", Terra->Data->GetPosition());
        // The home is that of the boss passed in, which is the present holder if the land has
        // changed hands since the flag was planted.
        FrameLoop::Hub().Run(Retreat(this, ClientPositionExt::GetCentrPos(boss.Terra)));
        // A force of 12 pays 6000. At 0 or below no currency is sent, but the notification still
        // appears and names 0.
        const int gold = std::max(boss.Force, 0) * goldForForce;
        if (gold > 0)
            game.SendChangeCurrency(gold, ECurrency::Gold);
        UIPlayController::ShowNotification(
            LocalText::Get("BattleBossFlagFell", TextLocalExt::Name(boss.Id), TextResource::УтратилЗемлюИСталСлабее,
                           TextResource::ТвоеСостояниеУвеличилосьНа, gold, TextResource::Золотых),
            EMob::GeneralArgus);
    }

    // His men flee to his castle, and the land's own creatures come back. On the hub: the land is taken behind another
    // screen, too.
    Routine SpawPointController::Retreat(Link<SpawPointController> point, Vector3 home)
    {
        constexpr float lookBackSeconds = 3;

        co_await Seconds{1};
        if (!point)
            co_return;
        point->Terra->CheckTerraForCapturedAfterBattle();
        // Copies the list, since the point may vanish during the waits that follow and Mobs may
        // change.
        const auto men = point->LivingMobs();
        co_await UIController::WaitInGame();
        for (const auto& mob : men)
        {
            // A man can fall before his turn comes. They set off one by one with a pause between
            // them, each run going on by itself on the hub.
            if (mob && mob->IsActive())
                FrameLoop::Hub().Run(mob->TryRun(home, lookBackSeconds));
            co_await InWorld(1);
        }
        co_await Seconds{1};
        // Comes after the flight, so that the spheres turn to the land's own creatures once the
        // men have been sent off; the point may be gone by now.
        if (point)
            point->FaceNewEnemies();
    }
}
