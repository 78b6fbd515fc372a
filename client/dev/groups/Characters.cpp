/*
 * Fills the developer menu's group for creatures: raids, targets, crystallites, quest mobs, allies
 * and whole families of enemies. Characters() returns the top list, whose entries either act on a
 * tap or name a builder that returns the rows of a further column. Actions that take time are
 * coroutines: RunHere passes them to DeveloperUIController, and they hold their mob through a
 * Link, which they test again after a wait. Everything works on shared client state, chiefly
 * PlayerLinks, MobTypeList and the static NoDamage flag, which both moving-target actions turn on.
 */
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/allies/CrystallitsSpawnSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/dev/actions/Spawning.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/Util.h"
#include "platform/navigation/NavAgent.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using Kinds = std::vector<Ref<const MobType>>;

        // Returned by reference, so the builders below walk the shared lists and copy only the
        // entries that a row has to keep.
        const MobTypeList& All()
        {
            return MobTypeList::Get();
        }

        // The routine is moved into the controller, so a caller has nothing left to resume or
        // cancel afterwards.
        void RunHere(Routine routine)
        {
            DeveloperUIController::I->Run(std::move(routine));
        }

        // ---- a raid from beyond the land ----

        Routine Move(Link<EnemyProfile> mob, Vector3 from)
        {
            // The first order comes one second after the spawn and the second one five seconds
            // later, so the mob turns to the player about six seconds in.
            co_await Seconds{1};
            // The mob can disappear during a wait. The Link is therefore tested after each
            // co_await and never carried over from an earlier test.
            if (mob)
                mob->SetMoveTypeToPoint(ClientPositionExt::InsideUnitCircle(from, 5) + Vector3{0, 10, 0});
            // PlayerPosition is read after this wait, so the mob heads for where the player is
            // then, not where the raid was called.
            co_await Seconds{5};
            if (mob)
                mob->SetMoveTypeToPoint(PlayerLinks::PlayerPosition);
        }

        // Spawns the mob in a neighbouring cell that holds no terra and leaves the rest to Move.
        // Nothing happens when the player stands on no terra, or when each cell nearby has one.
        void RaidByBeholders()
        {
            auto* terra = PlayerLinks::GetTerraUnderPlayer();
            if (!terra)
                return;
            const auto cells = PositionExt::MakeNearCoordsSetBorders(PlayerLinks::PlayerMapPos());
            const auto isBeyond = [](const MapPos& cell)
            { return !GlobalMapGenerator2::I->GetTerraByCooOrNull(cell.X, cell.Y); };
            // Takes the first match in the order of the list, not a random one, so the same
            // position on an unchanged map gives the same cell.
            const auto cell = std::ranges::find_if(cells, isBeyond);
            if (cell == cells.end())
                return;
            const auto centre = ClientPositionExt::GetCentrPos(*cell);
            // The mob starts with an offset of -10 in Y, and the first order in Move uses +10, so
            // it rises past the level of the land on its way in.
            const auto below = ClientPositionExt::InsideUnitCircle(centre, 3) - Vector3{0, 10, 0};
            // The chosen cell has no terra of its own, so the spawn point and the force are
            // borrowed from the terra under the player.
            auto& point = *terra->SpawnPoint();
            auto* mob = point.InstantiateMob(below, EMob::EnemyOctopus, point.GetForceByTerra());
            if (!mob)
                return;
            // Set before the routine starts, because Move gives no point during its first second
            // and the mob should already be in this mode by then.
            mob->MoveType = EMoveType::ToPoint;
            RunHere(Move(mob, centre));
        }

        // ---- targets ----

        void AddMovingTarget()
        {
            // Takes the last kind in the list, so the list must not be empty. AddBug counts the
            // front of the same list as ranged.
            auto* mob = AddMob(*All().Bugs.Enemies.back());
            if (!mob)
                return;
            // The brain's movement and the navigation agent are both switched off, so that the
            // tween below is the only thing that sets the position.
            mob->SetMoveTypeNotMove();
            // This is a static flag and not a property of the new mob, so it reaches beyond this
            // one target.
            MainConstants::NoDamage = true;
            if (mob->Agent)
                mob->Agent->SetEnabled(false);
            auto& place = mob->GetTransform();
            // The end value is absolute and worked out once: from X = 20 the mob slides to 14 and
            // back, over and over. Y and Z are left alone.
            Tweens::Move(place, EAxis::X, place.Position().X - 6, 3).SetLoops(-1, ELoop::BackAndForth);
        }

        // Sends the mob to a new point around home until the Link turns empty, which is the loop's
        // only way out. Home is a copy, so the centre stays where it was at the tap.
        Routine Roam(Link<EnemyProfile> mob, Vector3 home)
        {
            constexpr int MostRadius = 12;
            while (mob)
            {
                // The added 1 keeps the radius above zero when Rand gives 0; a result of 7 makes
                // it 8.
                const auto radius = static_cast<float>(1 + Util::Rand(MostRadius));
                const auto point = ClientPositionExt::TryOnUnitCircle(home, radius, 2);
                // A zero vector is read as "no point found". The mob then keeps its previous order
                // until the next round.
                if (point != Vector3{})
                    mob->SetMoveTypeToPointNoFight(point);
                // Stands outside the test on purpose: a failed try has to wait as well, or the
                // loop would spin without ever giving control back.
                co_await Seconds{5};
            }
        }

        // Works on whatever is selected at the moment of the tap. It needs a selection, a mob
        // behind it and a landing, and it checks all three before it changes anything, the shared
        // flag included.
        void RoamAroundBase()
        {
            const auto& target = RTSTarget::SelectedTarget;
            const auto landing = PlayerModel::I->Landing();
            if (!target || !target->Mob() || !landing)
                return;
            MainConstants::NoDamage = true;
            RunHere(Roam(target->Mob(), ClientPositionExt::ToVector3(landing->GetTerraPos())));
        }

        Rows Test()
        {
            return {
                Plain("Случайный мобстер", Red, [] { SpawnSystem::I->TrySpawnMobsNearTerra(); }),
                Plain("Атака бехолдеров", Red, &RaidByBeholders),
                Plain("Жук-Мишень", Red, &AddMovingTarget),
                Plain("Бродить по базе", Red, &RoamAroundBase),
            };
        }

        // ---- columns ----

        void AddBuddy(EMob id)
        {
            // The newcomer is put under the same parent object as the player, so the player must
            // be in the scene and must have a parent.
            CrystallitsSpawnSystem::Create(id, *PlayerLinks::PlayerTransform->GetObject().Parent(),
                                           ClientPositionExt::InsideUnitCircle(PlayerLinks::PlayerPosition, 5));
        }

        // Chosen by the start of the name and not from a fixed list: a new mob with this prefix
        // gets its row by itself, and a renamed one drops out.
        Rows Crystallites()
        {
            Rows rows;
            for (const auto& [id, kind] : All().Mobs)
                if (NameOf(id).starts_with("Crystallit"))
                    rows.push_back(Plain("+" + NameOf(id), Green, [id = id] { AddBuddy(id); }));
            return rows;
        }

        Rows Quests()
        {
            Rows rows;
            // Each row keeps only the id. Its type is looked up at the tap, not when the column is
            // built.
            for (const auto mob : {EMob::Capitan, EMob::Maseru, EMob::SpecVarvar, EMob::SpecTechnoMage, EMob::SpecCroc})
                rows.push_back(Plain(NameOf(mob), Red, [mob] { AddMob(MobTypeList::GetMobType(mob)); }));
            return rows;
        }

        Rows Fractions()
        {
            return AddMobs("Fraction") + Rows{Column("Quest", Yellow, "Quests", &Quests)};
        }

        Rows EachMob()
        {
            Rows rows;
            // The init-capture gives each row its own copy of kind, which does not depend on the
            // loop variable once the loop has moved on.
            for (const auto& [id, kind] : All().Mobs)
                rows.push_back(Plain(NameOf(id), Red, [kind = kind] { AddMob(*kind); }));
            return rows;
        }

        // Builds the ally here, as a stack of one, instead of taking one the player owns. Without
        // PlayerAllies it is simply dropped.
        void AddFollower(EMob id)
        {
            const auto ally = MakeRef<PlayerAlly>();
            ally->Id = id;
            ally->InStack = 1;
            if (PlayerLinks::PlayerAllies)
                PlayerLinks::PlayerAllies->SpawnAlly(ally);
        }

        // Cuts the list of bugs in two and hands one part to AddMob. With five kinds, 0 and 1 are
        // ranged and 2 to 4 are melee. The list must keep its ranged kinds in front and hold at
        // least two entries, since an iterator past the end would be undefined behaviour.
        void AddBug(bool isRanged)
        {
            constexpr int RangedOnes = 2; // the first of the list
            const auto& bugs = All().Bugs.Enemies;
            const auto middle = bugs.begin() + RangedOnes;
            AddMob(isRanged ? Kinds(bugs.begin(), middle) : Kinds(middle, bugs.end()));
        }

        // The lambdas run at the tap, so "AddAlly" draws a new random kind each time and does not
        // repeat one fixed when the column was built.
        Rows Others()
        {
            // clang-format off
            return {
                Column("Add Mobs =>",  Red, "Add Mobs", &EachMob),
                Plain ("AddAlly",      Red, [] { AddFollower(Util::Rnd.Pick(All().Allies)->Id); }),
                Plain ("Add Prisoner", Red, [] { AddFollower(EMob::Prisoner); }),
                Plain ("Melee Enemy",  Red, [] { AddBug(false); }),
                Plain ("Ranged Enemy", Red, [] { AddBug(true); }),
                Plain ("AddDemon",     Red, [] { AddMob(All().Demons.Enemies); }),
            };
            // clang-format on
        }

        Row OfGroup(const std::string& name, EPersonTarget group)
        {
            return Column(name, Yellow, name, [group] { return AddMobs(group); });
        }

        Row AlliesRow(const std::string& name, int form)
        {
            return Column(name, Yellow, name, [form] { return AddAllyButtons(form); });
        }

        // The new value is worked out from the option as it stands at the tap, so a change made
        // elsewhere in the meantime is respected.
        Row HealthRow()
        {
            return Switch(
                "Show health", Green, [] { return PlayerOptions::I().ShowHealth; },
                [] { PlayerOptionsExt::ShowHealth(!PlayerOptions::I().ShowHealth); });
        }
    }

    // The order here is the order of the menu. "No mobs" hands its flag straight to Switch, while
    // HealthRow needs a reader and a setter because its option is changed through
    // PlayerOptionsExt.
    Rows Characters()
    {
        // clang-format off
        return {
            Group  ("Test",                   Red,    &Test),
            Plain  ("Test Enemy",             Red,    &AddTestEnemy),
            Column ("CrystallitЫ",            Yellow, "CrystallitЫ", &Crystallites),
            Plain  ("SimulyantsSystem Init ", Red,    [] { SimulyantsSystem::I->StartInit(); }),
            HealthRow(),
            Plain  ("Kill all",               Red,    [] { KillAll(false); }),
            Switch ("No mobs",                Yellow, MainConstants::NoMobs),
            Column ("Fraction",               Yellow, "Fraction", &Fractions),
            AlliesRow("Allies",  0),
            AlliesRow("Allies1", 1),
            AlliesRow("Allies2", 2),
            Column ("Bosses",                 Yellow, "Bosses", [] { return AddMobs("Boss"); }),
            OfGroup("Acrids",                 EPersonTarget::Acrid),
            OfGroup("Demons",                 EPersonTarget::Demon),
            OfGroup("Eaters",                 EPersonTarget::Eater),
            OfGroup("Animals",                EPersonTarget::Animal),
            OfGroup("Monsters",               EPersonTarget::Monster),
            OfGroup("Ghosts",                 EPersonTarget::Ghost),
            Column ("Прочее =>",              Black,  "Прочее", &Others),
        };
        // clang-format on
    }
}
