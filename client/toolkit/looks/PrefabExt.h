#pragma once

#include <cstdint>
#include <string>

#include "client/battle/turrets/AttackEffectPrefabs.h"
#include "client/toolkit/CacheAny.h"
#include "client/toolkit/looks/EEnviroment.h"
#include "platform/maths/Quaternion.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Common
{
    enum class EAbilityEnergy : int;
    enum class EArmorType : int;
    enum class EBattleSkill : int;
    enum class EBonus : int;
    enum class EBuilding : int;
    enum class ECollection : int;
    enum class EDecal : int;
    enum class EEnergy : int;
    enum class EHeroRace : int;
    enum class ELocation : int;
    enum class EMob : int;
    enum class EOperation : int;
    enum class ETerraReward : int;
    enum class ETrigger : int;
    enum class EVisualEffect : int;

    struct BaseArmor;
    struct BaseWeapon;
    struct BaseWeaponType;
    struct Building;
    struct MobType;
    struct PlayerAlly;
    struct PlayerParams;
}

namespace Trelvane::Client
{
    struct BattleCoinController;
    struct BuildingFrontController;
    struct CenterMapImage;
    struct EnemyProfile;
    struct HeroArmorConstructorOverview;
    struct OperationController;
    struct Person;
    struct SimulyantProfile;
    struct TakedObjectController;

    // The templates of the world's objects, by what they show, and short-lived effects made of them. The names of
    // members are parts of the templates' paths. What has no template is none, unless it says otherwise here.
    struct PrefabExt
    {
        static constexpr const char* MobsPathPrefabs = "Prefabs/Mobs/";
        static constexpr const char* BuildingPrefabPath = "Prefabs/Buildings/";
        static constexpr const char* WeaponPrefabPath = "Prefabs/Weapon/";
        static constexpr const char* ArmorPrefabPath = "Prefabs/Armor/LowPoly/";
        static constexpr const char* ArmorMediumPrefabPath = "Prefabs/Armor/MediumPoly/";
        static constexpr const char* ArmorLobbyPrefabPath = "Prefabs/Armor/ForLobbyMedium/";
        static constexpr const char* BulletsPath = "Prefabs/Bullets/";

        // ---- mobs and allies: the default ally in place of a missing one ----

        static EnemyProfile* GetPrefab(EMob m, int form); // a form below 1 is none
        static EnemyProfile* GetPrefab(const PlayerAlly& ally);
        static EnemyProfile* GetPrefab(const MobType& mob);
        static EnemyProfile* AllyDefaultPrefab();
        template <class T>
        static T* GetPrefab(EMob m)
        {
            return CacheAny<T>::Load(PathOf(m));
        }
        static Object* GetPrefabDeath(EMob m); // what is left of the few that have it
        static SimulyantProfile* GetSimulyantPrefab(EMob e);

        // ---- buildings (PrefabExtBuildings.cpp) ----

        static std::string GetResourceName(EBuilding t, const std::string& path, int level);
        static BuildingFrontController* GetPrefab(EBuilding b, int level);
        static BuildingFrontController* GetPrefab(const Building& b);
        static Transform* GetWallPrefab(const Building& b);
        static Transform* GetDummyPrefab(EBuilding b, int form);
        static Transform* GetDummyPrefab(const Building& b);
        static Transform* InstantiateDummy(const Building& b, Object* root); // a ghost that can't do anything
        static Transform* GetDecalPrefab(EDecal e);
        static EVisualEffect GetDeathEffect(const Building& b);

        // ---- weapons and armour (PrefabExtEquipment.cpp); a missing one is logged ----

