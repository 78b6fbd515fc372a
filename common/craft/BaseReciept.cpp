/*
 * Names the record types of the craft board, its results and its recipes to RECORDS, and holds the
 * small methods of those records. The methods work on the record's own fields and arguments and
 * touch no board or controller.
 */
#include "common/craft/BaseReciept.h"

#include "base/Records.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseElementArmor.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/CraftInfo.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/weapons/BaseWeaponType.h"

namespace Trelvane::Common
{
    RECORDS(Position, BorderPosition, Coordinate, BaseCell, BaseGrid, BaseChip, Mark, Element, CraftSpellSaved,
            PlayedElement, PlayedMark, PlayedFigure, PlayedBoard, BaseQuestStage)
    RECORDS(CraftResult, CraftQuestResult, TopPlayer, CraftRecieptTopList, CraftInfo, CraftWeaponInfo)
    RECORDS(BaseReciept, RecieptsContainer, ReceptKey, BaseCustomReciept, ElementQuantity, RecieptBackground,
            QuestOption, EvilCharacter, BaseQuestReciept, BasePuzzleReciept, BaseElementArmor)

    bool Element::IsSameGroup(EElementColor x) const
    {
        const auto isPlain = [](EElementColor color) { return color < EElementColor::BlueRed; };
        return isPlain(ColorType) != isPlain(x);
    }

    void CraftRecieptTopList::CraftRecieptTipList()
    {
        // Only these two are emptied; anything else inherited from IEntity keeps its value.
        TopPlayers.clear();
        Name.clear();
    }

    std::vector<EquipmentTrigger> BaseCustomReciept::GetTriggers() const
    {
        // The iterator pair builds one EquipmentTrigger from each stored ETrigger, in the same
        // order; no triggers give an empty list.
        return {Triggers.begin(), Triggers.end()};
    }

    // In force: those that QuestLine::OpenNextChain has opened for the player.
    bool BaseQuestReciept::IsOpened() const
    {
        // The underscore is part of the match, so a name that ends in _11 does not pass for _1.
        return Name.ends_with("_1") || Name.ends_with("_2") || Name.ends_with("_3");
    }
}
