/*
 * Declares the state that fighters have in common, such as side, size, profile and energies, with
 * methods for health, equipment and what is shown above them. Two events let other code follow a
 * death or a change of health without Person knowing who listens.
 */
#pragma once

#include <functional>
#include <string>

#include "base/Event.h"
#include "base/Ref.h"
#include "common/protocol/EFraction.h"
#include "common/terra/EMob.h"
#include "platform/maths/Color.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    // An enum class declared this way is complete enough to pass by value. The underlying type
    // must be the same as in its definition.
    enum class EHand : int;
    enum class EReplica : int;

    struct BaseArmor;
    struct BaseWeapon;
    struct CombatProfile;
    class PersonEnergy;
}

namespace Trelvane::Client
{
    struct PersonBuff;

    // The battle unit: the part that every fighter on a map has.
    struct Person : Platform::Component
    {
        Common::EMob Id{};
        int CP = 0;
        float Size = 1;
        bool IsDead = false;
        Common::EFraction fraction{};
        Ref<Common::CombatProfile> combatProfile;
        Ref<Common::PersonEnergy> Fury, Morale;

        // The killed unit is a reference and so must exist, while the killer is a pointer, which a
        // listener has to test before use. CalcXp takes the two in the same manner.
        Event<Person&, Person*> OnDie; // killed, killer
        Event<> OnChangeHealth;

        FIELDS_AFTER(Component)

        bool IsInPodval() const; // in a cellar
        float GetHealthCoef() const;
        float GetCurrentHealth() const;
        void SetHealthCoef(float health);
        int CalcXp(const Person* killer, const Person& killed) const;
        // Left out, effects is an empty function, and calling an empty std::function throws, so it
        // needs a test first.
        void AddBuff(const Ref<PersonBuff>& buff, Person* caster, std::function<void()> effects = nullptr);
        void InitInstalledWeapon();
        // The prefix matters: CombatLogic2.h declares another EHand in Client, and the two do not
        // convert into each other.
        Ref<Common::BaseWeapon> GetBaseWeapon(Common::EHand hand) const; // none for an empty hand
        void EquipArmor(const Ref<Common::BaseArmor>& armor);
        void DeathRemove(bool energy);

        void ShowHealth();
        void ShowXP(int xp);
        void Outline();
        void OutlineOff();
        void ShowReplica(const std::string& text); // for 5 seconds
        void ShowReplica(const std::string& text, Platform::Color color, float seconds);
        void ShowReplica(Common::EReplica group); // a random line of it
    };
}
