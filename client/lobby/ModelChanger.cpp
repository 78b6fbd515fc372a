/*
 * Puts a hero's figure on the lobby's stage by cloning a template under ModelHolder. An equipment
 * update, an armour, or a race with an armour type each lead to the overload that takes a
 * template; it drops repeated requests, clears the stage, then poses, arms and turns the new
 * figure. Dress takes the same path and afterwards replaces the weapons with those the hero holds.
 */
#include "client/lobby/ModelChanger.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/tutorial/StoryRules.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/heroes/Character.h"
#include "platform/animation/Animator.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ModelChanger)

    namespace
    {
        constexpr Vector3 RestAngles{0, 195, 0};

        void Arm(Object& model, EMob hero, const std::string& hand)
        {
            // The grip is found by name, so "Right" looks for "Right_Weapon"; a figure without
            // such a part is left as it is.
            auto* grip = model.FindBelow(hand + "_Weapon");
            if (!grip)
                return;
            grip->DestroyChildrenNow();
            Clone(PrefabExt::GetPrefabWeapon(hero, hand), {.Parent = grip});
        }
    }

    void ModelChanger::OnWake()
    {
        I = this;
        PlayerModel::I->OnUpdateEquipment.Add(this, &ModelChanger::OnUpdateEquipment);
    }

    // The figure of a hero who is being made stays, whatever the server says about the selected one meanwhile.
    void ModelChanger::OnUpdateEquipment()
    {
        const auto& screen = CharacterCreationController::I;
        const auto hero = CharacterCreationController::SelectedHero();
        if (hero && hero->Equipment->Armor && !(screen && screen->IsCreating()))
            ChangeModel(*hero->Equipment->Armor, hero->HeroType);
    }

    void ModelChanger::ChangeModel(const BaseArmor& armor, EMob hero)
    {
        // A prisoner's armour overrides the hero's kind, so the pose and the weapons are the
        // prisoner's as well.
        ChangeModel(PrefabExt::GetBigPrefab(armor), armor.IsPrisoner() ? EMob::Prisoner : hero);
    }

    void ModelChanger::ChangeModel(EHeroRace race, EArmorType armorType, EMob hero)
    {
        ChangeModel(StoryRules::HeroesWearPrisoner() ? PrefabExt::GetArmorPrefab("Prisoner")
                                                     : PrefabExt::GetBigPrefab(armorType, race),
                    hero);
    }

    void ModelChanger::ChangeModel(Object* figure, EMob hero)
    {
        // Compares the template and the kind, not the armour itself: two armours that share a
        // template do not rebuild the figure.
        if (figure == shown_.Get() && hero == shownHero_) // every profile asks again
            return;
        shown_ = figure;
        shownHero_ = hero;
        ModelHolder->DestroyChildrenNow();
        auto* model = Clone(figure, {.Parent = ModelHolder});
        if (!model)
            return;
        model->GetTransform().SetLocalPosition({});
        if (auto* animator = model->GetComponentBelow<Animator>())
            animator->SetTrigger(NameOf(hero));
        Arm(*model, hero, "Right");
        Arm(*model, hero, "Left");
        // Comes after the arming, so that the cloned weapons get the layer too.
        model->Walk(true, [](Object& part) { part.Layer = ModelLayer; });
        // Ends a turn still under way before the new one begins, so that two tweens do not pull at
        // the same holder.
        Tweens::Kill(ModelHolder->GetTransform());
        Tweens::Rotate(ModelHolder->GetTransform(), RestAngles, 1);
    }

    void ModelChanger::Dress(const Character& hero)
    {
        const auto& gear = *hero.Equipment;
        if (!gear.Armor)
            return ChangeModel(nullptr, hero.HeroType);
        ChangeModel(*gear.Armor, hero.HeroType);
        for (const auto& [name, weapon] :
             {std::pair{"Right_Weapon", gear.RightWeapon}, {"Left_Weapon", gear.LeftWeapon}})
            if (auto* grip = ModelHolder->FindBelow(name))
            {
                // Reached even when ChangeModel found nothing new, so a change of weapon alone
                // still shows. The grip is emptied first; no weapon, or one for which IsKulak
                // holds, leaves it empty.
                grip->DestroyChildrenNow();
                if (weapon && !weapon->IsKulak())
                    Clone(PrefabExt::GetPrefab(*weapon), {.Parent = grip});
                grip->Walk(true, [](Object& part) { part.Layer = ModelLayer; });
            }
    }

    void ModelChanger::Turn(float degrees)
    {
        auto& holder = ModelHolder->GetTransform();
        // Without this the tween back to RestAngles would go on and undo the player's turn.
        Tweens::Kill(holder);
        holder.TurnAbout(Vector3::Up, degrees);
    }
}
