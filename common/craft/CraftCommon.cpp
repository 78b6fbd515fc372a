/*
 * Carries out the changes of the craft board and answers some questions about recipes. A cell and
 * its element point to each other, and the cell also keeps a status list; moving and clearing go
 * through ChangeGridStatus so that the list follows the content. Changes of power go back through
 * the element's own ChangeStats and ChangeState, while the methods that end such a change write
 * straight into the record. The recipe helpers share no state with the board.
 */
#include "common/craft/CraftCommon.h"

#include <algorithm>
#include <set>

#include "base/Rounding.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/ElementController.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    void CraftCommon::ChangeGridStatus(GridController& grid, GridStatusTypes state)
    {
        using enum GridStatusTypes;
        auto& status = grid.Grid.Status;
        if (state == Block || state == Occupied)
            std::erase(status, Free);
        else if (state == Free)
        {
            // Leaves before the erasures as well, so an unused cell keeps Block or Occupied if it
            // has them.
            if (grid.HasStatus(UnUse))
                return;
            std::erase(status, Block);
            std::erase(status, Occupied);
        }
        // Setting a status twice does not list it twice.
        if (!grid.HasStatus(state))
            status.push_back(state);
    }

    void CraftCommon::MoveToGrid(const Ref<BaseController>& cell, GridController& grid)
    {
        // The cast gives a reference of its own, which keeps the element alive if the caller
        // passed the old cell's Cell, emptied below. Null and anything but an element are ignored.
        const auto element = std::dynamic_pointer_cast<ElementController>(cell);
        if (!element)
            return;
        // The old cell is released before the new one is taken. In the other order, a move onto
        // the same cell would end with that cell empty and free. OnClear is not raised for the
        // cell left behind.
        if (element->Grid)
        {
            element->Grid->Cell.reset();
            ChangeGridStatus(*element->Grid, GridStatusTypes::Free);
        }
        element->Grid = &grid;
        grid.Cell = element;
        ChangeGridStatus(grid, GridStatusTypes::Occupied);
        // Comes last, when the element, its cell and the status already agree.
        grid.OnMoveOn(element);
    }

    void CraftCommon::ClearGrid(GridController& grid)
    {
        ChangeGridStatus(grid, GridStatusTypes::Free);
        // Must be asked before the reset, which leaves nothing to cast. Other content goes without
        // OnClear.
        const bool isElement = dynamic_cast<ElementController*>(grid.Cell.get()) != nullptr;
        grid.Cell.reset();
        if (isElement)
            grid.OnClear();
    }

    void CraftCommon::DestroyElement(const Ref<ElementController>& el)
    {
        const auto element = el; // the caller may have passed the cell's own reference
        if (element->Grid)
            ClearGrid(*element->Grid);
        // Told after the cell is emptied; an element that lies on no cell is still told.
        element->OnDestroyElement();
    }

    void CraftCommon::ChangeElementColor(BaseController& cell, EElementColor col)
    {
        // The cast to a reference throws std::bad_cast if the cell holds something else.
        dynamic_cast<ElementController&>(cell).Elem->ColorType = col;
    }

    void CraftCommon::ChangeElementColorSimple(const Ref<ElementController>& elem, EElementColor col)
    {
        constexpr int breaksAt = 3;
        elem->OnRemoveCorrosion();
        const auto own = elem->Elem->ColorType;
        // Gold counts its matches: the first and second only change the fade, and the third
        // destroys the element. The colour asked for is ignored, but corrosion has already been
        // removed.
        if (own == EElementColor::Gold)
        {
            if (++elem->count3line == breaksAt)
                DestroyElement(elem);
            else
                elem->ChangeFade();
            return;
        }
        // The draw depends on the element's own colour: one before BlueRed uses the first range,
        // any other the second.
        if (col == EElementColor::Gold) // any colour of the element's own group
            col = static_cast<EElementColor>(own < EElementColor::BlueRed ? Util::Rand(0, 3) : Util::Rand(3, 6));
        elem->ChangeColor(col);
    }

    void CraftCommon::ChangeElementPower(ElementController& element, uint8_t pow)
    {
        using enum EElementState;
        auto& record = *element.Elem;
        if (pow == record.Power)
            return;

        const bool isGood = record.State == GoodSleep || record.State == GoodAwake;
        const bool isEvil = record.State == EvilSleep || record.State == EvilAwake;
        // Colour and type must both match. Without a match the stats stay as they are, but the
        // power below is still set.
        const auto& types = BaseElementTypes::ElementsTypesList();
        const auto type = std::ranges::find_if(types, [&](const auto* t)
                                               { return t->ColorType == record.ColorType && t->Type == record.Type; });
        if (type != types.end() && (isGood || isEvil))
        {
            // Counted from the base values of the type, not from the current stats, so repeated
            // changes do not add up. With a base Red of 5, power 3 gives 8 on the good side and 2
            // on the evil one; a later power 4 gives 9 or 1.
            const int change = isGood ? pow : -pow;
            element.ChangeStats(EStat::Durability, ToIntTruncated((*type)->Durability) + change);
            element.ChangeStats(EStat::Blue, (*type)->Blue + change);
            element.ChangeStats(EStat::Red, (*type)->Red + change);
            element.ChangeStats(EStat::Yellow, (*type)->Yellow + change);
        }

        record.Power = pow;
        const bool isAwake = record.State == GoodAwake || record.State == EvilAwake;
        // An awake element falls back to neutral sleep when its power is gone or equals its count
        // of allies. Sleeping ones keep their state.
        if (isAwake && (pow == 0 || pow == element.countAllies))
            element.ChangeState(NeutralSleep);
    }

    // The amount replaces the old value and is not added to it. Stats other than these four are
    // ignored.
    void CraftCommon::ChangeElementStats(ElementController& element, EStat stat, int amout)
    {
        auto& record = *element.Elem;
        if (stat == EStat::Durability)
            record.Durability = static_cast<float>(amout);
        else if (stat == EStat::Red)
            record.Red = amout;
        else if (stat == EStat::Blue)
            record.Blue = amout;
        else if (stat == EStat::Yellow)
            record.Yellow = amout;
    }

    void CraftCommon::ChangeElementState(ElementController& element, EElementState state)
    {
        element.Elem->State = state;
    }

    EHeroRace CraftCommon::GetHeroRace(std::string_view value)
    {
        // The first race found in the text wins; a text that names none of them counts as Admar.
        for (const auto race : {EHeroRace::Animit, EHeroRace::Orthoprax, EHeroRace::Terron})
            if (value.find(NameOf(race)) != value.npos)
                return race;
        return EHeroRace::Admar;
    }

    EArmorType CraftCommon::GetArmorType(std::string_view value)
    {
        for (const auto type : {EArmorType::Medium, EArmorType::Heavy})
            if (value.find(NameOf(type)) != value.npos)
                return type;
        return EArmorType::Light;
    }

    std::vector<Ref<BaseQuestReciept>> CraftCommon::CalculateQuestQuene(const Ref<BaseQuestReciept>& q,
                                                                        const std::vector<Ref<BaseReciept>>& questlist)
    {
        const auto find = [&](const std::string& name)
        {
            // A name that is not in the list and a recipe that is no quest both give null, which
            // ends the walk.
            const auto found = std::ranges::find(questlist, name, [](const auto& recipe) { return recipe->Name; });
            return found == questlist.end() ? nullptr : std::dynamic_pointer_cast<BaseQuestReciept>(*found);
        };

        // Links that run in a circle are followed once round.
        std::set<Ref<BaseQuestReciept>> seen;
        auto current = q;
        // Goes back to the first recipe. In a circle A, B, C entered at B, it passes A and C and
        // stops at B again, so the list becomes B, C, A.
        while (current && !current->PrevQuest.empty() && seen.insert(current).second)
            current = find(current->PrevQuest);

        std::vector<Ref<BaseQuestReciept>> chain{current};
        // Starts afresh, because the way forward passes the recipes just visited on the way back.
        seen = {current};
        while (current && !current->NextQuest.empty())
        {
            current = find(current->NextQuest);
            // Null is new to the set, so a broken link is still added once before the loop ends.
            if (!seen.insert(current).second)
                break;
            chain.push_back(current);
        }
        return chain;
    }

    int CraftCommon::CalculateQuestExperience(int stars, int qlvl, int stage)
    {
        // Computed in double, so the division keeps its fraction and the square cannot overflow an
        // int.
        const double forLevel = static_cast<double>(qlvl) * qlvl / 10 + 1;
        const float forStage = static_cast<float>(stage == 0 ? 1 : stage) * 0.1f + 1;
        // Level 5, one star and stage 2 give 3.5 * 400 * 1.2 = 1680. Stage 0 counts as stage 1,
        // and no stars give nothing.
        return ToIntTruncated(forLevel * (stars * 400) * forStage);
    }
}
