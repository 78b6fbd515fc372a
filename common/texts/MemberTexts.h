#pragma once

#include <cstdint>
#include <string>

namespace Trelvane::Common
{
    enum class EArmorPart : int;
    enum class EArmorType : int;
    enum class EAttackType : int;
    enum class EBattleSkill : int;
    enum class EBonus : int;
    enum class EBonusGroup : int;
    enum class EChatContent : int;
    enum class EEnergy : int;
    enum class EGerb : int;
    enum class ELevelBonus : int;
    enum class EMainTarget : int;
    enum class EMainTargetGroup : int;
    enum class EMessageType : int;
    enum class EModuleInsertTo : int;
    enum class EOperationMember : int;
    enum class EOrderType : int;
    enum class EParamType : int;
    enum class EPersonTarget : int;
    enum class ERarety : uint8_t;
    enum class ERatingOrder : int;
    enum class EResearchBlock : int;
    enum class ESettingsTitle : int;
    enum class ESlot : int;
    enum class ETerraObject : int;
    struct PlayerParams;
    struct VictoryPrize;
}

// Members that the player reads as one word or a short phrase. A member without a text shows its own name.
namespace Trelvane::Common::TextLocalExt
{
    std::string GetText(EArmorPart e);
    std::string GetText(EArmorType e);
    std::string GetText(EAttackType e); // its range
    std::string GetText(EBattleSkill e);
    std::string GetText(EBonusGroup e);
    std::string GetText(EChatContent e);
    std::string GetText(EEnergy e);
    std::string GetText(EGerb e); // the headline of the victory window
    std::string GetText(ELevelBonus e);
    std::string GetText(EMainTarget e);
    std::string GetText(EMainTargetGroup e);
    std::string GetText(EMessageType e);
    std::string GetText(EMessageType e, const PlayerParams& p); // the place that the player talks to
    std::string GetText(EModuleInsertTo e);
    std::string GetText(EOperationMember e);
    std::string GetText(EOrderType e);
    std::string GetText(EPersonTarget e);
    std::string GetText(ERarety e);
    std::string GetText(ERatingOrder e);
    std::string GetText(EResearchBlock e);
    std::string GetText(EResearchBlock e, int nextLevel);
    std::string GetText(ESettingsTitle e);
    std::string GetText(ESlot e);
    std::string GetText(ETerraObject e);

    std::string GetTypeText(EAttackType e);         // the kind of weapon
    std::string GetTypeText(const VictoryPrize& p); // the kind of prize

    std::string GetTextWin(EMainTargetGroup e);
    std::string GetTextIn(EMainTargetGroup e); // inside a phrase
    std::string GetTextFinish(EMainTarget e);  // what was achieved
    std::string GetTextTutor(EMainTarget e);

    // Inside the name of an item: the adjective in two genders, and what a set works on.
    std::string GetTextM(ERarety e); // ends with a blank
    std::string GetTextG(ERarety e);
    std::string GetTextComplect(EPersonTarget e);
    std::string GetTextComplect(EParamType e);

    // A rarity in the words of a battle skill; the forms ending in Win are those of the victory window.
    std::string LoadInfoMultykill(ERarety e);
    std::string LoadInfoLuck(ERarety e);
    std::string LoadInfoLuckWin(ERarety e);
    std::string LoadInfoMastery(ERarety e);
    std::string LoadInfoMasteryWin(ERarety e);

    std::string LoadInfoAddLimit(EOrderType e); // why an order exceeds its limit
    std::string GetBonusXpText(EBonus e);       // "+50XP"
}
