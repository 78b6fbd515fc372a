/*
 * Shows the state of the hero's armour, part by part. OnWake prepares the gauges, which must
 * happen before they are filled, and OnEnable waits for the player to enter. Init then listens to
 * his health, and each change refills all gauges: the damage comes from his combat profile, the
 * number of modules from the armour he wears.
 */
#include "client/ui/hud/ArmorHealthController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/heroes/Character.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ArmorPartInformer, ArmorHealthController)

    void ArmorPartInformer::InitUI()
    {
        // The colour is kept before any blinking has changed it, so that ShowHealth can put it
        // back.
        whole_ = Health->Color;
        for (auto* image : Health->GetComponentsBelow<Image>(true))
            if (image != Health)
                modules_.emplace_back(image);
    }

    void ArmorPartInformer::Init(Person& person, const BaseArmor* armor, EArmorPart part,
                                 const ArmorHealthController& panel)
    {
        const auto* combat = person.CombatProfile->GetArmorPart(part);
        // A part without a combat profile shows as an empty gauge, not as a broken one.
        ShowHealth(combat && combat->IsDamaged, combat ? combat->Coef : 0);

        size_t count = 0;
        if (armor)
            for (const auto& own : armor->ArmorParts)
                if (own->ArmorPartType == part)
                    count = own->Modules.size();
        for (size_t i = 0; i < modules_.size(); ++i)
        {
            // With 3 modules and 5 lamps the first three are on; without armour the count is 0 and
            // all go off.
            modules_[i]->SetActive(i < count);
            modules_[i]->Sprite = combat && combat->IsModulesDamaged ? panel.ModuleOff : panel.ModuleOn;
        }
    }

    void ArmorPartInformer::ShowHealth(bool isBroken, float share)
    {
        // A broken part is filled whole, so that the entire gauge blinks.
        Health->FillAmount = isBroken ? 1 : share;
        // The share may change at any call, but the blinking is touched just when the state turns,
        // or each change of health would start it again.
        if (isBroken == std::exchange(miganieShow_, isBroken))
            return;
        // The fade has to stop before the colour is set, or it would go on changing it.
        Tweens::Kill(*Health);
        Health->Color = isBroken ? Color::Red : whole_;
        if (isBroken)
            Tweens::Fade(*Health, 0, 0.5f).SetLoops(-1, ELoop::BackAndForth);
    }

    std::array<std::pair<ArmorPartInformer*, EArmorPart>, 6> ArmorHealthController::Parts()
    {
        using enum EArmorPart;
        return {{{&ArmorChest, Chest},
                 {&ArmorBack, Back},
                 {&ArmorHandLeft, LeftHand},
                 {&ArmorHandRight, RightHand},
                 {&ArmorLegLeft, LeftLeg},
                 {&ArmorLegRight, RightLeg}}};
    }

    void ArmorHealthController::OnWake()
    {
        I = this;
        for (const auto& [informer, part] : Parts())
            informer->InitUI();
    }

    void ArmorHealthController::OnEnable()
    {
        GameEvents::DoOnPlayerEnter(WhileOn(), [this] { Init(); });
    }

    void ArmorHealthController::Init()
    {
        if (!PlayerLinks::PlayerPerson)
            return;
        Listen(PlayerLinks::PlayerPerson->OnChangeHealth, &ArmorHealthController::OnChangeHealth);
        // The event tells of later changes, so the present state is shown by hand.
        OnChangeHealth();
    }

    void ArmorHealthController::OnChangeHealth()
    {
        auto* hero = PlayerLinks::PlayerPerson.Get();
        if (!hero || !hero->CombatProfile)
            return;
        for (const auto& [informer, part] : Parts())
            informer->Init(*hero, PlayerModel::I->Character->Equipment->Armor.get(), part, *this);
    }
}
