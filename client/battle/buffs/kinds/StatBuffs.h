#pragma once

#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/buffs/SpecialBuff.h"

namespace Trelvane::Client
{
    // Buffs that change numbers or the state of a unit while they last.

    // Adds to the base value of any attribute.
    struct BuffAddAtribute : UndoingBuff, IBuffOnValues
    {
        PersonBuff::AttributeOf GetAtribute;
        float Add;
        EVisualEffect Effect;

        BuffAddAtribute(PersonBuff::AttributeOf get, float add, EVisualEffect effect);

        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        Profile profile_;
        BaseValueBonus bonus_;
    };

    // Sets the coefficient of any attribute.
    struct BuffChangeAtribute : UndoingBuff
    {
        PersonBuff::AttributeOf GetAtribute;
        float CoefMul;
        EVisualEffect Effect;

        BuffChangeAtribute(PersonBuff::AttributeOf get, float coefMul, EVisualEffect effect);

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Multiplies the coefficients of several.
    struct BuffBigChangeAtribute : UndoingBuff
    {
        std::function<std::vector<Atribute*>(CombatProfile&)> GetAtribute;
        float CoefMul = 1;
        EVisualEffect Effect = EVisualEffect::None;

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Adds so much to the value of the attribute that a kind names.
    struct BuffAddValue : UndoingBuff
    {
        float Buf;

        explicit BuffAddValue(float buf = 0) : Buf(buf) {}

        void AddToPerson(Person& target, Person* caster) override;

    protected:
        virtual Atribute* Of(CombatProfile& profile) const = 0;
    };

    // An attack also counts in the contests of the hand that shoots in that way.
    struct BuffAddAttack : BuffAddValue
    {
        int TypeAtack; // 1 melee, 2 magic, 3 ranged

        BuffAddAttack(int typeAtack, float buf) : BuffAddValue(buf), TypeAtack(typeAtack) {}

        void AddToPerson(Person& target, Person* caster) override;

    protected:
        Atribute* Of(CombatProfile& profile) const override;
    };

    struct BuffAddMeleeAttack : BuffAddAttack
    {
        explicit BuffAddMeleeAttack(float buf = 0) : BuffAddAttack(1, buf) {}
    };

    struct BuffAddMagicAttack : BuffAddAttack
    {
        explicit BuffAddMagicAttack(float buf = 0) : BuffAddAttack(2, buf) {}
    };

    struct BuffAddRangeAttack : BuffAddAttack
    {
        explicit BuffAddRangeAttack(float buf = 0) : BuffAddAttack(3, buf) {}
    };

    struct BuffAddRegen : BuffAddValue
    {
        using BuffAddValue::BuffAddValue;

        void AddToPerson(Person& target, Person* caster) override;

    protected:
        Atribute* Of(CombatProfile& profile) const override;
    };

    struct BuffAddHardyMercinaries : BuffAddRegen
    {
        using BuffAddRegen::BuffAddRegen;
    };

    struct BuffChargeX : BuffAddValue
    {
        using BuffAddValue::BuffAddValue;

    protected:
        Atribute* Of(CombatProfile& profile) const override;
    };

    struct BuffArmorX : UndoingBuff, IBuffOnValues
    {
        float Buf;

        explicit BuffArmorX(float buf) : Buf(buf) {}

        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        BaseValueBonus bonus_;
    };

    // Every part of the armour holds out so many times longer. What it has lost stays the same share of it.
    struct BuffAddTotalDurability : UndoingBuff, IBuffOnValues
    {
        float X;

        explicit BuffAddTotalDurability(float x = 1) : X(x) {}

        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        struct Grown
        {
            Atribute* Part;
            float From, To;
        };

        void TakeBack();

        Profile profile_;
        std::vector<Grown> grown_;
    };

    struct BuffDamageX : UndoingBuff
    {
        float X;

        explicit BuffDamageX(float x = 1) : X(x) {}

        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
    };

    // Metres a second more; fewer, for a net.
    struct BuffSpeedup : UndoingBuff
    {
        float Speed;
        EVisualEffect Effect;

        explicit BuffSpeedup(float speed = 3, EVisualEffect effect = EVisualEffect::TrailWind)
            : Speed(speed), Effect(effect)
        {
        }

        void AddToPerson(Person& target, Person* caster) override;
    };

    // Hidden from shots; a staff strikes twice as hard from there.
    struct BuffGrassInvisible : UndoingBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    struct BuffHeal : UndoingBuff
    {
        float Coef; // the share of the whole health

        explicit BuffHeal(float coef = 1) : Coef(coef) {}

        void AddToPerson(Person& target, Person* caster) override;
        ESpellTarget PriorTarget() const override { return ESpellTarget::Enemy; }
    };

    // He cannot die, and his legs mend, so that he need not crawl for ever.
    struct BuffImmortal : UndoingBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // The energy shields stay full; afterwards they are as they were.
    struct BuffInfinityShields : UndoingBuff
    {
        void AddToPerson(Person& target, Person* caster) override;
    };

    // He rides: better armoured and faster, and he moves as his vehicle does.
    struct BuffInTransport : BuffSelf, IBuffOnValues
    {
        int ArmorBonus = 25;
        float ChargeBonus = 0, MovementBonus = 0, AutonomyBonus = 0;
        float Offset = 0; // above the ground
        float Acceleration = 0, RotateSpeed = 0, StoppingDist = 0;
        bool AutoBtaking = false;

        void AddToPerson(Person& target, Person* caster) override;
        void OnInitProfile(Person& target) override;

    private:
        void Mount(Person& rider);

        BaseValueBonus bonus_;
    };
}
