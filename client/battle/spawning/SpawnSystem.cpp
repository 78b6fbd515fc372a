/*
 * Keeps the course of a battle from its start to the prizes, and drives the spawn points once a
 * second. BattleStart opens a tally, TerrasInFight gathers the lands that are fought over, and
 * BattlePreFinish starts a cooldown that either breaks off into the same battle or ends in
 * BattleFinish. Each result becomes a report, which is sent after a delay and kept in reports_
 * until the server has answered, so that it can be asked for again after a new login. Coins for
 * luck and for kills, and raids from neighbouring land, are made here as well.
 */
#include "client/battle/spawning/SpawnSystem.h"

#include "base/Records.h"
#include "client/battle/bonuses/BattleCoinController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/ReplyWait.h"
#include "common/player/Times.h"
#include "common/protocol/OperationCode.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(SpawnSystem)

    namespace
    {
        constexpr float HomeCooldown = 10, FieldCooldown = 20; // seconds
        constexpr float ResultDelay = 5;                       // for which the coat of arms is shown alone

        // On the hub: a look into another screen would end it half way.
        Routine DropCoins(Link<SpawnSystem> field, EBattleSkill coin, Vector3 position, int count)
        {
            constexpr Seconds InstantiateCoinsInterval{0.2f};

            for (int i = 0; i < count; ++i)
            {
                co_await InstantiateCoinsInterval;
                // The system may have gone during the pause, and the coins still due go with it.
                if (!field)
                    co_return;
                SpawnSystem::InstantiateCoins(coin, position);
            }
        }

        // Gives null for a cell without land and for land that has no point yet, so the callers
        // must test it.
        SpawPointController* SpawnPointAt(const MapPos& cell)
        {
            const auto* terra = ServerComponentsExt::GetTerra(cell);
            return terra ? terra->MadeSpawnPoint() : nullptr;
        }

        std::optional<Vector3> NearestBuilding(Vector3 from)
        {
            // Stays empty if the player has no buildings. Squared distances are enough to find the
            // nearest and save the roots.
            std::optional<Vector3> nearest;
            for (const auto& building : PlayerModel::I->GetBuildings()->BuildingsList)
            {
                const auto place = ServerComponentsExt::GetPosition(*building);
                if (!nearest || Vector3::SqrDistance(from, place) < Vector3::SqrDistance(from, *nearest))
                    nearest = place;
            }
            return nearest;
        }
    }

    void SpawnSystem::OnWake()
    {
        // The static methods for coins and the count of lands reach the system through this.
        I = this;
        second_ = FrameSkiper(1);
        GameEvents::OnBattleStart.Add(this, &SpawnSystem::BattleStart);
        GameEvents::OnBattlePreFinish.Add(this, &SpawnSystem::BattlePreFinish);
        if (ServerController::Game)
            ServerController::Game->OnLogged.Add(this, &SpawnSystem::AskAgain);
    }

    void SpawnSystem::OnFrame()
    {
        // Stands before the test for a player, so that a battle whose cooldown has run out is
        // closed even when he is not there.
        if (IsCooldownTimerStarted && Times::TimeFromStartup - CooldownTimerStartTime >= BattleCooldownTime)
            BattleFinish(nullptr);
        if (!PlayerLinks::IsPlayer)
            return;
        CheckNewTerra();
        if (PlayerLinks::IsBattle)
        {
            // Once set it stays for the whole battle, even if he gets up again, since IsVictory
            // asks whether he has fallen at all.
            hasFallen_ |= PlayerLinks::PlayerPerson->IsDead();
            CheckLuck();
        }
        if (!second_.Frame())
            return;
        RemoveDead(spawnPoints_);
        // Walked by index, with the size read anew each time, because an update may create a point
        // and so move the list under an iterator.
        for (size_t i = 0; i < spawnPoints_.size(); ++i)
            spawnPoints_[i]->Update1sec();
    }

    int SpawnSystem::TerrasInFightCount()
    {
        return I ? static_cast<int>(I->TerrasInFight.size()) : 0;
    }

    SpawPointController* SpawnSystem::CreateSpawnPointForTerra(TerraDataBehaviour& terra)
    {
        auto* point = Clone(
            SpawnPointPrefab,
            {.Parent = &SpawnRoot->GetObject(), .Position = terra.GetTransform().Position(), .Rotation = Quaternion{}});
        point->GetObject().Name = fmt::format("Spawn {0} [{1},{2}]", Name(), terra.Data->X, terra.Data->Y);
        point->Terra = &terra;
        spawnPoints_.emplace_back(point);
        terra.InitForce();
        return point;
    }

    SpawPointController* SpawnSystem::FirstSpawnPoint() const
    {
        // Dead links are swept out once a second, so there may be some between two sweeps.
        const auto first = std::ranges::find_if(spawnPoints_, [](const auto& point) { return point != nullptr; });
        return first == spawnPoints_.end() ? nullptr : first->Get();
    }

    // ---- the course of a battle ----

    void SpawnSystem::BattleStart()
    {
        // Between two waves the cooldown begins and is broken off. That is still one battle, with one result.
        const bool isResumed = std::exchange(IsCooldownTimerStarted, false);
        auto* terra = PlayerLinks::GetTerraUnderPlayer();
        // Must be found out before the list is cleared.
        const bool isOnSameTerra = isResumed && std::count(TerrasInFight.begin(), TerrasInFight.end(), terra) > 0;
        TerrasInFight.clear();
        if (terra)
        {
            auto& point = *terra->SpawnPoint();
            // TerrasInFightAdd sets the land's tally to zero. For a battle that goes on upon the
            // same land the sum is saved here and put back after the call: 40 cp earned before the
            // pause are still 40 after it.
            const int earned = isOnSameTerra ? point.EarnedCp : 0;
            TerrasInFightAdd(*terra);
            point.EarnedCp = earned;
        }
        AudioTheme::Battle();

        if (!isResumed)
        {
            BattleResults = MakeRef<BattleResult>();
            hasFallen_ = false;
        }
        // Luck is measured from here, so that a change of strength between battles drops no coin.
        if (PlayerLinks::PlayerPerson)
            lastCp_ = static_cast<float>(PlayerLinks::PlayerPerson->CP());
    }

    void SpawnSystem::TerrasInFightAdd(TerraDataBehaviour& terra)
    {
        // Land that is already in the fight keeps its tally and its mark; walking out and back in
        // must not wipe them.
        if (std::count(TerrasInFight.begin(), TerrasInFight.end(), &terra) > 0)
            return;
        auto& point = *terra.SpawnPoint();
        point.EarnedCp = 0;
        // How the land stood when it joined. GetCapturedTerras compares with this to tell land won
        // now from land held before.
        point.WasCaptured = terra.Data->ITC;
        TerrasInFight.emplace_back(&terra);
        OnNewTerraInFight(terra);
    }

    void SpawnSystem::BattlePreFinish()
    {
        // The size and the first entry are used below, and dead links would spoil both.
        RemoveDead(TerrasInFight);
        IsCooldownTimerStarted = true;
        CooldownTimerStartTime = Times::TimeFromStartup;
        // The shorter pause is for a battle on a single land with the start capsule; several
        // lands, or none, give the longer one.
        BattleCooldownTime =
            TerrasInFight.size() == 1 && TerrasInFight[0]->HasStartCapsule() ? HomeCooldown : FieldCooldown;
    }

    // Without force this just shortens a cooldown that is already running; with it, a battle in
    // full course is ended too.
    void SpawnSystem::StopBattle(bool force)
    {
        if (!force && !IsCooldownTimerStarted)
            return;
        IsCooldownTimerStarted = true;
        // The start is set back past the cooldown's length: at time 100 with a cooldown of 10 it
        // becomes 89, and as 11 seconds then seem to have passed, the next frame calls
        // BattleFinish.
        CooldownTimerStartTime = Times::TimeFromStartup - BattleCooldownTime - 1;
    }

    void SpawnSystem::BattleFinish(TerraDataBehaviour* capturedTerra)
    {
        IsCooldownTimerStarted = false;
        CooldownTimerStartTime = 0;
        SceneComponentsExt::DestroyAndClearGO(BattleCoinController::All);

        // Read from TerrasInFight, so it must come before that list is cleared. The land given by
        // the caller is added if it is not already there.
        auto captured = GetCapturedTerras();
        if (capturedTerra && std::ranges::count(captured, capturedTerra) == 0)
            captured.push_back(capturedTerra);
        // Filled before the results are taken, since IsVictory looks at this list.
        BattleResults->CapturedTerras.clear();
        for (const auto* terra : captured)
            BattleResults->CapturedTerras.push_back(terra->Data->GetPosition());
        TakeBattleResults(EGerb::CaptureTerra);

        AudioTheme::Game();
        for (const auto& point : spawnPoints_)
            if (point)
                point->Clear(false);
        // Cleared after the results, because a battle without a capture is judged by the mobs
        // still living on these lands.
        TerrasInFight.clear();
        PlayerLinks::BattleFinish();
    }

    // Each end of a battle comes as a capture, whether land was taken or not.
    bool SpawnSystem::IsVictory(EGerb type) const
    {
        const auto isHeld = [](const auto& terra)
        {
            auto* point = terra ? terra->MadeSpawnPoint() : nullptr;
            return point && (!point->LivingMobs().empty() || (point->Boss && !point->Boss->Person->IsDead()));
        };
        // A boss's result is always a win. Otherwise it takes captured land, or a hero who did not
        // fall and lands with neither a living mob nor a living boss. Clearing the land without
        // taking it is therefore a win as well.
        return type != EGerb::CaptureTerra || !BattleResults->CapturedTerras.empty() ||
               (!hasFallen_ && std::ranges::none_of(TerrasInFight, isHeld));
    }

    void SpawnSystem::TakeBattleResults(EGerb type)
    {
        GameEvents::OnTakeBattleResults(type);
        // Won or not is settled now: when the delay is over, the lands of the fight have been
        // forgotten. The report shares the tally with the battle until it is sent, so cp earned in
        // those seconds are still in it.
        const auto report = reports_.emplace_back(MakeRef<Report>(BattleResults, type, IsVictory(type)));
        Dock::SetDelay(this, ResultDelay, [this, report] { AskForPrizes(report); });
    }

    void SpawnSystem::SendAllResults()
    {
        // Those already asked for are waiting for their reply and are left alone.
        for (const auto& report : reports_)
            if (!report->IsAsked)
                AskForPrizes(report);
        // The battle that he breaks off, perhaps by his fall, has earned something as well.
        if (PlayerLinks::IsBattle && BattleResults->CollectedCP > 0)
            AskForPrizes(reports_.emplace_back(MakeRef<Report>(BattleResults, EGerb::CaptureTerra)));
    }

    void SpawnSystem::AskForPrizes(const Ref<Report>& report)
    {
        // The first call moves the tally into the report and leaves the battle an empty one, so
        // that nothing is counted in two reports. A later call finds the mark set and sends the
        // same result again.
        if (!std::exchange(report->IsAsked, true))
        {
            // Of several reports the first takes all that the battle has earned.
            report->Result = MakeRef<BattleResult>(std::exchange(*report->Result, {}));
            // Written after the move, so each report carries its own type although the reports of
            // one battle began with a shared tally.
            report->Result->Type = report->Type;
        }
        ServerController::Game->RequestVictoryPrizes(*report->Result);
        // The report leaves the list when the reply says that it is done. Until then AskAgain can
        // find it.
        ReplyWait::Begin(*this, OperationCode::RequestVictoryPrizes,
                         [this, report](bool isDone)
                         {
                             if (isDone)
                                 std::erase(reports_, report);
                         });
        GameEvents::OnSkill(EBattleSkill::AP);
    }

    // The connection was lost. The server pays no enemy twice, whether the first request has reached it or not.
    void SpawnSystem::AskAgain()
    {
        // The others have not been sent yet, and their own delay will do it.
        for (const auto& report : reports_)
            if (report->IsAsked)
                AskForPrizes(report);
    }

    // Looks at the oldest report alone; while that one waits for its delay, the answer is no.
    bool SpawnSystem::ArePrizesOfVictory() const
    {
        return !reports_.empty() && reports_.front()->IsAsked && reports_.front()->IsWon;
    }

    std::vector<TerraDataBehaviour*> SpawnSystem::GetCapturedTerras() const
    {
        std::vector<TerraDataBehaviour*> captured;
        // Land that was the player's when it joined does not count, and neither does land about to
        // be destroyed. Land lost and won back within one battle is thus no capture.
        for (TerraDataBehaviour* terra : TerrasInFight)
            if (terra && terra->Data->ITC && !terra->SpawnPoint()->WasCaptured && !terra->IsInDestroyList)
                captured.push_back(terra);
        return captured;
    }

    int SpawnSystem::ComputeCollectedCp() const
    {
        int sum = 0;
        for (TerraDataBehaviour* terra : TerrasInFight)
            sum += terra ? terra->SpawnPoint()->EarnedCp : 0;
        return sum;
    }

    // As ComputeCollectedCp, but land that is not held at this moment adds nothing.
    int SpawnSystem::ComputeCollectedCapturedCp() const
    {
        int sum = 0;
        for (TerraDataBehaviour* terra : TerrasInFight)
            sum += terra && terra->Data->ITC ? terra->SpawnPoint()->EarnedCp : 0;
        return sum;
    }

    void SpawnSystem::CheckNewTerra()
    {
        const auto cell = PlayerLinks::PlayerMapPos();
        if (cell == prevPlayerPos_)
            return;
        // The exchange gives the old cell and stores the new one in one step, so this runs once
        // for each crossing.
        if (auto* left = SpawnPointAt(std::exchange(prevPlayerPos_, cell)))
            left->ActivateMahpella(false);
        if (auto* entered = SpawnPointAt(cell))
            entered->ActivateMahpella(true);
        // Walking onto land already held does not draw it into the fight, unlike BattleStart,
        // which takes whatever land is under the player.
        if (auto* terra = ServerComponentsExt::GetTerra(cell); terra && PlayerLinks::IsBattle && !terra->Data->ITC)
            TerrasInFightAdd(*terra);
    }

    // ---- coins ----

    // Whenever the hero's fortunes turn, for better or worse, a coin falls beside him.
    void SpawnSystem::CheckLuck()
    {
        constexpr float tolerance = 0.1f;

        const auto& combat = PlayerLinks::PlayerPerson->CombatProfile;
        if (!combat)
            return;
        const float cp = combat->Common.CombatPotential.GetValue();
        // Suppose the last coin fell at 115, so the tolerance is 11.5: the next one falls above
        // 126.5 or below 103.5. Both numbers are renewed with each coin, so a slow drift adds up
        // until it is large enough.
        if (std::abs(cp - lastCp_) <= deltaCp_)
            return;
        InstantiateLuckCoins();
        lastCp_ = cp;
        deltaCp_ = cp * tolerance;
    }

    void SpawnSystem::InstantiateLuckCoins()
    {
        constexpr float radius = 1.5f;

        if (!ServerComponentsExt::GetTerra(PlayerLinks::PlayerPosition))
            return Log::Error("InstantiateLuckCoins: No terra uder player", EColor::SpawnSystem);
        InstantiateCoins(EBattleSkill::Luck, ClientPositionExt::OnUnitCircle(PlayerLinks::PlayerPosition, radius));
    }

    BattleCoinController* SpawnSystem::InstantiateCoins(EBattleSkill coin, Vector3 position)
    {
        // Without a system there is no coin, and the caller gets null.
        auto* dropped =
            I ? Clone(PrefabExt::GetPrefab(coin), {.Parent = &I->GetObject(), .Position = position}) : nullptr;
        if (dropped)
            dropped->Init(coin);
        return dropped;
    }

    void SpawnSystem::InstantiateCoins(EBattleSkill coin, const EnemyProfile& owner, int count)
    {
        // The position is taken at once, since the mob may be gone before the first coin falls.
        // Five coins take a second in all, and a count of 0 drops none.
        FrameLoop::Hub().Run(DropCoins(I, coin, owner.GetTransform().Position(), count));
    }

    // A coin picked up is entered in the battle's tally, reported to the server and announced to
    // the listeners.
    void SpawnSystem::AddBattleCoin(EBattleSkill skill)
    {
        BattleResults->Add(skill, 1);
        ServerController::Game->SendSkill(skill);
        GameEvents::OnSkill(skill);
    }

    // ---- raids ----

    void SpawnSystem::TrySpawnMobsNearTerra()
    {
        constexpr int mostRaiders = 3;
        constexpr float homewardSeconds = 30;

        const auto cells = GlobalMapGenerator2::Model->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id());
        // No enemy land near the player, or land that is not in the scene, means no raid this
        // time.
        auto* terra = cells.empty() ? nullptr : ServerComponentsExt::GetTerra(*Chance::Source().Pick(cells));
        if (!terra)
            return;
        auto tags = terra->TerraTags;
        // The tags are copied first, so the land keeps those that are struck out here.
        std::erase_if(tags, [](const auto& tag) { return !tag || !HasAll(tag->Tag, ETerraTag::SpawnPoint); });
        if (tags.empty())
            return Log::Warning("No tags for spawn dop mobs on " + terra->ToString(), EColor::SpawnSystem);

        const auto start =
            ClientPositionExt::InsideUnitCircle(Chance::Source().Pick(tags)->GetTransform().Position(), 1);
        // Measured from the starting place, so the raid goes for the building nearest to it. A
        // player without buildings is not raided.
        const auto aim = NearestBuilding(start);
        if (!aim)
            return;
        PersonList::Persons raiders;
        // One to three raiders, drawn once before the loop. They all set out from the same place
        // towards the same building.
        for (int left = Chance::Source().Next(1, mostRaiders + 1); left > 0; --left)
        {
            auto& mob = *terra->SpawnPoint()->InstantiateMob(start);
            mob.SetMoveTypeToPoint(*aim);
            mob.IsNoHide = true;
            raiders.push_back(mob.Person);
        }
        // Their base point is the building: they hurry there, and then they fight.
        PersonList::MobsGoHome(raiders, homewardSeconds, false);
    }
}
