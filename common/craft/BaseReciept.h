/*
 * Defines the data that all recipes share: the boards to play, the elements on offer, the move
 * limit, the stats and the last result. Custom and quest recipes derive from it, and lists hold
 * them through references to this base.
 */
#pragma once

#include <string>
#include <vector>

#include "base/Ref.h"
#include "common/craft/BaseQuestStage.h"
#include "common/craft/CraftResult.h"
#include "common/craft/ReceptTypes.h"
#include "common/equipment/BaseItem.h"

namespace Trelvane::Common
{
    // What is forged, and on which boards.
    struct BaseReciept : BaseItem
    {
        std::string Prefix;
        std::vector<Ref<BaseQuestStage>> StageList;
        ReceptTypes ReceptType = ReceptTypes::Null;
        RecieptStatus Status = RecieptStatus::UnStarted;
        std::vector<std::string> ElementsList; // element type ids that the recipe offers
        std::vector<std::string> Perks;
        int numQuest = 0;
        int Steps = 0; // moves allowed
        float Durability = 0;
        int Red = 0;
        int Blue = 0;
        int Yellow = 0;
        int LatticeColor = 0;
        int LatticeForm = 0;
        int Casing = 0;
        int Slots = 0;
        int Weight = 0;
        int Anomality = 0;
        // Empty by default, so check it before reading. CraftResult is polymorphic, and a
        // CraftQuestResult may stand here too.
        Ref<CraftResult> Result; // the last one

        FIELDS_AFTER(BaseItem, Prefix, StageList, ReceptType, Status, ElementsList, Perks, numQuest, Steps, Durability,
                     Red, Blue, Yellow, LatticeColor, LatticeForm, Casing, Slots, Weight, Anomality, Result)
    };

    struct RecieptsContainer
    {
        // References to the base keep the derived recipes whole; CraftCommon::CalculateQuestQuene
        // casts such entries back to BaseQuestReciept.
        std::vector<Ref<BaseReciept>> Reciepts;

        FIELDS(Reciepts)
    };

    struct ReceptKey
    {
        ReceptKeyTypes Type = ReceptKeyTypes::Regular;

        FIELDS(Type)
    };
}
