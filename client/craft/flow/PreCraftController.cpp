#include "client/craft/flow/PreCraftController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/start/DataLoader.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/craft/CraftCalculations.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(PreCraftController)

    namespace
    {
        constexpr size_t LeastTargets = 2; // the modules of a weapon for one hand

        // Tests one target by itself, as a span of length one over the parameter. The loop runs
        // over the numbers from Fial1 to Fial6, so these must stay consecutive in EBonus.
        bool HasVialFor(const WeaponCraftInfo* target)
        {
            OrderedMap<EBonus, int> vials;
            for (int vial = ToNumber(EBonus::Fial1); vial <= ToNumber(EBonus::Fial6); ++vial)
                vials[static_cast<EBonus>(vial)] = PlayerModel::I->Player->Bonuses.Count(static_cast<EBonus>(vial));
            return CraftCalculations::GetOkWeaponsFromFials(vials, {&target, 1});
        }
    }

    void PreCraftController::OnWake()
    {
        // A second instance removes itself before it touches I, so the recipe and hero held by the
        // first survive.
        if (I)
            return DestroyObject();
        I = this;
        if (DoNotDestroyedObjects::I)
            DoNotDestroyedObjects::Add(GetObject());
        else
            GetObject().Keep();
    }

    // Keeps the given recipe itself, not a copy, and CalculateGoals may add a stage to it.
    void PreCraftController::SetRecept(const Ref<BaseReciept>& rec)
    {
        Recept = rec;
        // One above the usual full health, so 3; the reset methods go back to 2.
        GoodHeroHealth = FullHealth + 1;
        if (rec->ReceptType != ReceptTypes::Quest)
            Goals = CraftCommon::CalculateGoals(*rec);
    }

    // Goes straight to the board, without the hero reset, the fee flag and the sliding bar of
    // CraftCommon::LoadQuest.
    void PreCraftController::GoCraft(const Ref<BaseReciept>& rec, bool showEffects)
    {
        SetRecept(rec);
        UIController::I->SwitchScreen(EScreen::CraftUI, showEffects, ESubScreen::None, showEffects);
    }

    void PreCraftController::LoadResourses()
    {
        CameraSystem::SetFPSNorm();
        // Emptied first, so that loading again does not list the sprites twice.
        Resourses.clear();
        for (const auto& folder : PreLoadResourses)
            std::ranges::copy(DataLoader::LoadAllData<Sprite>(folder), std::back_inserter(Resourses));
    }

    void PreCraftController::Lobby()
    {
        UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, true);
    }

    // Gives back the armour spent on magic, so FreeArmor equals GoodHeroArmor again; health and
    // the hired hero stay.
    void PreCraftController::ResetHeroHealth()
    {
        GoodHeroReservedLives = 0;
    }

    void PreCraftController::ResetHeroHealthOnlyLocal()
    {
        GoodHeroHealth = FullHealth;
        GoodHeroReservedLives = 0;
    }

    void PreCraftController::ResetHeroHealthLocal(bool savehero)
    {
        // With savehero set nothing changes at all, not even the health.
        if (!savehero)
            ResetHeroHealthGlobal();
    }

    void PreCraftController::ResetHeroHealthGlobal()
    {
        ResetHeroHealthOnlyLocal();
        CraftHero = nullptr;
        ArmorType = 0;
        // Without a hired hero the armour falls back to what the player's bonuses grant.
        GoodHeroArmor = PlayerModel::I->Player->Achivements.GetCount(EStartMapBonus::ProfessionalCraft);
    }

    // Takes the list by value and filters that copy, so the caller can test many types against one
    // list.
    std::vector<const WeaponCraftInfo*> PreCraftController::TargetsFor(const BaseWeaponType& type,
                                                                       std::vector<const WeaponCraftInfo*> targets)
    {
        const auto isUnfit = [&](const WeaponCraftInfo* target)
        {
            // A shield needs targets marked IsShield, but other weapons may also use those if the
            // attack type fits.
            return !std::ranges::count(target->attackTypes, type.AttackType) ||
                   (type.WeaponSize == EWeaponSize::Shield && !target->IsShield);
        };
        std::erase_if(targets, isUnfit);
        return targets;
    }

    std::vector<Ref<BaseWeapon>> PreCraftController::CalcListWeaponForCraft()
    {
        const auto& inventory = PlayerModel::I->Inventory;
        if (!inventory)
            return {};
        const auto elements = inventory->GetElements();
        auto targets = CraftCalculations::GetOkWeaponCrafts(elements);
        std::erase_if(targets, std::not_fn(&HasVialFor));
        if (targets.size() < LeastTargets || !CraftCalculations::GetOkThisWeaponCrafts(targets, elements))
            return {};

        std::vector<Ref<BaseWeapon>> weapons;
        // The type must be discovered and have enough fitting targets: one with three modules and
        // two targets is left out.
        for (const auto& [id, type] : BaseWeaponTypes::Weapons())
            if (inventory->DiscoveredItems.contains(type.Name) &&
                std::ssize(TargetsFor(type, targets)) >= WeaponCraft::ModulesOf(type))
                weapons.push_back(type.ToWeapon(ERarety::Regular, -1));
        // The stored list is not narrowed to one type, so TargetsFor has to be applied again for
        // the chosen weapon.
        if (!weapons.empty())
            targetsWeaponCraft = std::move(targets);
        return weapons;
    }
}
