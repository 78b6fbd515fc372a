#pragma once

#include <string>
#include <vector>

#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct BaseItem;

    ENUM(SideE, int, Left, Right, Center)

    // What a cell waits for.
    ENUM(CellStatus, int, IsNone, IsCrystals, IsGolds, IsKeys, IsPerk)

    // The cell that was filled last, so that the client shows each addition once.
    struct LastAdded
    {
        SideE Side = SideE::Left;
        int Number = 0; // of the cell in its side, from 0
        std::string Id; // a new one for every addition

        FIELDS(Side, Number, Id)
    };

    // A hero's craft shield. Two wings of two cells wait for resources, the centre for six perks; a full side
    // gives a prize and is rolled anew.
    struct ShieldProgress
    {
        struct CellSide
        {
            struct Cell
            {
                CellStatus CurStatus = CellStatus::IsNone;
                bool Filled = false;
                Ref<BaseItem> FilledItem; // the perk in a centre cell

                FIELDS(CurStatus, Filled, FilledItem)
            };

            SideE Side = SideE::Left;
            Ref<BaseItem> AchieveItem; // stored, but set by no rule
            std::vector<Cell> CellList;

            FIELDS(Side, AchieveItem, CellList)

            bool IsFull() const;
        };

        SideE LastAddedSide = SideE::Left; // stored, but set by no rule
        Ref<LastAdded> Last;               // none when the last item found no cell
        std::vector<CellSide> SideList;    // empty until Init

        FIELDS(LastAddedSide, Last, SideList)

        void Init(bool tutorial);

        // Both wings are always rolled together.
        void Randomize(SideE side);
        void Clear(SideE sid);
        void ReciveItem(const Ref<BaseItem>& item);

        // Empties and rolls a full side. The answer stands for the prize, which the server chooses; none when the
        // side is not full.
        Ref<BaseItem> TakeItem(SideE side);

    private:
        CellSide* FindSide(SideE side);
        void SetCells(SideE side, std::vector<CellStatus> waitingFor);
        void Fill(SideE side, int number, const Ref<BaseItem>& perk = {});
    };
}
