#pragma once

#include <vector>

#include "client/heroes/outfit/AbilityOverviewItemController.h"
#include "client/heroes/outfit/HeroArmorConstructorOverview.h"
#include "client/heroes/outfit/ModulesRecomendedInfo.h"
#include "client/heroes/outfit/OutfitSlot.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Button.h"
#include "platform/objects/Component.h"
#include "platform/world/CameraView.h"

namespace Trelvane::Client
{
    struct ModelChanger;
    struct WarGearController;

    // The hero with all that he wears. A tap on a place opens the list of what fits there. Another player's hero can
    // only be looked at.
    struct HeroUIController : Component
    {
        static inline Link<HeroUIController> I;

        Required<Object> ItemsFit;                                      // all but the list of what fits
        Required<Object> EquipmentsPanel, AbilityList, ModulesRecomObj; // one at a time
        Required<CameraView> Figure;
        Required<ModelChanger> ModelStagePrefab;
        Required<Object> HeroTransform; // holds the picture of the armour
        Required<OutfitSlot> Armor, RightHand, LeftHand;
        std::vector<Required<OutfitSlot>> Modules; // by EModulePlace
        Required<Object> OwnTools;                 // what only the hero's own player sees
        Required<Object> AbilityListRoot, NoAbilities, ModulesRecomList;
        Required<AbilityOverviewItemController> AbilityPref;
        Required<ModulesRecomendedInfo> ModulesRecomPref;
        Required<Button> LupaForAllMod;

        FIELDS_AFTER(Component, ItemsFit, EquipmentsPanel, AbilityList, ModulesRecomObj, Figure, ModelStagePrefab,
                     HeroTransform, Armor, RightHand, LeftHand, Modules, OwnTools, AbilityListRoot, NoAbilities,
                     ModulesRecomList, AbilityPref, ModulesRecomPref, LupaForAllMod)
        OPERATIONS(&HeroUIController::ResetView, &HeroUIController::CloseShowModules)

        Link<HeroArmorConstructorOverview> Hero;
        Link<WarGearController> WarGear;                       // loaded when it is first needed
        EEquipmentPlace SelectedPlace = EEquipmentPlace::None; // None: the place of a module
        EModulePlace SelectedModulePlace = EModulePlace::LeftHand1;
        bool MinView = false; // the hero is not the player's current one

        void UpdateHeroView(); // the current hero
        void OnGetUserCharacter(const Ref<Character>& hero);
        void ResetView();

        void OnOutfitItemClick(EEquipmentPlace place);
        void OnModuleButtonClick(EModulePlace place);
        void ShowWarGear(bool show);
        void LoadWarGear();

        void OnAbilityButtonClick(EAbilityEnergy energy, int column);
        void AddAbility(int position, EAbility ability);

        // Without those of which the player has one already; for None all of them.
        static std::vector<Ref<BaseModule>> GetModulesFromSocial(EArmorPart part);
        void ShowModules(const std::vector<Ref<BaseModule>>& modules);
        void CloseShowModules() { ShowPanel(*EquipmentsPanel); }

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnLateFrame() override { FitArmor(); } // the window may have turned
        void OnDestroy() override;

    private:
        void Draw(const Ref<Character>& hero);
        void ShowArmor(const BaseArmor& armor);
        void FitArmor();
        void DrawModules(const Character& hero);
        void ShowPanel(const Object& panel);

        Ref<Character> character_;
        Link<ModelChanger> stage_;
    };
}
