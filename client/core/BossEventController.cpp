/*
 * Runs the clocks of the bosses and plays their two finales, the bombardment and the plague,
 * telling the server about both through Tell. OnEvent starts StartEvent, which waits out the
 * announcement and hands over to one of the finales. These are coroutines that last for many
 * frames, so after their waits they look again whether the map, the bomber or the citizen is still
 * there. They keep their state in local variables, and Temporary removes the objects they made on
 * whichever way they end.
 */
#include "client/core/BossEventController.h"

#include <cmath>

#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/turrets/EffectsDb.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/Attention.h"
#include "client/ui/InWorld.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "platform/maths/Chance.h"
#include "platform/objects/Clone.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float Announcement = 30; // seconds before a finale begins
        constexpr float Pause = 1;         // seconds between two of its strokes

        void Tell(const Ref<TerraBoss>& boss, EBossComand command)
        {
            ServerController::Game->SendBossCommand(boss, command);
        }

        // A finale is fought on the map that it was announced on.
        std::string CurrentMap()
        {
            // Without a map the id is empty, so a comparison of two results also notices that the
            // map has been left for none.
            return GlobalMapGenerator2::Model ? GlobalMapGenerator2::Model->_id : "";
        }

        std::string NameOfBoss(const TerraBoss& boss)
        {
            return TextLocalExt::LoadInfo(boss.Id).Name;
        }

        // Goes at the end of whatever made it, however that ends.
        struct Temporary
        {
            // A Link, because the object may be destroyed earlier by someone else, as the cure
            // does with its marker; Remove then finds it empty.
            Link<Object> Target;

            explicit Temporary(Object* target) : Target(target) {}
            Temporary(const Temporary&) = delete;
            ~Temporary() { Remove(); }

            void Remove()
            {
                if (Target)
                    Target->Destroy();
            }
        };

        // ---- the bombardment ----

        Person* SpawnBomber(const TerraBoss& boss)
        {
            auto* terra = ServerComponentsExt::GetTerra(boss.Terra);
            // Without a land or its spawn point there is no bomber, and the bombardment ends
            // before it has begun.
            if (!terra || !terra->SpawnPoint())
                return nullptr;
            auto* bomber =
                terra->SpawnPoint()->InstantiateMob(Vector3::Zero, MobTypeList::GetMobType(EMob::Mahpella), -1);
            if (!bomber)
                return nullptr;
            bomber->AddForce(10, 0);
            // Only its blows are needed. Before its first frame no list of enemies has it, and nobody goes for it.
            bomber->GetObject().SetActive(false);
            return bomber->GetComponent<Person>();
        }

        // Mostly a building, the more so the more there are; else the land of some player. Nothing when there is none.
        std::optional<Vector3> ChooseAim(const BaseTerra& map)
        {
            constexpr int mostDraw = 9;
            constexpr float aroundTheMiddle = 15;

            const auto& buildings = map.Buildings.Buildings;
            const int count = static_cast<int>(buildings.size());
            // From nine buildings on, the draw cannot exceed the count, and a building is chosen
            // each time. The test for more than none comes first because a draw of 0 would
            // otherwise pick from an empty list.
            if (count > 0 && count >= Chance::Source().Next(mostDraw))
                return ServerComponentsExt::GetPosition(*Chance::Source().Pick(buildings));

            const auto terras = map.Map.GetTerras([](const auto& terra) { return terra.ITC; });
            if (terras.empty())
                return std::nullopt;
            // The aim is a random point within 15 of the middle of the chosen land, not the middle
            // itself.
            const auto middle = ClientPositionExt::GetCentrPos(Chance::Source().Pick(terras)->GetPosition());
            return ClientPositionExt::InsideUnitCircle(middle, aroundTheMiddle);
        }

        Object* DropBomb(const AttackEffectPrefabs& shot, Vector3 aim, Vector3 impact)
        {
            constexpr float height = 30;

            auto* holder =
                EffectsDb::I && EffectsDb::I->BulletsDock ? &EffectsDb::I->BulletsDock->GetObject() : nullptr;
            // The bomb starts 30 above the aim but flies to the impact, which may lie a little
            // aside, so its path can be slanted. At equal ground height it falls about 30 / 5 = 6
            // units a second.
            auto* bomb = Clone(
                shot.FlyEffect,
                {.Parent = holder, .Position = aim + Vector3{0, height, 0}, .Rotation = Quaternion::Euler(90, 0, 0)});
            // The finale goes on without a bomb to be seen: the warning and the damage don't
            // depend on it.
            if (!bomb)
                return nullptr;
            auto& place = bomb->GetTransform();
            place.SetScale(place.Scale() * BossEventController::BulletSize);
            // The flight must last as long as the finale waits before Explode, so both use
            // BombTimer.
            Tweens::Move(place, impact, BossEventController::BombTimer);
            return bomb;
        }

        void Explode(const AttackEffectPrefabs& shot, Person& bomber, Vector3 impact)
        {
            if (auto* hit = shot.ShowHit(impact))
                hit->GetTransform().SetScale(hit->GetTransform().Scale() * BossEventController::BulletSize);
            // The blow is struck in the name of the bomber, which is why he has to exist until the
            // last bomb. The radius is the same as the one drawn by the warning.
            CombatLogic2::RangeDamage(bomber, EHand::Right, impact, EAttackType::Ranged,
                                      BossEventController::DamageRadius, nullptr, 1);
        }

        // ---- the plague ----

        // One item of the collection heals a citizen.
        bool TryHeal(ECollection cure)
        {
            // The stock is read from the local player, and the item is taken by a request to the
            // server. A refusal returns false, and the citizen can still be healed by a later tap.
            if (PlayerModel::I->Player->Collections.GetCollectionCount(cure) < 1)
            {
                PlayerLinks::ShowReplicaSystem(TextResource::Недостаточно + " " + TextLocalExt::LoadInfo(cure).Name);
                return false;
            }
            PlayerCollection used;
            used.Id = cure;
            // A change and not a total: one item less.
            used.Count = -1;
            ServerController::Game->SendChangeCollection(used);
            return true;
        }

        // Gives the player ten turns of the clock to heal one citizen, who dies otherwise. The
        // first lines use the citizen without a test, so the caller must pass one who exists;
        // after the first wait he may be gone, and the Link is tested each time.
        Routine Infect(Link<SimulyantProfile> citizen)
        {
            constexpr int timeToHeal = 10;

            const auto map = CurrentMap();
            // Good only until the first co_await, since the citizen and his transform may not
            // outlive it.
            auto& place = citizen->GetTransform();
            Temporary marker(Clone(PrefabExt::GetPrefab(EEnviroment::NanorobotTarget),
                                   {.Parent = &citizen->GetObject(), .Position = place.Position() + Vector3::Up}));
            const auto cure = PlayerCollectionTypes::GetRandom(1).Id; // what grows on the land
            // Shared with the button's handler, which may outlive this coroutine; a plain local
            // variable captured by reference would dangle.
            const auto isHealed = MakeRef<bool>(false);
            const auto heal = [=, mark = marker.Target]
            {
                // The order matters: TryHeal spends an item, so it comes last, after it is clear
                // that he is not healed yet and still exists. A second tap therefore costs
                // nothing.
                if (*isHealed || !citizen || !TryHeal(cure))
                    return;
                *isHealed = true;
                if (mark)
                    mark->Destroy();
            };
            // Again and again: a window closes the button, also that in which he buys what he lacks.
            for (int second = 0; second < timeToHeal; ++second)
            {
                // Healing doesn't end the loop. The remaining seconds pass without a button, so a
                // healed citizen takes as much time as a lost one.
                if (!*isHealed && citizen && UIImages::I)
                    UIImages::I->ShowFloatButton(citizen->GetTransform(), ImageExt::GetSprite(cure), "-1", heal);
                co_await InWorld(1);
            }
            if (*isHealed || map != CurrentMap()) // nobody dies for him in another land
                co_return;
            if (citizen)
            {
                if (UIImages::I)
                    UIImages::I->RemoveFloatButton(citizen->GetTransform());
                citizen->Death();
            }
            // Sent also when the citizen has gone from the scene by himself, as long as the map is
            // the same.
            ServerController::Game->SendAddCitizens(-1);
        }
    }

    BossEventController& BossEventController::I()
    {
        static BossEventController instance;
        return instance;
    }

    void BossEventController::Discover(const Ref<TerraBoss>& boss)
    {
        // Passes over a missing boss and one who is known already.
        if (!boss || boss->Knowing != EBossKnowing::None)
            return;
        Tell(boss, EBossComand::Near);
        // The server is told at once, but the player's notice waits for its turn. It keeps only
        // the boss's id and looks him up in the map when it is shown.
        Attention::Await(EGuest::News,
                         [kind = boss->Id]
                         {
                             if (GlobalMapGenerator2::Model->GetBoss(kind)) // else he has fallen in the fight meanwhile
                                 UIPlayController::ShowNotification(TextLocalExt::GetBossFindMessages(kind), kind);
                         });
    }

    void BossEventController::OnEvent(const BossComand& command)
    {
        if (command.Comand == EBossComand::FinalExplore || command.Comand == EBossComand::FinalSave)
            FrameLoop::Hub().Run(StartEvent(command));
    }

    void BossEventController::BossTimer2(BaseTerra& terra, int delta)
    {
        // While the clocks are held nothing is subtracted, so each boss goes on later with the
        // time he had left.
        if (IsBossTimerStop)
            return;
        for (const auto& boss : terra.Bosses)
        {
            boss->CurTimeToAction -= delta;
            // With 3 left and a delta of 5 the rest is -2: the boss acts once and starts again
            // from his full TimeToAction, and the 2 too many are not carried over.
            if (boss->CurTimeToAction >= 1)
                continue;
            boss->CurTimeToAction = boss->TimeToAction;
            Tell(boss, EBossComand::Progressia);
        }
    }

    // In force: BossTimer2, which goes by each boss's own time.
    void BossEventController::BossTimer(BaseTerra& terra)
    {
        _fs.Frame(terra.Bosses, [](const auto& boss) { Tell(boss, EBossComand::Progressia); });
    }

    // The command is taken by value, because the reference that OnEvent received need not last
    // through the waits. The map is noted before them, and a player who has moved on meanwhile
    // gets no finale.
    Routine BossEventController::StartEvent(BossComand command)
    {
        const auto map = CurrentMap();
        co_await Seconds{Announcement};
        co_await UIController::WaitInGame();
        if (map != CurrentMap())
            co_return;
        // OnEvent lets only two commands through, so the other branch means FinalSave. Called
        // directly with any other command, this would start the plague.
        if (command.Comand == EBossComand::FinalExplore)
            co_await FinalBombardirovka(command.Boss);
        else
            co_await FinalChuma(command.Boss);
    }

    Routine BossEventController::FinalBombardirovka(Ref<TerraBoss> boss)
    {
        constexpr float aimError = 4, searchHeight = 20, spawnRadius = 3;

        const auto map = GlobalMapGenerator2::Model;
        const Link<Person> bomber = SpawnBomber(*boss);
        if (!map || !bomber)
            co_return;
        // Made only after the test above, as it needs a bomber. From here on he is removed on
        // every way out, errors included.
        Temporary bomberObject(&bomber->GetObject());

        const auto shot = PrefabExt::GetPrefab(EShot::RangedCracker);
        auto* effects = EffectsDb::I && EffectsDb::I->EffectsDock ? &EffectsDb::I->EffectsDock->GetObject() : nullptr;
        Temporary sphere(Clone(PrefabExt::GetPrefab(EEnviroment::SpawnSphere), {.Parent = effects}));
        PlayerLinks::ShowReplicaAttention(NameOfBoss(*boss) + TextResource::запустилбомбардировку);

        const auto buildings = static_cast<float>(map->Buildings.Buildings.size());
        // The root is cut to a whole number before it is multiplied, so the bombs grow in steps of
        // five: no buildings give 3 * 5 = 15, fifteen give 5 * 5 = 25, ninety give 10 * 5 = 50. At
        // 5 seconds of flight and 1 of pause, 15 bombs take at least 90 seconds.
        const int bombs = static_cast<int>(std::sqrt(buildings + 10)) * 5;
        for (int i = 0; i < bombs; ++i)
        {
            co_await UIController::WaitInGame(); // nobody is there to be hit while another screen hides the world
            // He may have disappeared during any of the waits, and Explode needs a reference to
            // him.
            if (!bomber)
                co_return;
            const auto aim = ChooseAim(*map);
            if (!aim)
                co_return;
            // The point strays up to 4 from the aim and is then set on the ground. Warning, bomb
            // and damage share this one value, so the blow lands where the player was warned.
            const auto impact = SceneComponentsExt::GetPositionOnTerra(
                ClientPositionExt::InsideUnitCircle(*aim, aimError), searchHeight);
            // One sphere serves all the bombs and is moved and started anew for each.
            if (auto* warning = sphere.Target ? sphere.Target->GetComponent<SpawnSphereController>() : nullptr)
            {
                warning->ShowTimer(impact, Sprites::I ? Sprites::I->Cancel : nullptr, spawnRadius, DamageRadius,
                                   BombTimer, ESpawnSphere::Bomb);
                warning->Show(BombTimer);
            }

            {
                // The inner block ends the bomb's life with its flight, so it is gone before the
                // explosion is shown in its place.
                Temporary bomb(DropBomb(shot, *aim, impact));
                co_await Seconds{BombTimer};
            }
            if (!bomber)
                co_return;
            // An error in one blow goes to the log and ends the finale, without the closing
            // message; the bomber and the sphere are still removed.
            try
            {
                Explode(shot, *bomber, impact);
            }
            catch (const std::exception& error)
            {
                CLog::Error(error.what());
                co_return;
            }
            co_await Seconds{Pause};
        }
        // Reached only when all the bombs have fallen; the early exits above don't report an end.
        Tell(boss, EBossComand::FinalExplore);
        PlayerLinks::ShowReplicaSystem(TextResource::Бомбардировказавершилась);
    }

    Routine BossEventController::FinalChuma(Ref<TerraBoss> boss)
    {
        constexpr float infected = 0.7F; // the share of the citizens

        const auto map = CurrentMap();
        // Counted once, so deaths on the way don't shorten the plague. Five citizens give 3.5, and
        // the loop then runs for 0 to 3, which is four turns.
        const float turns = static_cast<float>(PlayerModel::I->Counters().Citizens) * infected;
        PlayerLinks::ShowReplicaAttention(NameOfBoss(*boss) + TextResource::запустилчумунадоспасатьпоселенцев);
        for (int i = 0; static_cast<float>(i) < turns; ++i)
        {
            // The counter may know citizens whom the scene doesn't show.
            if (SimulyantsSystem::I)
                RemoveDead(SimulyantsSystem::I->Simulyants);
            // Such a turn is used up without a wait and without a victim.
            if (!SimulyantsSystem::I || SimulyantsSystem::I->Simulyants.empty())
                continue;
            // The citizens fall ill one after the other, never two at once. A healed one stays in
            // the list and may be picked again. The dead were removed just before, because Infect
            // uses its citizen at once.
            co_await Infect(Chance::Source().Pick(SimulyantsSystem::I->Simulyants));
            co_await Seconds{Pause};
            if (map != CurrentMap())
                co_return;
        }
        PlayerLinks::ShowReplicaSystem(TextResource::Чумазавершилась);
        Tell(boss, EBossComand::FinalExplore);
    }
}
