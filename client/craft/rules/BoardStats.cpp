/*
 * Counts the fill, stats, casing and powers of the board from scratch, so nothing adds up from one
 * count to the next. Recalculate leads: figures and lines are looked for first, then Count sums
 * up, and only then do the evil king and the listeners see the new numbers. It ends the game when
 * nothing is left to fill.
 */
#include "client/craft/rules/Board.h"
#include "client/craft/rules/OuterElementController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/equipment/modules/BaseElementTypes.h"

// The stats of what is forged. They are counted anew from the board after every change.
namespace Trelvane::Client
{
    using enum GridStatusTypes;

    namespace
    {
        // A row is picked by the number of the colour, so the table must keep the order of
        // EElementColor and have a row for each value. A pure colour gives 2 to one stat, a mixed
        // one 1 to each of two.
        struct ColorBonus
        {
            int Blue, Red, Yellow;
        };

        // By EElementColor.
        constexpr ColorBonus ColorBonuses[] = {{2, 0, 0}, {0, 2, 0}, {0, 0, 2}, {1, 1, 0},
                                               {1, 0, 1}, {0, 1, 1}, {0, 0, 0}};
    }

    void Board::Recalculate()
    {
        if (!Initiated)
            return;
        // The search comes before Count, because CountCasing goes through the figures that it
        // finds.
        if (HasPerkWith("Slot"))
            BoostSearch();
        if (HasPerkWith("Chronograph") && CurrentGameStatus != GameStatus::IsFinished)
            ThreeLine();
        CountFill();
        if (HasPerk("AliancePower"))
        {
            for (const auto& element : Elements())
                if (element->IsSealed())
                    OuterElementController::AlliancePowerCalculate(*this, *element);
            OnStartRecalc();
        }
        Count();
        // The king compares GoodPowerS and EvilPowerS, so he has to wait for Count.
        Evil.CheckPowerBalance2();
        OnRecalculate();

        // A figure that still waits for a choice holds the end back. The status changes before
        // OnFilled, so a count started by a listener does not announce the end twice.
        if (CurrentGameStatus != GameStatus::IsFinished && Fill.FinishPercent <= 0 && !Quest() &&
            std::ranges::none_of(FiguresList, &Figure::IsChoose))
        {
            CurrentGameStatus = GameStatus::IsFinished;
            OnFilled();
        }
    }

    void Board::Count()
    {
        CountElements();
        CountCasing();
        if (Custom())
        {
            if (!baseElementArmors.empty())
                CalculatePartArmorElement(static_cast<int>(Elements().size()));
            // Keys are judged by the finished sums, so this follows the elements, the casing and
            // the armour part.
            GiveKeys();
        }
        GoodPowerS = CalculateTotalPower(EElementState::GoodAwake) + CalculateTotalPower(EElementState::GoodSleep);
        EvilPowerS = CalculateTotalPower(EElementState::EvilAwake) + CalculateTotalPower(EElementState::EvilSleep);
        OnCounted();
    }

    void Board::CountFill()
    {
        Fill = {};
        int occupied = 0;
        for (const auto at : AllPlaces())
        {
            if (Has(at, UnUse))
                continue;
            occupied += Has(at, Occupied);
            Fill.TotalFilledCellNoBlock += Has(at, Occupied) && !Has(at, Block);
            // Despite the name, occupied cells count here too; only those under ApplyMagic are
            // left out.
            Fill.TotalFreeCell += !Has(at, ApplyMagic);
            Fill.TotalBlocks += Has(at, Block);
        }
        Fill.TotalFilledCell = occupied - Fill.TotalBlocks;
        // This is the share still to be filled, from 1 down to 0. With 20 cells in use, 4 of them
        // occupied, blocked and under magic, and 8 others occupied, it is 1 - 8 / 16 = 0.5. The
        // test for zero keeps the division from having no divisor.
        Fill.FinishPercent =
            Fill.TotalFilledCell == Fill.TotalFreeCell || Fill.TotalFreeCell == 0
                ? 0
                : 1 - static_cast<float>(Fill.TotalFilledCell) / static_cast<float>(Fill.TotalFreeCell);
        if (auto* custom = Custom())
            custom->Progress = Fill.FinishPercent * 100;
    }