        static Object* GetPrefabByPath(const std::string& path);
        static Object* GetPrefab(const BaseWeaponType& w);
        static Object* GetPrefab(const BaseWeapon& w);
        static Object* GetArmorPrefab(const std::string& name); // as fine as the player's options say
        static Object* GetPrefab(const BaseArmor& a);
        static Object* GetPrefab(const BaseArmor& a, const PlayerParams& pp); // in an unlocked skin
        static Object* GetPrefabWeapon(EMob hero, const std::string& hand);
        static Object* GetBigArmorPrefab(const std::string& name); // for the lobby
        static Object* GetBigPrefab(const BaseArmor& a);
        static Object* GetBigPrefab(EArmorType a, EHeroRace r);

        // The overview of an armour under root, in place of the current one unless that shows it already.
        static HeroArmorConstructorOverview* GetOutfitPrefab(const BaseArmor& a, Object* root,
                                                             HeroArmorConstructorOverview* current);

        // ---- maps and things of the world ----

        static OperationController* GetPrefab(EOperation e);
        static CenterMapImage* GetMapPrefab(ELocation e);
        static Transform* GetTerraPrefab(ELocation e);
        static Object* GetPiramidPrefab(EBonus e);
        static Transform* GetContainerPrefab(ECollection e);
        static Object* GetPrefab(EEnviroment e) { return GetPrefab<Object>(e); }
        template <class T>
        static T* GetPrefab(EEnviroment e)
        {
            return CacheAny<T>::Load(PathOf(e));
        }
        template <class T>
        static T* Instantiate(EEnviroment e, Object* root)
        {
            return Clone(GetPrefab<T>(e), {.Parent = root});
        }
        template <class T>
        static T* InstantiateIn0(EEnviroment e, Object& root) // at its place, turned as it is
        {
            const auto& place = root.GetTransform();
            return Clone(GetPrefab<T>(e),
                         {.Parent = &root, .Position = place.Position(), .Rotation = place.Rotation()});
        }
        static BattleCoinController* GetPrefab(EBattleSkill e);
        static TakedObjectController* GetPrefab(ETrigger e);
        static TakedObjectController* GetPrefab(EBonus e);
        static Object* GetPrefabCrystall(const std::string& name);
        template <class T>
        static T* GetPrefab(ETerraReward e)
        {
            return CacheAny<T>::Load(PathOf(e));
        }

        // ---- effects and shots (PrefabExtEffects.cpp) ----

        static Object* GetPrefab(EVisualEffect e);
        static Object* GetRandomPrefab(EVisualEffect first, int count); // of so many members from the first on
        static Object* GetPrefab(EEnergy e, int size);
        static Object* GetPrefabMelee(EEnergy e, int size);
        static float GetHalfTime(EVisualEffect e); // seconds until it covers all
        static const AttackEffectPrefabs& GetPrefab(EShot shot);
        static AttackEffectPrefabs LoadPrefab(EShot shot); // anew

        // Gone after so many seconds; one on a person goes at once when they are 0, the others stay.
        static Object* ShowEffect(EVisualEffect e, Person& person, Vector3 position, Quaternion rotation,
                                  float seconds);
        static Object* ShowEffect(EVisualEffect e, Vector3 position, float seconds);
        static Object* ShowEffect(EVisualEffect e, Vector3 position, Quaternion rotation, float seconds);
        static Object* Instantiate(EVisualEffect e, Vector3 position, float seconds);
        static Object* Instantiate(EVisualEffect e, Vector3 position, Quaternion rotation, float seconds);
        static Object* Instantiate(EVisualEffect e, float seconds);
        static Object* Instantiate(EVisualEffect e, Object* root, float seconds); // 0: it stays

        // Around a person who casts, as large as he is; only rage and morale show.
        static Transform* ShowCastEffect(EAbilityEnergy energy, Person& person, const std::string& stage,
                                         float seconds);
        static Transform* ShowCastEffect(Person& person, float seconds, const Transform* effect);
        static Transform* ShowCastEffect(EVisualEffect e, Person& person, float seconds);

    private:
        static std::string PathOf(EMob e);
        static std::string PathOf(EEnviroment e);
        static std::string PathOf(ETerraReward e);
    };
}
