/*
 * Keeps a terra supplied with enemies for as long as it has strength left. Init settles the boss,
 * fortress or pyramid and creates a sphere for each kind of mob it will send; after that
 * Update1sec shows spheres while the hero is on the land and no mob of a wave lives.
 * SpawnWaveBySphere and SpawnBoss both make their mobs through InstantiateMob, which ties their
 * deaths back to this point. Data->TV times the terra's full combat points is what is left for
 * waves, so a TV of 0 stops them but not the boss. BossState, Boss and BossLife together tell
 * whether a leader is due, present, or away with his wounds.
 */
#include "client/battle/spawning/SpawPointController.h"

#include "base/Records.h"
#include "client/battle/bosses/BugBossController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/terra/EnemyStrength.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/navigation/Navigation.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(SpawPointController)
    RESETS(Run, SpawPointController::TotalMobsCount)

    namespace
    {
        constexpr float SphereSeconds = SpawnSphereController::MinSpawnTime;

        int AnyBossLevel()
        {
            return Chance::Source().Next(2);
        }

        // A path that is found may still stop short of its goal, so its last corner has to lie
        // within 1 of the hero. IsFound is asked first, as corners are read only from a path that
        // exists.
        bool LeadsToHero(Vector3 from)
        {
            constexpr float atHero = 1;

            const auto hero = PlayerLinks::PlayerPosition;
            const auto way = Navigation::FindPath(from, hero);
            return way.IsFound() && Vector3::Distance(way.Corners.back(), hero) <= atHero;
        }

        // An empty link counts as not shown, which lets this serve as the predicate over
        // SpawnSpheres.
        bool IsShown(const SpawnSphereController* sphere)
        {
            return sphere && sphere->GetObject().IsActiveSelf();
        }
    }

    void SpawPointController::Init(TerraDataBehaviour& terra, int count, float wait, float delta,
                                   ReverseAttackActive* reverse)
    {
        // Set before the guard, so that a later call still replaces the attack, and before
        // ChooseSpecials, which gives a point with an attack neither a fortress nor a boss by
        // chance.
        ReverseAttack = reverse;
        if (std::exchange(isInit_, true))
            return;
        Terra = &terra;
        // The fortress falls back to this position when it finds no place for its flag, so the
        // point has to be moved before ChooseSpecials.
        GetTransform().SetPosition(terra.GetTransform().Position());
        SetEnabled(true);
        WaveCount = count;
        if (HasAny(terra.State, ETerraParams::NoMobs))
            return;
        // Comes before the spheres: CreateBossSphere makes nothing unless BossType has been
        // chosen.
        ChooseSpecials();
        CreateSpawnSpheres(wait, delta);
        GetObject().Name = fmt::format("{0} {1} {2}", terra.Name(), terra.Boss ? NameOf(terra.Boss->Id) : "",
                                       reverse ? reverse->Attack->ToStringName() : "");
    }

    // What the terra has besides its waves: a boss, a fortress, a pyramid.
    void SpawPointController::ChooseSpecials()
    {
        auto& data = *Terra->Data;
        const auto& location = PlayerModel::Location();
        if (data.T == ETerraType::Bunker)
            SetActive(false);
        else if (data.T == ETerraType::Silver)
        {
            if (data.GetSpecialTerraType() == ESpecialTerra::Pit)
            {
                BossType =
                    &MobTypeList::GetMobType(location.PitBoss == EMob::No ? EMob::BugBossSpider : location.PitBoss);
                // BossType is set in both cases and the sphere gets created, but with Killed
                // InitNextSpheres never finds the boss due, so a pit that isn't ready stays quiet.
                BossState = data.IsSilverReady() ? EBossState::NotSpawned : EBossState::Killed;
            }
            else
                PreInitBoss(1, AnyBossLevel());
            // Leaves nothing for waves. InitNextSpheres handles the boss before it looks at TV, so
            // he still comes.
            data.TV = 0;
        }
        else if (Terra->Boss)
            AddBossBuildings();
        else if (!ReverseAttack)
        {
            SetBoss();
            if (location.Mahpella != EMob::No && Chance::Source().NextDouble() > 0.5)
                Dock::SetDelay(this, MahpellaDelay, [this] { PlaceMahpella(); });
        }
    }

    // Bosses come at every third terra of a long fight.
    void SpawPointController::SetBoss()
    {
        constexpr int lastCounted = 8;

        float chance = static_cast<float>(PlayerModel::Location().BugBossChance) * 0.01f *
                       PlayerModel::I->Player->Skill->ModBosses();
        // Of the terras counted 1 to 8 just 2, 5 and 8 can get a boss, at twice the chance; at 0
        // and from 9 on the plain chance holds. With a BugBossChance of 20 and a ModBosses of 1
        // that makes 0.4 on terra 5, nothing on terra 6 and 0.2 on terra 9.
        if (const int terras = SpawnSystem::TerrasInFightCount(); terras > 0 && terras <= lastCounted)
        {
            if (terras % 3 != 2)
                return;
            chance *= 2;
        }
        PreInitBoss(chance, AnyBossLevel());
    }

    // When the draw fails or the terra's group has no bosses, BossType and BossState stay as they
    // were, so a boss chosen earlier remains chosen. Callers pass a chance of 1 where luck should
    // have no say.
    void SpawPointController::PreInitBoss(float chance, int level)
    {
        if (Chance::Source().NextDouble() >= chance || !Terra->EnemyGroup || Terra->EnemyGroup->Bosses.empty())
            return;
        BossType = &Terra->EnemyGroup->GetBoss(level);
        BossState = EBossState::NotSpawned;
    }

    int SpawPointController::GetForceByTerra() const
    {
        return EnemyStrength::GetRaisedForce(PlayerModel::Location(), Terra->TL);
    }

    // Asking also cleans up: the dead and the vanished are erased from Mobs itself. The result is
    // a reference to that list, so whoever keeps it over a wait or while mobs are added needs a
    // copy, as Retreat takes. SpawnBoss doesn't enter its leader here, so a living boss doesn't
    // hold back the next wave.
    const std::vector<Link<EnemyProfile>>& SpawPointController::LivingMobs()
    {
        std::erase_if(Mobs, [](const auto& mob) { return !mob || mob->Person->IsDead(); });
        return Mobs;
    }

    // ---- spheres ----

    void SpawPointController::CreateSpawnSpheres(float wait, float delta)
    {
        std::vector<TerraTag*> tags;
        for (TerraTag* tag : Terra->TerraTags)
            if (tag && tag->Tag == ETerraTag::SpawnPoint)
                tags.push_back(tag);
        // Stands before the return for Silver, because such a terra has a boss but no waves.
        CreateBossSphere(wait);
        if (Terra->Data->T == ETerraType::Silver)
            return;
        if (tags.empty())
        {
            Log::Warning("CreateRandomPoints: " + Name(), EColor::SpawnSystem);
            for (int i = 0; i < SpawnSpheresCount; ++i)
                tags.push_back(CreateTag(false));
        }

        const auto& enemies = Terra->Enemies();
        // The scarcest of the three decides: 5 tags, 4 enemies and a WaveCount of 2 give 2
        // spheres, which with a wait of 10 and a delta of 5 count from 10 and 15. A negative
        // WaveCount is raised to 0 before the cast, which would otherwise turn it into a huge
        // number.
        const size_t count = std::min({tags.size(), enemies.size(), static_cast<size_t>(std::max(WaveCount, 0))});
        for (size_t i = 0; i < count; ++i, wait += delta)
        {
            auto* tag = Chance::Source().Pick(tags);
            // A tag is used up once picked, so no two waves rise from the same one.
            std::erase(tags, tag);
            SpawnSpheres.emplace_back(CreateSphere(*enemies[i], *tag, wait, ESpawnSphere::Wave));
        }
    }

    // May be called again: the former sphere is destroyed first, so that a point never has two for
    // its boss. Without a BossType nothing changes, not even an old sphere.
    void SpawPointController::CreateBossSphere(float wait)
    {
        if (!BossType)
            return;
        if (BossSphere)
            BossSphere->DestroyObject();
        const auto& tags = Terra->TerraTags;
        const auto own =
            std::ranges::find_if(tags, [](const auto& tag) { return tag && tag->Tag == ETerraTag::SpawnBossPoint; });
        // CreateTag runs only if the terra has no boss point of its own; the conditional doesn't
        // evaluate the branch it leaves out.
        BossSphere = CreateSphere(*BossType, own != tags.end() ? **own : *CreateTag(true), wait, ESpawnSphere::Boss);
    }

    SpawnSphereController* SpawPointController::CreateSphere(const MobType& enemy, TerraTag& tag, float wait,
                                                             ESpawnSphere type)
    {
        auto* sphere = PrefabExt::Instantiate<SpawnSphereController>(EEnviroment::SpawnSphere, &GetObject());
        sphere->Init(*this, enemy, tag, wait, type);
        return sphere;
    }

    // For a terra whose model has none.
    TerraTag* SpawPointController::CreateTag(bool isForBoss)
    {
        constexpr float searchHeight = 20;

        const auto* original =
            PrefabExt::GetPrefab<TerraTag>(isForBoss ? EEnviroment::SpawnBossPosition : EEnviroment::SpawnPosition);
        return Clone(original,
                     {.Parent = &GetObject(),
                      .Position = SceneComponentsExt::GetPositionOnTerra(GetRandom3DPointInRect(), searchHeight),
                      .IsInactive = true});
    }

    // At best a point from which one can walk to the hero, not too near him and not too far; else the closest to that.
    Vector3 SpawPointController::GetRandom3DPointInRect() const
    {
        // Candidates climb through stages: 1 is any point of the terra, 2 one at a fitting
        // distance, 3 one on the mesh. The first with a way to the hero is returned at once;
        // otherwise the first of the highest stage wins. Say one lies 30 away, the next 12 away
        // but off the mesh, a third 8 away on the mesh but without a way: if nothing better
        // follows, the third is returned. Callers must therefore expect a point that can't be
        // walked from.
        constexpr int attempts = 15, choosyAttempts = 9;
        constexpr float nearest = 5, farthest = 20, toMesh = 0.5f;

        const auto ground = Terra->GetRect();
        const auto hero = PlayerLinks::PlayerPosition;
        Vector3 best;
        int bestStage = 0;
        const auto offer = [&](Vector3 point, int stage)
        {
            if (stage > bestStage)
                std::tie(best, bestStage) = std::pair(point, stage);
        };
        for (int i = 0; i < attempts; ++i)
        {
            const auto point = ClientPositionExt::GetRandomPoint(ground, 0);
            offer(point, 1);
            // The first nine tries insist on 5 to 20 from the hero. The other six take any
            // distance, or a terra lying wholly nearer or farther would never get past stage 1.
            if (i < choosyAttempts && !MathExtensions::IsBetween(Vector3::Distance(point, hero), nearest, farthest))
                continue;
            offer(point, 2);
            Vector3 onGround;
            const auto onMesh = SceneComponentsExt::GetPositionOnTerra(point, onGround)
                                    ? Navigation::Nearest(onGround, toMesh)
                                    : std::nullopt;
            // The nearest spot on the mesh can lie across the border, and a mob put there would
            // stand on a neighbour's land.
            if (!onMesh || !ground.Contains(onMesh->XZ()))
                continue;
            offer(*onMesh, 3);
            if (LeadsToHero(*onMesh))
                return *onMesh;
        }
        return best;
    }

    void SpawPointController::Update1sec()
    {
        if (!isInit_ || !Terra)
            return;
        const bool isSpent = Terra->Data->TV <= 0;
        if (isSpent)
            ClearMahpella(true);
        if (Boss)
        {
            // Has to come before the destruction below, since the life is read from the living
            // boss.
            RememberBossLife();
            // A lost leader doesn't end the tick: with Boss empty and the state still Spawned,
            // InitNextSpheres finds him due again right away. A leader who is present on a spent
            // terra does end it, as there is neither a wave nor a boss to prepare.
            if (IsLeaderLostAbroad())
                std::exchange(Boss, nullptr)->DestroyObject(); // his sphere brings him back, with his wounds
            else if (isSpent)
                return;
        }
        InitNextSpheres();
    }

    // A champion has followed somebody out of his castle and knows no way home, or a roaming beast has moved on. The
    // land waits for him.
    bool SpawPointController::IsLeaderLostAbroad() const
    {
        // Reads Boss without a test, so the caller must have made sure of him. He is never removed
        // during a fight or while within SearchDistance of the hero.
        const auto home = Terra->Data->GetPosition();
        return !Boss->IsInBattleMode && PlayerLinks::PlayerMapPos() == home &&
               !ClientPositionExt::IsOnLand(home, Boss->GetTransform().Position()) &&
               PlayerLinks::GetDistance(*Boss) > Detector::SearchDistance;
    }

    void SpawPointController::InitNextSpheres()
    {
        constexpr float hurriedSeconds = 2;

        const auto& data = *Terra->Data;
        if (PlayerLinks::PlayerMapPos() != data.GetPosition() || data.ITC)
            return HideSpheres();
        if (!LivingMobs().empty() || PlayerLinks::IsPodval())
            return;
        // Spawned without a Boss means that he was taken away alive; Killed never matches, so a
        // dead boss stays dead.
        const bool isBossDue = BossState == EBossState::NotSpawned || (BossState == EBossState::Spawned && !Boss);
        if (isBossDue && BossSphere && !IsShown(BossSphere))
            BossSphere->Show(SphereSeconds);
        if (data.TV <= 0)
            return;

        // A wave is dead before the next one is due: the hero needn't wait for it.
        if (const auto next = std::ranges::find_if(SpawnSpheres, IsShown); next != SpawnSpheres.end())
        {
            // Shortens the first sphere that is showing to 2 seconds, unless it has SphereSeconds
            // or less to go; the others keep their time.
            if ((*next)->SecondsToSpawn > SphereSeconds)
                (*next)->SetTime(hurriedSeconds);
            return;
        }
        CalcWaveCp();
        // Shows as many spheres as the remaining strength fills, the last perhaps in part. With
        // 100 points in full WaveCp is 34; at a TV of 0.5 left runs 50, 16, -18, so two are shown.
        // Zero still counts, so even a tiny TV that truncates to 0 points gets one sphere and the
        // terra can be finished.
        int left = ToIntTruncated(data.TV * static_cast<float>(ServerComponentsExt::GetMaxCP(*Terra)));
        for (size_t i = 0; i < SpawnSpheres.size() && left >= 0; ++i, left -= WaveCp)
            SpawnSpheres[i]->Show(SphereSeconds);
    }

    // Leaves Mobs, Boss and BossState alone, so the fight can be taken up where it stood. The
    // point itself is switched off as well, not just its spheres.
    void SpawPointController::HideSpheres()
    {
        for (const auto& sphere : SpawnSpheres)
            sphere->Disable();
        if (BossSphere)
            BossSphere->Disable();
        SetEnabled(false);
    }

    // Starts the whole set at the same time, without asking for living mobs, TV or where the hero
    // is, as InitNextSpheres would.
    void SpawPointController::InitNextSpheresReverse(float time)
    {
        for (const auto& sphere : SpawnSpheres)
            sphere->ShowReverse(time);
    }

    void SpawPointController::CreateSpawnBossSphereReverse()
    {
        if (!Terra)
            return; // the land from which they come has fallen
        // If the group offers no boss and none was chosen before, CreateBossSphere makes nothing,
        // hence the test of BossSphere below.
        PreInitBoss(1, 0);
        CreateBossSphere(SphereSeconds);
        if (BossSphere)
            BossSphere->ShowReverse(SphereSeconds);
    }

    // ---- mobs ----

    void SpawPointController::CalcWaveCp()
    {
        // Adding the divisor before the division puts the result above an exact third: 99 and 100
        // both give 34, and 0 gives 1. Three waves thus more than cover the full strength, and a
        // wave is never worth nothing.
        WaveCp = (ServerComponentsExt::GetMaxCP(*Terra) + SpawnSpheresCount) / SpawnSpheresCount;
    }

    // On a terra's own point a wave is capped by what is left, then topped up. With 100 points in
    // full and 20 left that is min(34, 20) + 34 / 16 + 10 = 32. An attack always sends the whole
    // 34.
    int SpawPointController::GetWaveBudget()
    {
        constexpr int extraShare = 16, extraPoints = 10; // so that the last wave empties the terra

        CalcWaveCp();
        int budget = WaveCp;
        if (!ReverseAttack)
            budget = std::min(WaveCp, ServerComponentsExt::GetCurrentCP(*Terra)) + WaveCp / extraShare + extraPoints;
        return PlayerSkill::WinRatePora()
                   ? ToIntUp(PlayerModel::I->Player->Skill->ModMobs() * static_cast<float>(budget))
                   : budget;
    }

    // From a cliff, a pocket between stones or a hollow without a way down nobody comes, and nobody could end the wait
    // for him.
    Vector3 SpawPointController::NearestOpenPlace(Vector3 position) const
    {
        constexpr float toMesh = 3;

        const auto place = Navigation::Nearest(position, toMesh).value_or(position);
        // A spot without a way to the hero is given up for one anywhere on the terra, so a mob can
        // appear far from its sphere. Needs Terra to be set.
        return LeadsToHero(place) ? place : GetRandom3DPointInRect();
    }

    void SpawPointController::SpawnWaveBySphere(Vector3 centre, float radius, const MobType& enemy)
    {
        if (!Terra)
            return;
        const int budget = GetWaveBudget();
        for (int count = 0, points = 0; points < budget; ++count)
        {
            const auto place = NearestOpenPlace(ClientPositionExt::InsideUnitCircle(centre, radius));
            // With MiniBosses at 1 the first mob of the wave gets the raised force and the rest
            // the terra's TL.
            auto* mob = InstantiateMob(place, enemy, count < MiniBosses ? GetForceByTerra() : Terra->TL);
            // The extra point makes the loop end even for mobs worth 0. With a budget of 32 and
            // mobs of 9 points the sum runs 10, 20, 30, 40: four mobs, the last one going over the
            // budget.
            points += std::max(mob->Person->CP(), 0) + 1;
            Mobs.emplace_back(mob);
        }
    }

    // Makes a mob ready to fight but doesn't add him to Mobs; that is up to the caller. OnMobSpawn
    // fires last, so that listeners meet him initialised, named and in his place.
    EnemyProfile* SpawPointController::InstantiateMob(Vector3 position, const MobType& type, int force)
    {
        constexpr float enterSeconds = 0.5f, toMesh = 3, outOfCliff = 15;

        // Inside a rock he could neither come nor be reached, and his wave would never end.
        if (const auto ground = Navigation::Nearest(position, toMesh))
            position = *ground;
        else
            position = Navigation::Nearest(position, outOfCliff).value_or(position);
        auto& mob = *Clone(PrefabExt::GetPrefab(type), {.Position = position, .Rotation = Chance::Turn()});
        mob.SpawnPoint = this;
        mob.SetMoveTypeWarpToBase(position, Terra->Data->GetPosition());
        // On a boss's land, and for demons, the force passed in is ignored. Elsewhere a negative
        // one stands for TL, while 0 is taken as it is.
        if (Terra->Boss)
            mob.InitBoss(type, *Terra->Boss);
        else if (EnumsExtensions::IsDemon(type.Id))
            mob.InitDemon(type);
        else
            mob.InitEnemy(type, force < 0 ? Terra->TL : force, EFraction::Enemy);
        mob.Person->OnDie.Add(this, &SpawPointController::OnMobKilled);

        auto& object = mob.GetObject();
        object.Name = fmt::format("{0} {1}Enemy {2} [{3}] ", NameOf(type.Id), mob.IsRange ? "Ranged" : "Melee",
                                  ++TotalMobsCount, Terra->Data->Id);
        object.SetParent(&GetObject()); // only now: below a point that is switched off he would never have woken
        mob.EnterAnimation(type.Id, true, enterSeconds);
        if (MainConstants::NoMobs)
            object.Destroy(1);
        OnMobSpawn(mob);
        return &mob;
    }

    EnemyProfile* SpawPointController::InstantiateMob(Vector3 position, EMob type, int force)
    {
        return InstantiateMob(position, MobTypeList::GetMobType(type), force);
    }

    EnemyProfile* SpawPointController::InstantiateMob(Vector3 position)
    {
        return InstantiateMob(position, *Chance::Source().Pick(Terra->Enemies()), -1);
    }

    void SpawPointController::SpawnBoss(const MobType& type, Vector3 position)
    {
        const auto isHe = [&](const Person* person) { return person && person->Id == type.Id; };
        if (!Terra || (Boss && isHe(Boss->Person)))
            return;
        // Each leader lives once. While one wandered about elsewhere, nobody could end the wait for him here. His own
        // land keeps him, with his wounds, until the hero is there again.
        const auto goesHome = [this](const Person& leader)
        {
            // Not a mere question: on true the leader has already been removed from his own point.
            // He stays if this point belongs to an attack, if he has no home or came with an
            // attack, if his home no longer counts him as its boss, if he is fighting, or if he is
            // on this very land.
            const auto* mob = leader.Mob();
            auto* home = mob ? mob->SpawnPoint.Get() : nullptr;
            if (ReverseAttack || !home || home->ReverseAttack || home->Boss.Get() != mob || mob->IsInBattleMode ||
                ClientPositionExt::GetMapPos(leader.Position()) == Terra->Data->GetPosition())
                return false;
            // Reads home->Boss, so it must run before the exchange empties the link.
            home->RememberBossLife();
            std::exchange(home->Boss, nullptr)->DestroyObject();
            return true;
        };
        // Goes over a copy because goesHome destroys people on the way. The first one who can't be
        // sent home ends the search, and no boss is spawned here this time.
        if (std::ranges::any_of(std::vector(PersonList::I().All),
                                [&](const Person* person) { return isHe(person) && !goesHome(*person); }))
            return;
        // The beast of a pit also comes up while the hero is elsewhere, and belongs into its crater.
        if (PlayerLinks::PlayerMapPos() == Terra->Data->GetPosition())
            position = NearestOpenPlace(position);
        Boss = InstantiateMob(position, type, GetForceByTerra());
        if (auto* instinct = ReverseAttack ? Boss->GetComponent<BugBossController>() : nullptr)
        {
            instinct->SetEnabled(false); // he leads the others to the attacked land, and neither eats them nor travels
            UIPlayController::ShowNotification(TextLocalExt::GetBossFindMessages(type.Id), type.Id);
        }
        Boss->IsBoss = true;
        Boss->SetMoveTypeFreeMove();
        // A first arrival records his life; one who comes back gets his wounds again. With 300 of
        // 1200 remembered he starts at 0.25. A remembered life of 0 is passed over, as it would
        // bring him back dead.
        if (std::exchange(BossState, EBossState::Spawned) != EBossState::Spawned)
            RememberBossLife();
        else if (BossLife > 0 && BossLife < MaxBossLife)
            Boss->Person->SetHealthCoef(BossLife / MaxBossLife);
    }

    void SpawPointController::ReplaceFallenChampion()
    {
        const bool isWaiting = BossType && !Boss && BossState != EBossState::Killed &&
                               EnumsExtensions::GetGroup(BossType->Id) == EPersonGoup::CastleBoss;
        if (!isWaiting)
            return;
        // A new choice also sets the state to NotSpawned, so SpawnBoss treats him as a first
        // arrival and the wounds of his predecessor aren't put on him.
        PreInitBoss(1, AnyBossLevel());
        if (BossSphere)
            BossSphere->SetEnemy(*BossType);
    }

    // Needs a Boss. The full life is kept beside the current one because the wounds are given back
    // as a share, not as points.
    void SpawPointController::RememberBossLife()
    {
        MaxBossLife = Boss->GetFullLife();
        BossLife = Boss->GetCurrentLife();
    }
}
