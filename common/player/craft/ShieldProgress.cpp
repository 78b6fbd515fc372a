/*
 * Keeps the cells of a craft shield and decides where each received item lands. Init has to come
 * first, as it creates the three sides; until then ReciveItem places nothing and TakeItem answers
 * none. An item goes to a free cell that waits for its kind, and Last notes the addition. Once a
 * side is full, TakeItem rolls new cells through Randomize.
 */
#include "common/player/craft/ShieldProgress.h"

#include <algorithm>

#include "base/Guid.h"
#include "base/Records.h"
#include "common/equipment/BaseItem.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    using CellSide = ShieldProgress::CellSide;
    using Cell = CellSide::Cell;

    RECORDS(Cell, CellSide, LastAdded, ShieldProgress)

    namespace
    {
        constexpr size_t WingCells = 2;
        constexpr size_t CenterCells = 6;

        // With its usual hyphens.
        std::string NewUuid()
        {
            auto id = NewGuid();
            // The places count the hyphens already put in, so they must go in ascending order: 8,
            // 13, 18 and 23 part the text into groups of 8, 4, 4, 4 and the rest.
            for (const size_t at : {8, 13, 18, 23})
                id.insert(at, 1, '-');
            return id;
        }

        CellStatus GetResource(const std::string& name)
        {
            if (name == "Crystals")
                return CellStatus::IsCrystals;
            if (name == "Coins")
                return CellStatus::IsGolds;
            return name == "Keys" ? CellStatus::IsKeys : CellStatus::IsNone;
        }

        // The place of the first free cell that waits for this, or -1.
        int FindFree(const CellSide* side, CellStatus status)
        {
            if (!side)
                return -1;
            const auto& cells = side->CellList;
            const auto cell =
                std::ranges::find_if(cells, [status](const Cell& c) { return !c.Filled && c.CurStatus == status; });
            return cell == cells.end() ? -1 : static_cast<int>(cell - cells.begin());
        }
    }

    bool CellSide::IsFull() const
    {
        return std::ranges::all_of(CellList, &Cell::Filled);
    }

    CellSide* ShieldProgress::FindSide(SideE side)
    {
        // The pointer leads into SideList and holds only until that list is assigned anew.
        const auto found = std::ranges::find(SideList, side, &CellSide::Side);
        return found == SideList.end() ? nullptr : &*found;
    }

    void ShieldProgress::SetCells(SideE side, std::vector<CellStatus> waitingFor)
    {
        auto* cells = FindSide(side);
        if (!cells)
            return;
        cells->CellList.clear();
        for (const auto status : waitingFor)
            cells->CellList.push_back({status});
    }

    void ShieldProgress::Init(bool tutorial)
    {
        SideList.assign({{SideE::Center}, {SideE::Left}, {SideE::Right}});
        Randomize(SideE::Center);
        // This rolls the right wing too, so that needs no call of its own. The tutorial then
        // replaces both rolls with fixed cells.
        Randomize(SideE::Left);
        if (tutorial)
        {
            SetCells(SideE::Left, {CellStatus::IsGolds, CellStatus::IsKeys});
            SetCells(SideE::Right, {CellStatus::IsCrystals, CellStatus::IsCrystals});
        }
    }

    void ShieldProgress::Randomize(SideE side)
    {
        if (side == SideE::Center)
            return SetCells(side, std::vector(CenterCells, CellStatus::IsPerk));

        // The right wing waits for one resource, never for that of the first left cell.
        std::vector<CellStatus> resources{CellStatus::IsCrystals, CellStatus::IsGolds, CellStatus::IsKeys};
        const auto first = MathExtensions::PeekRandom(resources);
        SetCells(SideE::Left, {first, MathExtensions::RandomS(resources)});
        // The resource is drawn once and copied into both cells, so the right wing needs two of
        // the same.
        SetCells(SideE::Right, std::vector(WingCells, MathExtensions::RandomS(resources)));
    }

    void ShieldProgress::Clear(SideE sid)
    {
        // The cells stay in number but wait for IsNone, so no perk, crystal, coin or key finds a
        // place there until the next roll.
        if (auto* side = FindSide(sid))
            std::ranges::fill(side->CellList, Cell());
    }

    void ShieldProgress::Fill(SideE side, int number, const Ref<BaseItem>& perk)
    {
        // Neither the side nor the number is checked here: ReciveItem passes only a place that
        // FindFree has just found.
        auto& cell = FindSide(side)->CellList[static_cast<size_t>(number)];
        cell.Filled = true;
        cell.FilledItem = perk;
        Last = MakeRef<LastAdded>(LastAdded{side, number, NewUuid()});
    }

    void ShieldProgress::ReciveItem(const Ref<BaseItem>& item)
    {
        // Reset before the search, so that an item without a place does not leave the previous
        // addition standing.
        Last.reset();
        if (std::dynamic_pointer_cast<BasePerk>(item))
        {
            const int center = FindFree(FindSide(SideE::Center), CellStatus::IsPerk);
            if (center >= 0)
                Fill(SideE::Center, center, item);
            return;
        }
        const auto resource = GetResource(item->Name);
        const int left = FindFree(FindSide(SideE::Left), resource);
        const int right = FindFree(FindSide(SideE::Right), resource);
        if (left < 0 && right < 0)
            return;
        // With one wing open the item goes there; the random draw is made only when both are. Left
        // -1 and right 0 give the right wing, left 1 and right -1 the left.
        const bool isRight = left < 0 || (right >= 0 && MathExtensions::Rnd.Next(2) == 1);
        Fill(isRight ? SideE::Right : SideE::Left, isRight ? right : left);
    }

    Ref<BaseItem> ShieldProgress::TakeItem(SideE side)
    {
        const auto* full = FindSide(side);
        if (!full || !full->IsFull())
            return nullptr;
        // For a wing this empties the other one as well: taking a full left wing while one right
        // cell is filled leaves four empty cells.
        Randomize(side);
        return MakeRef<BaseItem>();
    }
}
