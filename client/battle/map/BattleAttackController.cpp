/*
 * Drives the battle panel of one person: whether he may attack, what his weapons have left, his
 * spells and his main target. SetPerson subscribes Init to the person's weapon event and runs it
 * once; Init looks up the weapons, resets the display and hands the equipment to the spell
 * buttons. From then on OnFrame refreshes bars and text. The permission to attack lives in the
 * person's IsCanAttack, which the attack button, the spell callbacks and the enabling and
 * disabling of the panel all write.
 */
#include "client/battle/map/BattleAttackController.h"

#include "base/Records.h"
#include "client/battle/hero/Detector.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "client/ui/abilities/SpellButtonController.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(BattleAttackController)

    namespace
    {
        // Both are negative so that they cannot be mistaken for a count of shots, which ShowWeapon
        // keeps at 0 or more.
        constexpr int NoWeapon = -2, Reloading = -1;

        // Fills its bar; answers the shots that are left.
        int ShowWeapon(const StBase* weapon, Image& bar, size_t weapons)
        {
            // Leaves the bar as it was, which is why Init empties both bars beforehand. The test
            // for 0 weapons also guards the division below.
            if (!weapon || !weapon->IsArmed() || weapons == 0)
                return NoWeapon;
            const int holder = weapon->Holder(), left = std::max(holder - weapon->BulletsUsed, 0);
            const float share = weapon->IsReloading
                                    ? InverseLerp(0, weapon->ReloadTimeMax, weapon->ReloadTime)
                                    : InverseLerp(0, static_cast<float>(holder), static_cast<float>(left));
            // The weapons share the full length between them. With a holder of 30 and 12 bullets
            // used, 18 are left and the share is 0.6; for one of two weapons the bar is filled to
            // 0.3.
            bar.FillAmount = share / static_cast<float>(weapons);
            return weapon->IsReloading ? Reloading : left;
        }

        std::string TextOf(int state)
        {
            return state == NoWeapon ? "" : state == Reloading ? Icons::Clock : std::to_string(state);
        }

        void ShowPicture(Image& image, const Ref<BaseWeapon>& weapon)
        {
            image.Sprite = weapon ? ImageExt::GetSprite(*weapon) : nullptr;
            image.SetEnabled(image.Sprite != nullptr);
        }
    }

    void BattleAttackController::OnWake()
    {
        AttackRoot->SetActive(false);
    }

    void BattleAttackController::OnEnable()
    {
        constexpr float surprise = 0.5F; // a tap may be meant for the button that stood here before the fight

        AttackButton->RestFor(surprise);
        SetCanAttack(true);
    }

    void BattleAttackController::OnDisable()
    {
        // A hero told to hold back would otherwise stay so after the panel with the switch has
        // gone.
        if (Person)
            Person->IsCanAttack = true;
    }

    void BattleAttackController::Show(bool battle)
    {
        // The rest runs on leaving a battle as well as on entering it. Init then sets AttackRoot
        // by PlayerLinks::IsBattle, not by this argument.
        SetActive(battle);
        if (!PlayerLinks::PlayerPerson)
            return;
        SetPerson(*PlayerLinks::PlayerPerson);
    }

    void BattleAttackController::SetPerson(Client::Person& person)
    {
        // Show passes the same person again and again, so the old subscription has to go first or
        // Init would be added a second time.
        if (Person)
            Person->OnInitWeapons.Remove(this, &BattleAttackController::Init);
        Person = &person;
        person.OnInitWeapons.Add(this, &BattleAttackController::Init);
        Init();
    }

    void BattleAttackController::SetEquipment(Client::Person& person, const CharacterEquipment& equipment)
    {
        ArmorSpell->Init(person, equipment.Armor.get(), EHand::Right);
        LeftWeaponSpell->Init(person, equipment.LeftWeapon.get(), EHand::Left);
        RightWeaponSpell->Init(person, equipment.RightWeapon.get(), EHand::Right);
        for (const auto& button : {ArmorSpell, LeftWeaponSpell, RightWeaponSpell})
        {
            button->OnSpellStart = Lifetime(this).Guard([this] { OnStartSpell(); });
            button->OnSpellStop = Lifetime(this).Guard([this] { OnStopSpell(); });
        }
    }

    void BattleAttackController::Init()
    {
        AttackRoot->SetActive(PlayerLinks::IsBattle);
        // By position, the first component is the right weapon and the second the left one. A
        // missing one leaves its link null, which ShowWeapon answers with NoWeapon.
        const auto& weapons = Person->StComponents;
        RightSt = weapons.size() > 0 ? weapons[0] : nullptr;
        LeftSt = weapons.size() > 1 ? weapons[1] : nullptr;
        ShowPicture(*RightWeapon, Person->CurWeaponRight);
        ShowPicture(*LeftWeapon, Person->CurWeaponLeft);
        RightReloadProgress->FillAmount = LeftReloadProgress->FillAmount = 0;
        BulletsText->Content.clear();
        // Matches the text just cleared, so the OnFrame below writes a text as soon as a weapon
        // has something to show.
        shown_ = {NoWeapon, NoWeapon};
        SetEquipment(*Person, *PlayerModel::I->Character->Equipment);
        OnFrame();
    }

    void BattleAttackController::OnFrame()
    {
        if (!RightSt || !Person)
            return;
        const size_t weapons = Person->StComponents.size();
        const std::pair now{ShowWeapon(RightSt, *RightReloadProgress, weapons),
                            ShowWeapon(LeftSt, *LeftReloadProgress, weapons)};
        // The bars move on each pass, but the text is rebuilt just when the pair changes. With 18
        // shots right and 5 left it reads "18|5"; without a left weapon it is "18".
        if (std::exchange(shown_, now) != now)
            BulletsText->Content = TextOf(now.first) + (now.second == NoWeapon ? "" : "|" + TextOf(now.second));
    }

    void BattleAttackController::SetCanAttack(bool canAttack)
    {
        if (Person)
            Person->IsCanAttack = canAttack;
        Attack->Color = canAttack ? Color::Yellow : Color::White;
    }

    void BattleAttackController::OnClickAttack()
    {
        // SetCanAttack flips the flag on the person, so the test below already sees the new state.
        // Allowing attacks also reloads the weapons.
        SetCanAttack(!Person->IsCanAttack);
        if (Person->IsCanAttack)
        {
            OnClickReload();
            if (UIImages::I)
                UIImages::I->RemoveReplika(Person->GetTransform()); // that he holds back
        }
        else // who taps it to strike disarms himself
            PlayerLinks::ShowReplicaAttention(LocalText::Get("HudHoldsBack"));
    }

    void BattleAttackController::OnClickReload()
    {
        for (const auto& weapon : Person->StComponents)
            if (weapon)
                weapon->ForceReload();
    }

    void BattleAttackController::OnStartSpell()
    {
        // Must be saved before SetCanAttack overwrites it. A hero who was holding back before the
        // spell thus goes on holding back after it.
        isCanAttack_ = Person->IsCanAttack;
        SetCanAttack(false);
        ReloadButton->SetInteractable(false);
    }

    void BattleAttackController::OnStopSpell()
    {
        if (isCanAttack_)
            SetCanAttack(true);
        ReloadButton->SetInteractable(true);
    }

    // Beyond the hero's search a main target would end the battle.
    void BattleAttackController::OnClickMob()
    {
        const auto enemies = PersonList::I().GetEnemies(*Person, Detector::SearchDistance);
        if (enemies.empty())
            return;
        auto& detector = *PlayerLinks::Detector;
        RemoveDead(switched_);
        // The present target counts as offered, or the search could return it again. With enemies
        // A and B and A as target, the first tap picks B.
        if (auto* present = detector.MainTarget())
            switched_.emplace_back(present);
        const auto next =
            std::ranges::find_if(enemies, [this](const auto& enemy)
                                 { return std::count(switched_.begin(), switched_.end(), enemy.Get()) == 0; });
        // When nobody new is left, the round ends: the list is emptied and the target stays. The
        // next tap starts over from the target of that moment.
        if (next == enemies.end())
            return switched_.clear();
        detector.SetMainTarget(*next, true);
    }
}
