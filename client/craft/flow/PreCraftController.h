#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/craft/EStat.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct BaseArmor;
    struct BaseCraftHero;
    struct BaseReciept;
    struct BaseWeapon;
    struct BaseWeaponType;
    struct WeaponCraftInfo;
}

namespace Trelvane::Client
{
    // What one craft screen leaves for the next. It lives as long as the game.
    struct PreCraftController : Component
    {
        static constexpr int FullHealth = 2;

        static inline Link<PreCraftController> I;

        Ref<BaseReciept> Recept; // the board works on this very one
        Ref<BaseArmor> Armor;    // to be melted
        Ref<BaseWeapon> Weapon;  // to be made
        bool IsFeePaid = false;  // for this start of the recipe; only then may a part of it be given back
        std::vector<const WeaponCraftInfo*> targetsWeaponCraft;
        std::vector<std::string> SeenTyps; // tips that are not shown again
        std::map<EStat, int> Goals;

        // The good hero of the quests.
        int GoodHeroHealth = FullHealth;
        int GoodHeroArmor = 0;
        int GoodHeroReservedLives = 0; // points of his armour that were spent on magic
        int ArmorType = 0;             // the hired hero's place in the list
        Ref<BaseCraftHero> CraftHero;  // none unless one is hired

        std::vector<std::string> PreLoadResourses; // folders
        std::vector<Ref<Sprite>> Resourses;

        FIELDS_AFTER(Component, PreLoadResourses)
        OPERATIONS(&PreCraftController::Lobby)

        void SetRecept(const Ref<BaseReciept>& rec);
        void GoCraft(const Ref<BaseReciept>& rec, bool showEffects);
        void LoadResourses();
        void Lobby();

        int FreeArmor() const { return GoodHeroArmor - GoodHeroReservedLives; }
        void ResetHeroHealth();
        void ResetHeroHealthOnlyLocal();
        void ResetHeroHealthLocal(bool savehero);
        void ResetHeroHealthGlobal();

        // The weapons that the player's elements and vials suffice for. Unless there is none, it also sets the targets.
        std::vector<Ref<BaseWeapon>> CalcListWeaponForCraft();

        static std::vector<const WeaponCraftInfo*> TargetsFor(const BaseWeaponType& type,
                                                              std::vector<const WeaponCraftInfo*> targets);

        void OnWake() override;
    };
}
