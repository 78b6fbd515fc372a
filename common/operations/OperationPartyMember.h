#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct AnyItem;
    struct Character;
    struct OperationPartyMemberType;

    // A stack of units of one kind.
    struct OperationPartyMember
    {
        EMob Id{};
        int Hp = 0; // hit points of one unit
        int Lvl = 0;
        int Count = 0;              // units alive
        int Dmg = 0;                // taken by the one that is wounded
        Ref<AnyItem> Item;          // loot: each unit carries one piece
        int CountReverseAttack = 0; // counter-strikes in its life
        int CountParamUklon = 0;    // for display: the party's bonuses in its last fight
        int CountParamDamage = 0;
        Ref<OperationPartyMemberType> Hero; // of a hero who leads: his own kind

        FIELDS(Id, Hp, Lvl, Count, Dmg, Item, CountReverseAttack, CountParamUklon, CountParamDamage, Hero)

        OperationPartyMember() = default;
        OperationPartyMember(int liderCoef, Character& character); // a hero who leads
        OperationPartyMember(int liderCoef, EMob id);              // somebody else who leads
        OperationPartyMember(EMob id, int lvl, int count);

        Ref<OperationPartyMemberType> Type() const;
        Ref<OperationPartyMember> Copy() const; // without loot and counters

        float GetCp() const;      // hit points left
        float GetLiderCp() const; // of who leads: strength of his kind, less his wounds
        float GetDamage() const;
        int GetUklon() const; // percent to dodge
        bool IsDead() const { return Count < 1; }
        bool IsDron() const;
        bool IsBuild() const;
        float HpDmgCoef() const;

        void Damage(int dmg);
        void Regen();

        void TakeItems(AnyItem& item); // what it can carry of it
        int GetFreeInventory() const;  // below 0 when units died under their loot

        std::string ToString() const;
    };
}
