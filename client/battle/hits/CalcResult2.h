#pragma once

#include <array>
#include <optional>

#include "client/battle/hits/PlayerInCalc.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/combat/CalcResultTypes2.h"
#include "common/util/EHitSideAnimation.h"

namespace Trelvane::Client
{
    // How a tie was broken: for the first or the second unit, by initiative or by the coin.
    ENUM(EAdditionalCheckResult, int, No0, Win1, Lose2, WinRnd3, LoseRnd4)

    // Whose blow is carried out: that of the first unit, or the second one's answer.
    ENUM(ECombatInitiator, int, None, Attacker, Victim)

    // The armour parts that one blow has hit.
    struct AttackId
    {
        static constexpr int ArmorPartsMax = 6;

        std::array<bool, ArmorPartsMax> UsedArmorParts{};
    };

    // The record of one blow between two units.
    struct CalcResult2
    {
        PlayerInCalc Player1; // who begins
        PlayerInCalc Player2;
        PlayerInCalc* Attacker = &Player1; // whose blow it turned out to be
        PlayerInCalc* Defender = &Player2;
        int Id = 0; // the same for all targets of one attack
        EAttackType AttackType = EAttackType::None;
        CalcResultTypes2 CalcResultType2 = CalcResultTypes2::None;
        ECombatInitiator InitiatorStatus = ECombatInitiator::None;
        EArmorPart ArmorPart = EArmorPart::Chest;
        EHitSideAnimation HitSide = EHitSideAnimation::Front;
        bool UseTwoHandsEffect = false;
        bool CalcRealized = false;    // otherwise it was only logged
        bool TwoTargetVictim = false; // one of several
        bool Ricoshet = false;
        int FirstTarget = 0; // 0 for the main target; further targets and armour parts count on
        std::optional<AttackId> CurAttack;

        int AttackRange = 0, ProtectRange = 0;       // of the dice
        int AttackPriority = 0, ProtectPriority = 0; // margins
        EAdditionalCheckResult AttackPriorityAdditionalCheck = EAdditionalCheckResult::No0;
        EAdditionalCheckResult ProtectPriorityAdditionalCheck = EAdditionalCheckResult::No0;
        EAdditionalCheckResult AdditionalCalc = EAdditionalCheckResult::No0;
        float PlayerDifficultInitiative = 0, MaxEnemyDifficultInitiative = 0;

        CalcResult2(Person& player1, Person& player2, EHand hand, EAttackType attack, bool useTwoHandsEffect);
        CalcResult2(const CalcResult2&) = delete;

        static int CalcResult2IdCounter();
        bool IsFormula() const { return CalcResultType2 < CalcResultTypes2::PWinLose; } // both struck
        bool IsShoted() const;                                                          // a blow lands
        bool IsWinnerInAdditionCalc(const PlayerInCalc& player, EAdditionalCheckResult check) const;
        std::string GetOutputResultsText() const; // its line in the combat log

        bool IsFirstMainPlayer = false; // noted at once: a record may outlive its units
        bool IsFurtherTarget = false;   // in the log it follows a record of the same attack
    };
}
