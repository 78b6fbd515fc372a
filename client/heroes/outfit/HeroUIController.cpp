/*
 * Runs the page of a hero's outfit: his turning figure, the slots for armour, weapons and modules,
 * and the lists of abilities and of modules from the social map. UpdateHeroView and
 * OnGetUserCharacter both end in Draw, and MinView, settled before it, decides whether the slots
 * can be used. A tap on a slot stores the chosen place and opens WarGear, which is loaded at its
 * first use. EquipmentsPanel, AbilityList and ModulesRecomObj take turns through ShowPanel. OnWake
 * has to come first, as the other steps rely on the stage it makes.
 */
#include "client/heroes/outfit/HeroUIController.h"

#include <algorithm>
#include <set>
#include <string>

#include "base/Records.h"
#include "client/chat/ChatController.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/growth/AbilitySlots.h"
#include "client/heroes/wargear/WarGearController.h"
#include "client/lobby/ModelChanger.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/util/EnumsExtensions.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/ScrollView.h"
#include "platform/objects/Clone.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(HeroUIController)

    void HeroUIController::OnWake()
    {
        if (I)
            I->DestroyObject();
        I = this;
        // The stage is cloned without a parent, so this page shows, hides and destroys it by hand
        // in OnEnable, OnDisable and OnDestroy.
        stage_ = Clone(ModelStagePrefab);
        Figure->Source = stage_->GetComponentBelow<Camera>(true);
        Figure->GetObject().GetOrAddComponent<PointerTrigger>().Drag.Add(this, [this](const PointerEvent& drag)
                                                                         { stage_->Turn(-drag.Delta.X); });

        // Each handler keeps its own copy of the place, since the pairs are gone when the loop
        // ends.
        for (const auto& [slot, place] : {std::pair{Armor, EEquipmentPlace::Armor},
                                          {RightHand, EEquipmentPlace::RightHand},
                                          {LeftHand, EEquipmentPlace::LeftHand}})
            slot->Button->OnClick.Add(this, [this, place = place] { OnOutfitItemClick(place); });
        for (const auto place : ValuesOf<EModulePlace>())
        {
            // The value of the place is the index, so Modules needs an entry for each
            // EModulePlace; at() throws if the list is too short.
            auto& slot = *Modules.at(static_cast<size_t>(place));
            slot.BackArmorIcon->Content = Common::Font::GetSymbol(EnumsExtensions::GetModuleInsertPlace(place));
            slot.Button->OnClick.Add(this, [this, place] { OnModuleButtonClick(place); });
            // The modules are looked up at the tap and not here, so the list fits what the player
            // owns by then.
            slot.Lupa->OnClick.Add(
                this,
                [this, place] { ShowModules(GetModulesFromSocial(EnumsExtensions::GetModuleInsertPlace(place))); });
        }
        LupaForAllMod->OnClick.Add(this, [this] { ShowModules(GetModulesFromSocial(EArmorPart::None)); });
    }

    void HeroUIController::OnEnable()
    {
        stage_->SetActive(true);
        Listen(PlayerModel::I->OnUpdateEquipment, &HeroUIController::UpdateHeroView);
        Listen(PlayerModel::I->OnUpdateInventory, &HeroUIController::UpdateHeroView); // what could be put in
    }

    void HeroUIController::OnDisable()
    {
        Client::Show(stage_, false);
        Client::Show(WarGear, false); // in the chat it lies beside this page
        ItemsFit->SetActive(true);    // which has made way for it
    }

    void HeroUIController::OnDestroy()
    {
        // In the chat WarGear hangs under the chat's picture and not under this page, so it has to
        // be destroyed separately.
        if (WarGear)
            WarGear->DestroyObject();
        if (stage_)
            stage_->DestroyObject();
    }

    void HeroUIController::ResetView()
    {
        ShowPanel(*EquipmentsPanel);
        ShowWarGear(false);
        // Must be cleared before UpdateHeroView, which draws nothing while it is set.
        MinView = false;
        UpdateHeroView();
    }

    void HeroUIController::ShowPanel(const Object& panel)
    {
        // The panels are told apart by address. Any object other than these three would hide them
        // all.
        for (const auto& one : {EquipmentsPanel, AbilityList, ModulesRecomObj})
            one->SetActive(one == &panel);
    }

    // ---- what he wears ----

    void HeroUIController::UpdateHeroView()
    {
        // A hero who is only being looked at stays on the page when the player's own equipment or
        // inventory changes. ResetView brings the current one back.
        if (!MinView)
            Draw(PlayerModel::I->Character);
    }

    void HeroUIController::OnGetUserCharacter(const Ref<Character>& hero)
    {
        // The ids are compared, so a separate object of the current hero still counts as him and
        // can be changed. The player's other heroes can only be looked at.
        MinView = hero->_id != PlayerModel::I->Character->_id;
        hero->Update();
        Draw(hero);
    }

    void HeroUIController::Draw(const Ref<Character>& hero)
    {
        character_ = hero;
        const auto& gear = *hero->Equipment;
        stage_->Dress(*hero);
        OwnTools->SetActive(!MinView);

        Armor->Show(gear.Armor.get(), !MinView);
        // Show has just switched the icon on if there is armour. The built picture in
        // HeroTransform takes its place, while FitArmor still measures the icon's area.
        Armor->Icon->SetActive(false);
        HeroTransform->SetActive(gear.Armor != nullptr);
        if (gear.Armor)
            ShowArmor(*gear.Armor);
        // Stays null with an empty right hand, and both uses below test for that.
        const auto* held = gear.RightWeapon ? gear.RightWeapon->Type() : nullptr;
        RightHand->Show(gear.RightWeapon.get(), !MinView);
        // The left hand can be changed only beside a one-handed weapon. With an empty right hand
        // or a two-handed weapon its button is off.
        LeftHand->Show(gear.LeftWeapon.get(), !MinView && held && held->WeaponHands == EWeaponHands::OneHand);
        // Has to follow LeftHand->Show, which writes the name itself and would wipe this text.
        if (held && held->IsTwoHand())
            LeftHand->ItemName->Content = LocalText::Get("OutfitTwoHands");

        DrawModules(*hero);
        LupaForAllMod->SetActive(!MinView && !GetModulesFromSocial(EArmorPart::None).empty());
    }

    void HeroUIController::ShowArmor(const BaseArmor& armor)
    {
        Hero = PrefabExt::GetOutfitPrefab(armor, HeroTransform, Hero);
        // FitArmor works from measured sizes, so the layout is rebuilt before it.
        LayoutGroup::Rebuild(*EquipmentsPanel);
        FitArmor();
    }

    // With all its pieces the picture is larger than a small screen allows.
    void HeroUIController::FitArmor()
    {
        constexpr float Least = 0.3f;
        const auto room = Armor->Icon->Area().Size(), size = HeroTransform->GetComponent<Rectangle>()->Size();
        // The tighter side decides. For a room of 300 by 400 and a picture of 600 by 500 the
        // ratios are 0.5 and 0.8, so the scale is 0.5. A ratio of 0.2 is raised to 0.3, and a
        // small picture is never enlarged beyond 1.
        const float scale = std::clamp(std::min(room.X / size.X, room.Y / size.Y), Least, 1.0f);
        // OnLateFrame comes here again and again, so the scale is written only when it differs.
        if (auto& picture = HeroTransform->GetTransform(); picture.Scale().X != scale)
            picture.SetScale(scale);
    }

    void HeroUIController::DrawModules(const Character& hero)
    {
        const auto& armor = hero.Equipment->Armor;
        const auto spare = PlayerModel::I->Inventory->OfType<BaseModule>();
        for (const auto place : ValuesOf<EModulePlace>())
        {
            auto& slot = *Modules.at(static_cast<size_t>(place));
            // Null without armour, or when the armour gives no such part; the place then counts as
            // missing.
            const auto part = armor ? armor->GetPart(EnumsExtensions::GetModuleInsertPlace(place)) : nullptr;
            const int index = EnumsExtensions::GetModuleInsertIndex(place);
            // Indexes start at 0: with a MaxModulesCount of 1 the place of index 0 exists and that
            // of index 1 is hidden.
            const bool exists = part && index < part->MaxModulesCount;
            slot.SetActive(exists);
            // The first place speaks for the whole part: if even index 0 does not exist, the part
            // has no places at all.
            if (index == 0)
                slot.GetObject().Parent()->Child("NoPlaces")->SetActive(!exists);
            if (!exists)
                continue;

            // Modules may be shorter than MaxModulesCount; a place beyond its end is there but
            // empty.
            const auto module = index < std::ssize(part->Modules) ? part->Modules[static_cast<size_t>(index)] : nullptr;
            // A filled place can always be opened. An empty one needs at least one module in the
            // inventory that the part accepts with the hero's weapon combination.
            const bool canChange =
                module || std::ranges::any_of(spare, [&](const auto& one)
                                              { return part->CanEquip(*one, hero.CombatProfile->WeaponCombination); });
            slot.Show(module.get(), canChange && !MinView);
            const bool isOffered = !canChange && !MinView && !GetModulesFromSocial(part->ArmorPartType).empty();
            // Comes after slot.Show, which hides Lupa each time. When nothing can be changed, the
            // owner sees either Lupa or the part's symbol; in MinView neither appears.
            slot.Lupa->SetActive(isOffered);
            slot.BackArmorIcon->SetActive(!canChange && !MinView && !isOffered);
        }
    }

    void HeroUIController::OnOutfitItemClick(EEquipmentPlace place)
    {
        SelectedPlace = place;
        ShowWarGear(true);
    }

    void HeroUIController::OnModuleButtonClick(EModulePlace place)
    {
        // The place None, passed on below, marks the choice as a module's, and this field then
        // tells which one.
        SelectedModulePlace = place;
        OnOutfitItemClick(EEquipmentPlace::None);
    }

    void HeroUIController::ShowWarGear(bool show)
    {
        // Hiding never loads the list; if it was not opened before, there is nothing to do.
        if (show && !WarGear)
            LoadWarGear();
        if (WarGear)
            show ? WarGear->ShowWargear() : WarGear->HideWargear();
    }

    void HeroUIController::LoadWarGear()
    {
        const auto path = std::string(UIObjects::InnerUIPath) + "CenterOverviewWargear";
        // Stays null when the screen is not horizontal or no chat lies above this page. The list
        // is then loaded into the page itself.
        const auto* chat = UIPlayController::IsHorisontal ? GetComponentAbove<ChatController>() : nullptr;
        if (!chat)
        {
            WarGear = UIObjects::Load<WarGearController>(path, &GetObject());
            return;
        }
        // There is room for it only over the chat's list of people.
        WarGear = UIObjects::Load<WarGearController>(path, &chat->BackImage->GetObject());
        auto& area = *WarGear->GetComponent<Rectangle>();
        area.SetLowerLeft({});
        area.SetUpperRight({});
    }

    // ---- the picker of abilities ----

    void HeroUIController::OnAbilityButtonClick(EAbilityEnergy energy, int column)
    {
        // No picking for a hero who is only looked at, nor while ItemsFit is hidden.
        if (MinView || !ItemsFit->IsActive())
            return;
        ShowPanel(*AbilityList);
        // The old entries must be gone at once, because the children are counted at the end.
        AbilityListRoot->DestroyChildrenNow();
        const auto offer = [&](const PlayerAbility& ability)
        { Clone(AbilityPref, {.Parent = AbilityListRoot})->Init(ability, column); };

        const auto current = character_->Abilities.GetEnergyAbilyties(energy).at(static_cast<size_t>(column));
        // The ability in use is offered first, and the loop below skips it so that it does not
        // appear twice.
        if (current != EAbility::None)
            offer(PlayerAbilityCollection::Get(current));
        // Two columns share a tier: columns 0 and 1 allow tier 1, columns 2 and 3 allow tiers up
        // to 2, and columns 4 and 5 up to 3.
        const int mostTier = column / 2 + 1;
        for (const auto held : character_->Classes)
            if (const auto& kind = PlayerClassCollection::GetData(held); kind.Tier <= mostTier)
                for (const auto& ability : kind.Abilities)
                    if (ability.Energy == energy && ability.Id != current && ability.Id != EAbility::None)
                        offer(ability);
        NoAbilities->SetActive(AbilityListRoot->ChildCount() == 0);
    }

    void HeroUIController::AddAbility(int position, EAbility ability)
    {
        // Placing an ability closes the list, so a second call after that is ignored.
        if (!AbilityList->IsActive())
            return;
        ShowPanel(*EquipmentsPanel);
        AbilitySlots::Place(*this, position, ability);
    }

    // ---- modules of the social map ----

    std::vector<Ref<BaseModule>> HeroUIController::GetModulesFromSocial(EArmorPart part)
    {
        const auto& model = *PlayerModel::I;
        if (!model.SocialMap)
            return {};
        auto modules = model.SocialMap->GetModulesFromSocialMap(*model.Player);
        // The whole list goes back before the sifting below, so here it may hold modules of types
        // the player already owns.
        if (part == EArmorPart::None)
            return modules;

        // Ownership goes by type: one module of a type in the inventory removes all of that type
        // from the offer.
        std::set<EModuleType> owned;
        for (const auto& module : model.Inventory->OfType<BaseModule>())
            owned.insert(module->Type);
        const ArmorPart place(part);
        // A module is dropped if its type is owned or if none of its allowed places suits this
        // part. One with no allowed places is dropped too, as none_of is true for an empty list.
        std::erase_if(modules,
                      [&](const auto& module)
                      {
                          return owned.contains(module->Type) ||
                                 std::ranges::none_of(module->GetModuleType()->AllowedPlace,
                                                      [&](EModuleInsertTo to) { return place.CanEquip(to); });
                      });
        return modules;
    }

    void HeroUIController::ShowModules(const std::vector<Ref<BaseModule>>& modules)
    {
        ShowPanel(*ModulesRecomObj);
        // The cards of the last call are removed first, or the new ones would be added below them.
        ModulesRecomList->DestroyChildrenNow();
        for (const auto& module : modules)
            Clone(ModulesRecomPref, {.Parent = ModulesRecomList})->Show(*module);
        ModulesRecomList->GetComponentAbove<ScrollView>()->SetVerticalPosition(1);
    }
}
