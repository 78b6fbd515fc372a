#pragma once

#include <string>
#include <vector>

#include "base/Fields.h"

namespace Trelvane::Common
{
    enum class EParamType : int;
    enum class ETrigger : int;

    // What enchanting an item would do, or has done. Percents throughout.
    struct EnchatInfoResult
    {
        static constexpr int BrokePorog = 95;    // from this chance on the item breaks for good
        static constexpr int BrokePrePorog = 70; // from this one on it loses what it had gained
        static constexpr int SafeProc = 10;      // multiples of this are kept

        std::string Id; // of the item
        int OldPrice = 0;
        int Elements = 0; // to spend
        int ChanceToBroke = 0;
        int ElemetsCountForMaxEcnhat = 0;
        float CurrentDamage = 0;
        float NewDamage = 0;
        int CurrentEnchatPercent = 0;
        int NewEnchatPercent = 0;
        ETrigger Element{};
        ETrigger Trigger{};
        std::vector<EParamType> Complects;
        bool Success = false;
        int Prok = 0;
        int XP = 0;
        int SharpProcentPerElement = 0;
        bool UseKey = false;

        FIELDS(Id, OldPrice, Elements, ChanceToBroke, ElemetsCountForMaxEcnhat, CurrentDamage, NewDamage,
               CurrentEnchatPercent, NewEnchatPercent, Element, Trigger, Complects, Success, Prok, XP,
               SharpProcentPerElement, UseKey)

        bool IsFullBroke() const { return !Success && ChanceToBroke >= BrokePorog; }
        bool IsOtkat() const { return ChanceToBroke >= BrokePrePorog; }
        bool IsSafeProc() const { return CurrentEnchatPercent % SafeProc == 0; }
        bool IsNoReservBroke() const
        {
            return IsOtkat() && NewEnchatPercent - CurrentEnchatPercent > CurrentEnchatPercent;
        }
        bool GetIsPeresekNesgoraiku() const { return NewEnchatPercent / SafeProc != CurrentEnchatPercent / SafeProc; }
        std::string ChanceToBrokeStr() const; // the chance to succeed, "70%"

        std::string ToString() const;
    };
}
