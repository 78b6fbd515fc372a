/*
 * Puts armour and weapons on a unit and builds the components that fire them. Equip() compares
 * ids: new armour starts the routine DressArmor(), which makes a new figure and puts both weapons
 * on it, while a change of weapons alone keeps the figure. Both ways end in InitInstalledWeapon(),
 * which gathers the WeaponParameters below the unit into CurWeaponParams and replaces all
 * StComponents. In CurWeaponParams the right hand comes first and the left one second, and the
 * place of the left may be missing.
 */
#include <fmt/format.h>

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/CombatExt.h"
#include "client/battle/hits/MeleeCombatType.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/turrets/StBase.h"
#include "client/battle/turrets/kinds/StKinds.h"
#include "client/battle/turrets/weapons/NaturalWeapons.h"
#include "client/battle/turrets/weapons/xCombatController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "platform/animation/Animator.h"
#include "platform/world/Light.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float WidestLight = 150; // degrees
        constexpr float RebuildDelay = 0.01f;

        bool IsOther(const Ref<BaseWeapon>& held, const BaseWeapon& weapon)
        {
            // Ids are compared, not objects, so another copy of the same weapon is not equipped
            // again.
            return !held || held->_id != weapon._id;
        }
    }

    void Person::Equip(const CharacterEquipment& equipment)
    {
        // Taken for the first armour and for a different one. If the equipment names no armour,
        // what is worn stays.
        if (!CurArmor || (equipment.Armor && equipment.Armor->_id != CurArmor->_id))
        {
            // Has to be undone now, as the next lines overwrite the only note of the old weapon.
            if (CurWeaponLeft && !equipment.LeftWeapon)
                CombatExt::EquipSpecialWeapons(CurWeaponLeft.get(), *this, false, EHand::Left);
            // Only noted here; DressArmor() puts them in the hands once the new figure has them.
            CurWeaponRight = equipment.RightWeapon;
            CurWeaponLeft = equipment.LeftWeapon;
            return EquipArmor(equipment.Armor);
        }

        bool isChanged = false;
        // A missing right weapon changes nothing, unlike a missing left one, which is taken off
        // below.
        if (equipment.RightWeapon && IsOther(CurWeaponRight, *equipment.RightWeapon))
        {
            EquipWeapon(equipment.RightWeapon, EHand::Right);
            isChanged = true;
        }
        if (equipment.LeftWeapon && IsOther(CurWeaponLeft, *equipment.LeftWeapon))
        {
            EquipWeapon(equipment.LeftWeapon, EHand::Left);
            isChanged = true;
        }
        else if (!equipment.LeftWeapon && CurWeaponLeft)
        {
            // The special effects are switched off while CurWeaponLeft still tells which weapon
            // they belong to.
            CombatExt::EquipSpecialWeapons(CurWeaponLeft.get(), *this, false, EHand::Left);
            CurWeaponLeft = nullptr;
            UnEquipWeapon(EHand::Left);
            isChanged = true;
        }
        // One rebuild, slightly later, serves both hands.
        if (isChanged)
            Dock::SetDelay(this, RebuildDelay,
                           [this]
                           {
                               InitInstalledWeapon();
                               if (CombatHumanoidAnim)
                                   CombatHumanoidAnim->ChangeWeaponAnimation();
                           });
    }

    void Person::EquipArmor(const Ref<BaseArmor>& armor)
    {
        auto* original = armor ? PrefabExt::GetPrefab(*armor, PlayerModel::Params) : nullptr;
        // Nothing is put on and CurArmor stays as it was, so the next Equip() tries again.
        if (!original || !GetArmorRoot())
            return;
        // Two routines at once would fill the same root and overwrite each other's currentArmor_.
        dressing_.Stop();
        dressing_ = FrameLoop::Hub().Run(DressArmor(armor, original));
    }

    // It is stopped when the unit goes.
    Routine Person::DressArmor(Ref<BaseArmor> armor, Link<Object> original)
    {
        // The parameters are taken by value because the routine lives on after the call that
        // started it; a reference might dangle after the wait.
        GetArmorRoot()->DestroyChildren();
        // The figure was among the children just destroyed, so the animator must let go of it
        // before the next frame.
        if (CurAnimator)
            CurAnimator->SetFigure(nullptr);
        co_await NextFrame{};

        currentArmor_ = Clone(original, {.Parent = GetArmorRoot(), .Pose = EPose::Zero});
        // The figure is moved by the unit's animator; one of its own would compete with it.
        if (auto* own = currentArmor_->GetComponentBelow<Animator>(true))
            own->SetEnabled(false);
        if (CurAnimator)
            CurAnimator->SetFigure(currentArmor_);
        CurArmor = armor;
        // The light follows the armour's angle of attack up to the limit: 90 stays 90, 180 becomes
        // 150.
        if (auto* hero = GetComponent<PlayerOriginal>(); hero && hero->PlayerLight)
            hero->PlayerLight->Angle = std::min(static_cast<float>(armor->AttackAngle()), WidestLight);
        ArmorRaretyEffectsSetUp(armor->Rarety);

        // The old hands went with the old figure. The new ones must be known before EquipWeapon(),
        // which hangs the models on them.
        for (auto* point : currentArmor_->GetComponentsBelow<ArmorPart4Add>(true))
        {
            if (point->ArmorPart == ArmorParts4Add::RightHand)
                RightHandGO = &point->GetObject();
            else if (point->ArmorPart == ArmorParts4Add::LeftHand)
                LeftHandGO = &point->GetObject();
        }
        // The entries pointed to the weapons on the old figure.
        CurWeaponParams.clear();
        if (CurWeaponRight)
            EquipWeapon(CurWeaponRight, EHand::Right);
        if (CurWeaponLeft)
            EquipWeapon(CurWeaponLeft, EHand::Left);
        InitInstalledWeapon();
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->ChangeWeaponAnimation();
        // The outline is set up again now that the unit has a new figure.
        Outline();
    }

    Object* Person::GetArmorRoot() const
    {
        // The armour hangs below the first child of the unit, so the order of children matters.
        return GetObject().Child(0);
    }

    void Person::ArmorRaretyEffectsSetUp(ERarety rarity)
    {
        GetObject().Walk(true,
                         [rarity](Object& effect)
                         {
                             if (effect.Tag == Tags::ArmorEffect)
                                 xCombatController::ShowOrnament(effect, rarity);
                         });
    }

    // ---- weapons in the hands ----

    void Person::EquipWeapon(const Ref<BaseWeapon>& weapon, EHand hand)
    {
        if (NotNeedWeapon())
            return;
        const auto* original = PrefabExt::GetPrefab(*weapon);
        // Leaves before anything is changed: the model in the hand stays.
        if (!original)
            return Log::Error("No weapon4Instantiate " + GetObject().Name + ": " + weapon->Name);

        const bool isLeft = hand == EHand::Left;
        (isLeft ? CurWeaponLeft : CurWeaponRight) = weapon;
        // A reference, so a grip found by NaturalWeapons is remembered for the next weapon.
        auto& grip = isLeft ? LeftHandGO : RightHandGO;
        if (!grip)
            grip = NaturalWeapons::GripOf(*this, hand);
        auto* model = AddWeapon(*original, grip, isLeft ? currentLeft_ : currentRight_);
        if (auto* parameters = model->GetComponent<xCombatController>())
        {
            parameters->SetBaseWeapon(weapon);
            // Lets the animation change at once; InitInstalledWeapon() gathers the whole list
            // again later.
            SetCurWeaponParams(hand, parameters);
        }

        // Only the main player comments on his weapon.
        if (const auto* type = weapon->Type(); type && IsMainPlayer && PlayerLinks::IsActive())
            ShowReplica(TextLocalExt::GetRandomReplica(type->Id));
        CombatExt::EquipSpecialWeapons(weapon.get(), *this, true, hand);
    }

    Object* Person::AddWeapon(const Object& original, Object* hand, Link<Object>& slot)
    {
        if (slot)
            slot->DestroyNow();
        slot = Clone(&original, {.Parent = hand ? hand : &GetObject()});
        return slot;
    }

    void Person::UnEquipWeapon(EHand hand)
    {
        if (const auto& slot = hand == EHand::Left ? currentLeft_ : currentRight_)
            slot->DestroyNow();
    }

    void Person::SetCurWeaponParams(EHand hand, WeaponParameters* parameters)
    {
        const auto index = static_cast<size_t>(hand);
        // Setting the left hand in an empty list makes two places and leaves the right one null,
        // which is why readers test the entries.
        if (CurWeaponParams.size() <= index)
            CurWeaponParams.resize(index + 1);
        CurWeaponParams[index] = parameters;
        if (CombatHumanoidAnim)
            CombatHumanoidAnim->ChangeWeaponAnimation();
    }

    // ---- what fires them ----

    std::vector<Link<WeaponParameters>> Person::GetWeaponParams() const
    {
        const auto found = GetComponentsBelow<WeaponParameters>(true);
        // Swapped so that the right weapon gets index 0. A single weapon also lands there and
        // counts as the right one, whichever arm holds it.
        if (found.size() == 2) // a figure's left arm comes before its right one
            return {found[1], found[0]};
        return {found.begin(), found.end()};
    }

    void Person::InitInstalledWeapon()
    {
        // Must come before the search below, which then finds the natural weapons too.
        if (!IsPlayer)
            NaturalWeapons::Arm(*this);
        CurWeaponParams = GetWeaponParams();
        // The list is emptied before the old components are destroyed, so it never holds a dead
        // one while the new ones are added.
        for (const auto& component : std::exchange(StComponents, {}))
            if (component)
                component->DestroyNow();
        for (size_t i = 0; i < CurWeaponParams.size(); ++i)
        {
            const auto hand = i == 1 ? EHand::Left : EHand::Right;
            CurWeaponParams[i]->Hand = hand;
            InitInstalledWeaponSt(*CurWeaponParams[i], hand);
        }
        PrevAttackType = EAttackType::None; // so that the next tick takes the new weapons up
        OnInitWeapons();
    }

    void Person::InitInstalledWeaponSt(WeaponParameters& parameters, EHand hand)
    {
        const auto* kind = StKinds::Of(parameters);
        // Each fire-out gets its own component: a weapon with two of them adds two, both with the
        // same hand. A weapon of no known kind gets none.
        for (int i = 0; kind && i < parameters.FireOutCount(); ++i)
        {
            // The cast is unchecked, so every kind that StKinds gives must derive from StBase.
            auto& component = static_cast<StBase&>(GetObject().AddComponent(*kind));
            StComponents.emplace_back(&component);
            component.Init(*this, parameters, i, hand);
        }
    }

    void Person::InitSt()
    {
        // Only armed components are started; the effects are switched on in any case.
        for (const auto& component : StComponents)
            if (component && component->IsArmed())
                component->Init();
        OnOffEffectsEnable(true);
    }

    WeaponParameters* Person::GetWeapon(EHand hand) const
    {
        const auto index = static_cast<size_t>(hand);
        if (index < CurWeaponParams.size())
            return CurWeaponParams[index];
        if (CurWeaponParams.empty())
            return nullptr;
        // Asking for the left hand of a unit with one weapon logs this and gives the first weapon.
        // With no weapons at all the answer is null and nothing is logged.
        Log::Error(fmt::format("Не хватает рук {0}: {1} всего {2} - аварийно используем правую", GetObject().Name,
                               NameOf(hand), CurWeaponParams.size()));
        return CurWeaponParams.front();
    }

    Ref<BaseWeapon> Person::GetBaseWeapon(EHand hand) const
    {
        return hand == EHand::Right ? CurWeaponRight : CurWeaponLeft;
    }

    Hand& Person::GetHand(EHand hand) const
    {
        // Needs a CombatProfile. The result is a reference into it, so it must not outlive the
        // profile.
        return hand == EHand::Left ? CombatProfile->LeftHand : CombatProfile->RightHand;
    }

    StBase* Person::GetStComponent(EHand hand) const
    {
        // Gives the first match, though a weapon with several fire-outs has more components for
        // the same hand.
        for (StBase* component : StComponents)
            if (component && component->HandType() == hand)
                return component;
        return nullptr;
    }

    bool Person::IsMeleeActive() const
    {
        return MeleeCombatPossible && MeleeCombat && MeleeCombat->FullCharge;
    }

    void Person::ShowWeapons(bool show)
    {
        bool isChanged = false;
        for (const WeaponParameters* weapon : CurWeaponParams)
        {
            if (!weapon || weapon->GetObject().IsActiveSelf() == show)
                return;
            weapon->GetObject().SetActive(show);
            isChanged = true;
        }
        // The animation plays only if a weapon has really come into view.
        if (show && isChanged && CombatHumanoidAnim)
            CombatHumanoidAnim->Animation("Reload");
    }

    void Person::OnOffEffectsEnable(bool on)
    {
        if (IsEffectsOnOffEnabled != on)
            OnOffEffectsEnableForce(on);
    }

    // Sets the effects even if the flag already has this value, as is needed for weapons that
    // arrived after it was last set.
    void Person::OnOffEffectsEnableForce(bool on)
    {
        IsEffectsOnOffEnabled = on;
        for (const WeaponParameters* weapon : CurWeaponParams)
            if (weapon)
                for (Object* effect : weapon->OnOffEffects)
                    if (effect)
                        effect->SetActive(on);
    }
}
