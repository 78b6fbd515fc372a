#pragma once

#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBuff : int;
    struct BaseEquipment;
    struct EquipmentSpecAttack;
}

namespace Trelvane::Client
{
    struct Person;
    struct PersonBuff;

    // Casts the special attack of one piece of the hero's equipment.
    struct SpellButtonController : Component
    {
        static constexpr float EnergyToCast = 15;

        static inline bool GlobalCollDown = false; // the hero is in the middle of a spell

        Required<Platform::Image> Image, EnergyImage, CoolDownCharProgressImage;
        Required<Platform::Button> Button;
        Required<Text> CoolDownText;
        Required<Graphic> Glow; // while it is ready, in the colour of its energy

        FIELDS_AFTER(Component, Image, Button, EnergyImage, CoolDownCharProgressImage, CoolDownText, Glow)

        Link<Client::Person> Person;
        EBuff Spell{};
        float CoolDown = 0, CastTimer = 0; // seconds: all of them, and those that are left
        EEnergy Energy = EEnergy::None;
        EHand Hand = EHand::Right;
        std::function<void()> OnSpellStart, OnSpellStop;

        void OnStart() override;
        void OnFrame() override;

        void Init(Client::Person& person, const BaseEquipment* equipment, EHand hand); // hidden without a spell
        void Cast();
        void Animation(bool show);
        float CountEnergy() const;

    private:
        bool Pay(const PersonBuff& buff);
        void Perform(const Ref<PersonBuff>& buff, Client::Person& target);
        void FinalCast(const Ref<PersonBuff>& buff, Client::Person& target);
        void ReportTraining();

        EAttackType attackType_ = EAttackType::None;
    };
}
