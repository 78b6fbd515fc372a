/*
 * Carries out the console's commands on the hero and the fighters around him. Some change the
 * running game directly; others ask the server, whose answer is then given a fixed second before
 * the hero is dressed from his equipment again. The functions that return rows do nothing to the
 * game themselves: the work waits in the row's action, which therefore holds copies of what it
 * needs.
 */
#include "client/dev/actions/HeroActions.h"

#include "client/base/stock/ElementsUIController.h"
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/CombatLogic2.h"
#include "client/battle/map/BattleAttackController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DeveloperSwitches.h"
#include "common/player/MainConstants.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        constexpr int MoreDurability = 1000;
        constexpr float AnswerSeconds = 1; // the server has answered by then

        GameClient& Game()
        {
            return *ServerController::Game;
        }

        // The player's model and character must exist before a command reaches this.
        Character& Current()
        {
            return *PlayerModel::I->Character;
        }

        // Also when the console is hidden meanwhile, to see the hero.
        void Later(Action action)
        {
            Dock::SetDelay(Dock::I, AnswerSeconds, std::move(action));
        }

        void ShowAttacks()
        {
            UIPlayController::I->BattleAttackController->Show(true);
        }
    }

    // ---- the fight ----

    void AddHealth()
    {
        // A hero without armour is left as he is, and the cast profile is set up again in either
        // case.
        if (const auto& armor = Current().Equipment->Armor)
            for (const auto& part : armor->ArmorParts)
                part->Durability += MoreDurability;
        PlayerLinks::PlayerOriginal->InitCastProfile();
    }

    // Switching off only resets the three flags; the camera mode, the server's command and the
    // damage buff belong to switching on.
    void DevMod(bool dev)
    {
        MainConstants::IsLockEnabled = !dev;
        MainConstants::IsDollarFree = dev;
        PlayerLinks::PlayerPerson->IsNoDamage = dev;
        if (!dev)
            return;
        UIPlayController::I->SetCameraModeAndSave(ECameraMode::ExtraMode);
        DeveloperUIController::Cmd(EServerCommand::DevMod);
        PlayerLinks::PlayerPerson->AddBuff(PersonBuff::DamageX(10, 3600), nullptr);
    }

    void EnergoDamage(EEnergy energy)
    {
        constexpr float loss = 50;
        // The loss is passed as a negative amount, -50.
        PlayerLinks::PlayerPerson->DamageEnergy(energy, -loss);
    }

    void HurtHero(float damage)
    {
        // The hero is passed twice, as the one who is hit and as the one who hits.
        CombatLogic2::DirectDamage(*PlayerLinks::PlayerPerson, PlayerLinks::PlayerPerson, damage);
    }

    void HurtAll(float damage)
    {
        // The loop runs over a copy of the list, so a fighter who drops out of it when hit cannot
        // upset the iteration. Empty entries are skipped.
        for (const auto& person : std::vector(PersonList::I().All))
            if (person)
                CombatLogic2::DirectDamage(*person, PlayerLinks::PlayerPerson, damage);
    }

    // ---- growth ----

    void LevelUp()
    {
        // Sends just the difference: with 420 points and the next level at 500, it is 80.
        Game().SendSetExperience(Current().NextLevelExperience() - Current().Experience);
    }

    void AddSkill()
    {
        const auto& speed = Current().Characteristics->Speed;
        // Sends as many uses as are left up to GetTaerMod(): with 10 there and 7 used, it is 3.
        Game().SendUseAbi(ECharacteristic::Speed, speed.GetTaerMod() - speed.AbiUseCount);
    }

    void AddLeague()
    {
        Current().AddLeague();
        // No request is sent, so the view has to be refreshed here by hand.
        UIObjects::Elements()->UpdateElementsView();
    }

    // ---- equipment ----

    void DressAgain()
    {
        // The equipment is looked up when the delay is over, not when the button is pressed;
        // otherwise he would put on what he had before the answer.
        Later([] { PlayerLinks::PlayerPerson->Equip(*Current().Equipment); });
    }

    Row SetWeapon(const std::string& name, const std::string& cmd)
    {
        return Plain(name, Blue,
                     [cmd]
                     {
                         Game().SendDialogEffect(cmd);
                         DressAgain();
                     });
    }

    Row InitArmorButton(const std::string& armor)
    {
        // Unlike SetWeapon, this only sends the request and does not dress him again.
        return Plain(armor, Yellow, [armor] { Game().SendDialogEffect("Item " + armor + " Armor"); });
    }

    Row InitArmorSkinButton(EMob m, EHeroRace r, EArmorType a)
    {
        return Plain(NameOf(m) + "-" + NameOf(a), Yellow,
                     [m, armor = NameOf(r) + NameOf(a)]
                     {
                         DeveloperUIController::Cmd(EServerCommand::ArmorSkins);
                         Game().SendDialogEffect("Item " + armor + " Armor");
                         Later(
                             [m]
                             {
                                 // The type is set before the armour is put on, and both wait for
                                 // the item that was just requested.
                                 Current().HeroType = m;
                                 PlayerLinks::PlayerPerson->EquipArmor(Current().Equipment->Armor);
                             });
                     });
    }

    Rows AddWeaponButtons(EAttackType type)
    {
        Rows rows;
        for (const auto* weapon : BaseWeaponTypes::WeaponsList())
            if (weapon->AttackType == type)
                rows.push_back(Plain(weapon->Name, Blue, [name = weapon->Name]
                                     { Game().SendDialogEffect("Item " + name + " RightHand 100"); }));
        return rows;
    }

    Rows AbilityButtons(std::string_view prefix, const std::string& item, EEquipmentPlace place)
    {
        Rows rows;
        // Buffs are chosen by the start of their names in the enum, so renaming one can move it to
        // another list or out of all of them.
        for (const auto buff : ValuesOf<EBuff>())
            if (NameOf(buff).starts_with(prefix))
                rows.push_back(Plain(TextLocalExt::Name(buff), Red,
                                     [=]
                                     {
                                         Game().SendEquipAbilityWeapon(buff, item, place);
                                         DressAgain();
                                         // The attacks for "SonicDagger" are shown after the
                                         // delay, for other items at once.
                                         item == "SonicDagger" ? Later(&ShowAttacks) : ShowAttacks();
                                     }));
        return rows;
    }
}
