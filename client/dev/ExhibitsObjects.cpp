/*
 * Sets the prefab files that exist against the prefabs the game asks for. Exhibits::Objects groups
 * the files by folder, then hands one Wanted through five check functions, which call the
 * PrefabExt lookups and leave in it a name for each lookup that fails. The two passes don't affect
 * each other: a file is shown even if no lookup asks for it. An exhibit from a file carries its
 * path, one from a failed lookup just a name, and that is how the two are told apart.
 */
#include <map>

#include "client/battle/turrets/AttackEffectPrefabs.h"
#include "client/dev/Exhibits.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/operations/EOperation.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECollection.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/Pyramida.h"
#include "common/social/SocialReward.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/scenes/Resources.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    namespace
    {
        // What the lookups don't find.
        class Wanted
        {
        public:
            Shelf Missing;

            // Tells null from not null and never reads through the pointer, so a caller may pass
            // the address of anything. Entries aren't merged: a label that fails for forms 0 and 2
            // is listed twice.
            void Check(const std::string& name, const void* found)
            {
                if (!found)
                    Missing.Exhibits.push_back({.Name = name});
            }

            // The caller names E, while Find is deduced. An overloaded function has no single
            // address to deduce from, so GetPrefab comes in through lambdas; a function with one
            // signature can be passed directly.
            template <class E, class Find>
            void CheckAll(Find find, const std::vector<E>& values = Exhibits::Things<E>())
            {
                for (const auto value : values)
                    Check(Exhibits::Label(value), find(value));
            }
        };

        void Fighters(Wanted& wanted)
        {
            constexpr int AllyForms = 2;
            for (const auto mob : Exhibits::Things<EMob>())
            {
                if (mob == EMob::Any || mob == EMob::Building) // nobody in particular
                    continue;
                // The range is half-open: AllyPrisoner belongs to it, AllyEnd doesn't. An ally is
                // asked for forms 0, 1 and 2, anyone else for form 0 alone.
                const bool isAlly = mob >= EMob::AllyPrisoner && mob < EMob::AllyEnd;
                // An answer equal to the shared default ally would hide a gap, so it counts as
                // missing. Otherwise the address of mob merely serves as a pointer that isn't
                // null.
                for (int form = 0; form <= (isAlly ? AllyForms : 0); ++form)
                    wanted.Check(Exhibits::Label(mob),
                                 PrefabExt::GetPrefab(mob, form) == PrefabExt::AllyDefaultPrefab() ? nullptr : &mob);
                // Depends on the order of EMob: those before AllyPrisoner are asked for a
                // citizen's look, and of the rest just these two.
                if (mob < EMob::AllyPrisoner || mob == EMob::Loyalist || mob == EMob::Officer)
                    wanted.Check("Citizen." + NameOf(mob), PrefabExt::GetSimulyantPrefab(mob));
            }
            using enum EMob;
            wanted.CheckAll<EMob>(&PrefabExt::GetPrefabDeath, {BugWarrior, BugShooter, BugMage, BugTank, BugBossJagger,
                                                               BugBossRocketman, BugBossSpider, EnemyFly, DemonBoss});
        }

        void Equipment(Wanted& wanted)
        {
            for (const auto& [id, type] : BaseWeaponTypes::Weapons())
                wanted.Check(Exhibits::Label(id), PrefabExt::GetPrefab(type));
            // Prisoner stands alone; the other names are joined from enum names: race and armour
            // type, or X, hero and armour type. Renaming a member therefore changes the path that
            // is looked up.
            std::vector<std::string> armors{"Prisoner"};
            for (const auto race : Exhibits::Things<EHeroRace>())
                for (const auto type : Exhibits::Things<EArmorType>())
                    armors.push_back(NameOf(race) + NameOf(type));
            for (const auto& hero : HeroTypeData::Heroes())
            {
                const auto name = NameOf(hero.Hero);
                armors.push_back("X" + name + NameOf(hero.Armor)); // his skin
                wanted.Check("Weapon." + name, PrefabExt::GetPrefabWeapon(hero.Hero, "Right"));
            }
            // Each name is tried in all three folders, but the label leaves the folder out: armour
            // absent from two of them is listed twice under one name.
            for (const auto* folder :
                 {PrefabExt::ArmorPrefabPath, PrefabExt::ArmorMediumPrefabPath, PrefabExt::ArmorLobbyPrefabPath})
                for (const auto& name : armors)
                    wanted.Check("Armor." + name, PrefabExt::GetPrefabByPath(folder + name));
        }

        void Buildings(Wanted& wanted)
        {
            // The last form is included, so a LastFormOf of 0 still gives one lookup and 2 gives
            // three.
            for (const auto id : Exhibits::Things<EBuilding>())
                for (int form = 0; form <= Exhibits::LastFormOf(id); ++form)
                    wanted.Check(Exhibits::Label(id), PrefabExt::GetPrefab(id, form));
            using enum EBuilding;
            for (const auto id : {DTurretB, DLaserB, DForceField, DMetalWall, EcoPlate, ZPlate})
            {
                // Both lookups take a whole Building; here just its Id is set and the other fields
                // keep their defaults.
                Building wall;
                wall.Id = id;
                wanted.Check("Wall." + NameOf(id), PrefabExt::GetWallPrefab(wall));
                wanted.Check("Dummy." + NameOf(id), PrefabExt::GetDummyPrefab(wall));
            }
            wanted.CheckAll<EDecal>(&PrefabExt::GetDecalPrefab);
        }

        void Land(Wanted& wanted)
        {
            // Being generic, it picks the overload of GetPrefab by the type of each value it is
            // given.
            const auto find = [](auto value) { return PrefabExt::GetPrefab(value); };
            wanted.CheckAll<EEnviroment>(find);
            wanted.CheckAll<EBattleSkill>(find);
            wanted.CheckAll<EOperation>(find);
            wanted.CheckAll<EBonus>(find, {EBonus::Fial1}); // it stands for all that have none
            for (const auto& element : BaseElementTypes::All())
                wanted.Check("Element." + element.Name, find(element.Trigger));
            wanted.CheckAll<ECollection>(&PrefabExt::GetContainerPrefab);
            wanted.CheckAll<ELocation>(&PrefabExt::GetMapPrefab);
            using enum ELocation;
            wanted.CheckAll<ELocation>(&PrefabExt::GetTerraPrefab,
                                       {T0Start, T1Landing, T2Allies, T3Defence, T4Boss, T5Destroy});
            for (const auto& reward : PyramidRewardsList::Rewards())
                wanted.Check(Exhibits::Label(reward.RewardType), PrefabExt::GetPiramidPrefab(reward.RewardType));
        }

        void Effects(Wanted& wanted)
        {
            wanted.CheckAll<EVisualEffect>([](EVisualEffect e) { return PrefabExt::GetPrefab(e); });
            wanted.CheckAll<ETerraReward>([](ETerraReward e) { return PrefabExt::GetPrefab<Object>(e); });
            for (const auto energy : {EEnergy::Fire, EEnergy::Ice, EEnergy::Electro})
            {
                wanted.Check("Melee." + NameOf(energy), PrefabExt::GetPrefabMelee(energy, 0));
                // The three sizes share one label, so an energy that lacks them all gives three
                // equal entries.
                for (const int size : {0, 1, 2})
                    wanted.Check(Exhibits::Label(energy), PrefabExt::GetPrefab(energy, size));
            }
            for (const auto shot : Exhibits::Things<EShot>())
            {
                const auto& looks = PrefabExt::GetPrefab(shot);
                for (const auto* part : {looks.FlyEffect, looks.HitEffect, looks.ExtEffect})
                    wanted.Check(Exhibits::Label(shot), part);
            }
        }
    }

    std::vector<Shelf> Exhibits::Objects()
    {
        constexpr std::string_view Top = "Prefabs/";
        // Sorted by key, so the shelves follow the folder names, whatever order the files are
        // found in.
        std::map<std::string, Shelf> folders;
        for (const auto& file : Resources::FindAll("Prefabs", Templates::Ending))
        {
            // Drops the leading Prefabs/ and the file name. In Prefabs/Mobs/Flying/Bug the last
            // slash is at 19; less 8, that leaves 11 characters: Mobs/Flying.
            const auto folder = file.Path.substr(Top.size(), file.Path.rfind('/') - Top.size());
            if (folder != "UIObjects") // whole windows
                folders[folder].Exhibits.push_back({.Name = file.Name(), .Template = file.Path});
        }
        Wanted wanted;
        for (const auto check : {&Fighters, &Equipment, &Buildings, &Land, &Effects})
            check(wanted);

        // It goes first and has no name yet. Its entries have neither picture, path nor colour, so
        // IsMissing holds for them.
        std::vector<Shelf> shelves{wanted.Missing};
        for (auto& [name, shelf] : folders)
            shelves.push_back({name, std::move(shelf.Exhibits)});
        return WithMissingOnTop(std::move(shelves));
    }
}
