#pragma once

#include <string>
#include <vector>

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct CharacterEquipment;
}

namespace Trelvane::Client
{
    struct Person;
    struct SpellButtonController;
    struct StBase;

    // The battle panel of the world screen: the hero's attack switch, his ammunition, his three spells, and a button
    // that goes through the enemies.
    struct BattleAttackController : Component
    {
        Required<SpellButtonController> ArmorSpell, LeftWeaponSpell, RightWeaponSpell;
        Required<Object> AttackRoot; // shown in battle only
        Required<Button> AttackButton;
        Required<Image> Attack; // yellow while he may attack
        Required<Text> BulletsText;
        Required<Image> LeftWeapon, RightWeapon;
        Required<Image> LeftReloadProgress, RightReloadProgress;
        Required<Button> ReloadButton;

        Link<Client::Person> Person;
        Link<StBase> LeftSt, RightSt;

        FIELDS_AFTER(Component, ArmorSpell, LeftWeaponSpell, RightWeaponSpell, AttackRoot, AttackButton, Attack,
                     BulletsText, LeftWeapon, RightWeapon, LeftReloadProgress, RightReloadProgress, ReloadButton)
        OPERATIONS(&BattleAttackController::OnClickAttack, &BattleAttackController::OnClickMob,
                   &BattleAttackController::OnClickReload)

        void Show(bool battle);
        void SetPerson(Client::Person& person);
        void SetEquipment(Client::Person& person, const CharacterEquipment& equipment);
        void OnClickAttack();
        void OnClickReload();
        void OnClickMob();

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        void Init();
        void SetCanAttack(bool canAttack);
        void OnStartSpell();
        void OnStopSpell();

        std::vector<Link<Client::Person>> switched_; // whom the target button has offered in this round
        bool isCanAttack_ = true;                    // before the spell
        std::pair<int, int> shown_;                  // what the text says of the two weapons
    };
}
