#pragma once

#include "common/craft/BaseReciept.h"
#include "common/player/rewards/VictoryPrize.h"

namespace Trelvane::Common
{
    struct ElementQuantity
    {
        std::string ElementID;
        int Quantity = 0;

        FIELDS(ElementID, Quantity)
    };

    // The cells of the two background pieces.
    struct RecieptBackground
    {
        uint8_t Part1X = 0;
        uint8_t Part1Y = 0;
        uint8_t Part2X = 0;
        uint8_t Part2Y = 0;
        std::string Name;

        FIELDS(Part1X, Part1Y, Part2X, Part2Y, Name)
    };

    struct QuestOption
    {
        FIELDS()

        virtual ~QuestOption() = default;
    };

    // The board has an evil opponent.
    struct EvilCharacter : QuestOption
    {
        FIELDS_AFTER(QuestOption)
    };

    // A recipe of the craft's quest line.
    struct BaseQuestReciept : BaseReciept
    {
        std::vector<std::string> QuestTyps; // names of tips
        std::vector<std::string> RewardItems;
        std::vector<VictoryPrize> Rewards;
        std::string NextQuest; // names of its neighbours in the chain, empty at the ends
        std::string PrevQuest;
        int FakeHammers = 0;
        std::vector<ElementQuantity> ElementsQuantity;
        Ref<RecieptBackground> Background;

        FIELDS_AFTER(BaseReciept, QuestTyps, RewardItems, Rewards, NextQuest, PrevQuest, FakeHammers, ElementsQuantity,
                     Background)

        bool IsOpened() const; // the first three of each level
    };

    struct BasePuzzleReciept : BaseQuestReciept
    {
        EPuzzleDiffutical diffutical = EPuzzleDiffutical::Easy;
        EPuzzleDiffOnLvL diffOnLvL = EPuzzleDiffOnLvL::Minimum;
        bool IsOpenZamok = false; // the lock is open

        FIELDS_AFTER(BaseQuestReciept, diffutical, diffOnLvL, IsOpenZamok)
    };
}