    void Board::CountElements()
    {
        auto& sum = *Recept;
        sum.Durability = 0;
        sum.Blue = sum.Red = sum.Yellow = sum.Weight = sum.Anomality = 0;
        const auto elements = Elements();
        for (const auto& element : elements)
        {
            const auto& own = *element->Elem;
            const auto* type = BaseElementTypes::Type(own.ID);
            if (!type || Has(element->Place(), Block))
                continue;
            const auto& bonus = ColorBonuses[ToNumber(own.ColorType)];
            // Fractions are cut off per element, not in the sum: two kinds of weight 1.6 add 2,
            // not 3.
            sum.Weight += ToIntTruncated(type->Weight) + own.Weight;
            sum.Anomality += ToIntTruncated(type->Anomality) + own.Anamality;
            sum.Durability +=
                std::trunc(type->Durability) + (element->IsGood() || element->IsEvil() ? own.Durability : 0);
            sum.Blue += type->Blue + own.Blue + bonus.Blue;
            sum.Red += type->Red + own.Red + bonus.Red;
            sum.Yellow += type->Yellow + own.Yellow + bonus.Yellow;
        }
        // An average over the elements on the board, including those passed over above. The cast
        // keeps the division signed, so a negative sum stays negative.
        if (!elements.empty())
            sum.Anomality /= static_cast<int>(elements.size());
    }

    // The casing is the sum over slots divided by those past PreSeal: 4 and 7 in two such slots
    // give 11 / 2 = 5. Without any, the divisor is 1. Listeners hear of it only when the value
    // changes.
    void Board::CountCasing()
    {
        int sum = 0, slots = 0;
        for (const auto& figure : FiguresList)
        {
            figure->Calculate(*this);
            if (!figure->IsSlot())
                continue;
            sum += figure->CurrentCasin;
            slots += figure->FigureCondition != FigureConditions::PreSeal;
        }
        Recept->Slots = slots;
        Recept->Casing = sum / std::max(1, slots);
        if (std::exchange(slotCasing_, Recept->Casing) != Recept->Casing)
            OnCasingChanged();
    }

    // Needs a custom recipe. A key is given once and is not taken back here when the stat drops
    // again. A stat without a goal has a share of 0 and gives none.
    void Board::GiveKeys()
    {
        using enum EStat;
        auto& keys = Custom()->ReceptKeys;
        for (const auto stat : {Weight, Durability, Blue, Red, Yellow, Casin, Slot})
        {
            const bool isAtStake = stat == Casin ? HasPerkWith("Slot") : stat != Slot || HasPerk("Slot2");
            if (!isAtStake || GoalShare(stat) < 1 || std::ranges::count(keys, stat))
                continue;
            keys.push_back(stat);
            OnKey(stat);
        }
    }

    int Board::CalculateTotalPower(EElementState state) const
    {
        int sum = 0;
        for (const auto at : AllPlaces())
            if (const auto element = ElementAt(at); element && element->State() == state && !Has(at, Block))
                sum += element->Elem->Power;
        return sum;
    }

    int Board::StatValue(EStat stat) const
    {
        switch (stat)
        {
        case EStat::ThreeLine: return Recept->Steps;
        case EStat::Durability: return ToIntTruncated(Recept->Durability);
        case EStat::Blue: return Recept->Blue;
        case EStat::Red: return Recept->Red;
        case EStat::Yellow: return Recept->Yellow;
        case EStat::Weight: return Recept->Weight;
        case EStat::Anomality: return Recept->Anomality;
        case EStat::Casin: return Recept->Casing;
        case EStat::Slot:
        case EStat::Modules: return Recept->Slots;
        default: return 0;
        }
    }

    // With a goal of 40, a value of 30 gives 0.75 and 50 gives 1. A missing goal, or one of 0 or
    // less, gives 0 and so is never reached.
    float Board::GoalShare(EStat stat) const
    {
        const auto goal = Goals.find(stat);
        if (goal == Goals.end() || goal->second <= 0)
            return 0;
        return std::clamp(static_cast<float>(StatValue(stat)) / static_cast<float>(goal->second), 0.0f, 1.0f);
    }
}
