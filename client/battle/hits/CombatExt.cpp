/*
 * Ties the special effects of a weapon to the hit events of its holder, for as long as the hand
 * keeps that weapon. EquipSpecialWeapons puts a subscriber for the hand into a component on the
 * unit and adds the handlers under it. The events belong to the unit and not to a hand, so each
 * handler first checks which hand struck. Handlers that run before damage or recovery change the
 * figures in the record, which the later steps then use.
 */
#include "client/battle/hits/CombatExt.h"

#include "base/Records.h"
#include "client/battle/buffs/BuffExt.h"
#include "client/battle/hits/CalcResult2.h"
#include "client/battle/units/Person.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Client
{
    // On a unit: the handlers of a hand's weapon live as long as its entry here.
    struct WeaponFeatures final : Component
    {
        // Empty on purpose: its address is the key under which handlers are added, and its end
        // takes them away.
        struct Owner : Subscriber
        {
        };

        // Indexed by the value of EHand, so the hands must be 0 and 1.
        std::array<std::optional<Owner>, 2> OfHand;

        FIELDS_AFTER(Component)
    };

    RECORDS(WeaponFeatures)

    namespace
    {
        constexpr float CyberDiskPiercing = 20; // points of armour

        // With a weapon in each hand, a unit has two sets of handlers and both hear of each blow;
        // this keeps the left one's effects out of the right one's hits.
        bool Holds(const PlayerInCalc& side, EHand hand)
        {
            return side.Hand->HandType == hand;
        }

        // The chance is given for a second of shots, so that fast weapons do not get it more often.
        // The ability is that of the blow's moment: it can be unblocked and raised while the weapon is in the hand.
        void TrySpecialAttack(EHand hand, const CalcResult2& result)
        {
            const auto& attacker = *result.Attacker;
            if (!Holds(attacker, hand) || !result.Defender->Player)
                return;
            const auto& weapon = attacker.Hand->Weapon;
            // An empty hand counts as having no ability, which also keeps the next test from
            // reading through a null weapon.
            const auto ability = weapon ? weapon->GetAbility() : EBuff::None;
            // With an ability value of 0.2 and a speed of 4, the draw must be at most 0.05, so one
            // blow in twenty starts the buff. At a speed no higher than the value each blow does.
            if (ability == EBuff::None || weapon->Ability->GetValue() < Chance::Source().Between(0, 1) *
                                                                            attacker.Hand->RangeAttackSpeed.GetValue())
                return;
            // A buff that fails to start is logged and the blow goes on, since this runs in the
            // middle of a hit.
            try
            {
                BuffExt::StartBuff(ability, *result.Defender->Player, *attacker.Player, EHand::Right);
            }
            catch (const std::exception& failure)
            {
                Log::Error(fmt::format("{0}  \n{1}", NameOf(ability), failure.what()));
            }
        }

        void JoinTrick(EWeapon kind, const Subscriber* owner, Person& person, EHand hand)
        {
            if (kind == EWeapon::CyberDisk)
                person.OnPreDamageOther.Add(owner,
                                            [hand](CalcResult2& result)
                                            {
                                                // Stops at zero: armour of 35 falls to 15 and armour
                                                // of 12 to 0. Armour that is not above zero is left
                                                // alone, as the maximum would raise a negative one.
                                                if (auto& armor = result.Defender->Armor;
                                                    Holds(*result.Attacker, hand) && armor > 0)
                                                    armor = std::max(armor - CyberDiskPiercing, 0.0f);
                                            });
            else if (kind == EWeapon::Pulsar)
                person.OnPreDamageOther.Add(owner,
                                            [hand](CalcResult2& result)
                                            {
                                                if (Holds(*result.Attacker, hand))
                                                    result.Defender->KineticEvasion = false;
                                            });
            else if (kind == EWeapon::WavePunch)
                person.OnPreRecoverOther.Add(owner,
                                             [hand](PlayerInCalc& recover, PlayerInCalc& from)
                                             {
                                                 // The event is raised on the unit that struck, so
                                                 // the hand to check is that of the second argument,
                                                 // not of the one who recovers.
                                                 if (Holds(from, hand))
                                                     recover.Recover = 0;
                                             });
        }
    }

    void CombatExt::EquipSpecialWeapons(const BaseWeapon* weapon, Person& person, bool equip, EHand hand)
    {
        // Taking a weapon off needs the weapon as well: a null one returns before the entry is
        // cleared, and the old handlers stay.
        if (!weapon)
            return Log::Error("(CombatExt weapon == null");
        auto& entry = person.GetObject().GetOrAddComponent<WeaponFeatures>().OfHand[static_cast<size_t>(hand)];
        // Must come before the new subscriber, so that equipping the same weapon twice does not
        // double its effects.
        entry.reset();
        if (!equip)
            return;

        const Subscriber* owner = &entry.emplace();
        // Joined for each weapon, with an ability or not, because the ability is looked up when
        // the blow falls.
        person.OnPreDamageOther.Add(owner, [hand](CalcResult2& result) { TrySpecialAttack(hand, result); });
        if (const auto* type = weapon->Type())
            JoinTrick(type->Id, owner, person, hand);
    }
}
