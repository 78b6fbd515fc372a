/*
 * Runs one board of weapon crafting, from the hints on its empty cells to the tuning of one stat.
 * Init lays out the hints and picks the stat, Put stores what is dropped on a cell, and Calculate
 * compares the cells with the target. Put does not call Calculate, so the caller has to do it
 * after a drop. Once the board is finished or full, it takes nothing more and shows the tuning,
 * whose steps are paid from a pool kept in CraftWeaponController.
 */
#include "client/craft/weapons/s_ModuleCraftWeapon.h"

#include "base/Records.h"
#include "client/craft/weapons/CraftWeaponController.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/weapons/Font.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(s_ModuleCraftWeapon)

    namespace
    {
        constexpr Color Up{0.035f, 0.906f, 0.408f, 1}, Down{0.878f, 0.373f, 0.475f, 1};

        // As the names of colours and structures spell it; a mixed one is named by its two.
        std::string WordOf(EWStats kind)
        {
            return kind == EWStats::Crystall ? "Crystal" : NameOf(kind);
        }

        Ref<Sprite> VialHint(EBonus vial)
        {
            const bool isOutline = vial == EBonus::Fial2 || vial == EBonus::Fial4 || vial == EBonus::Fial5;
            return isOutline ? ImageExt::GetSpriteFialFake(vial) : ImageExt::GetSpriteFialFront(vial);
        }

        Image& HintOf(const Object& cell)
        {
            return *cell.Child(0)->GetComponent<Image>();
        }
    }

    bool s_ModuleCraftWeapon::CountsAs(const BaseElementType& element, EWStats kind)
    {
        // Looks for the word inside the two names joined together, so an element whose names
        // contain both "Red" and "Blue" counts for either. A renamed enum value would change the
        // matching.
        return (NameOf(element.Type) + NameOf(element.ColorType)).find(WordOf(kind)) != std::string::npos;
    }

    std::vector<std::pair<EWStats, int>> s_ModuleCraftWeapon::TargetStats() const
    {
        using enum EWStats;
        std::vector<std::pair<EWStats, int>> wanted{{Blue, Target->countBlue},     {Crystall, Target->countCrystall},
                                                    {Metall, Target->countMetall}, {Plastic, Target->countPlastic},
                                                    {Red, Target->countRed},       {Yellow, Target->countYellow}};
        // Kinds that the target does not ask for are dropped here, so they get no line in the
        // progress text.
        std::erase_if(wanted, [](const auto& entry) { return entry.second < 1; });
        return wanted;
    }

    void s_ModuleCraftWeapon::Init(const WeaponCraftInfo& target, const BaseWeapon& weapon)
    {
        // Only the address is kept, so the target has to outlive its use by this board.
        Target = &target;
        Stat = WeaponCraft::StatOf(target.weaponStats, weapon);
        const std::pair<int, Ref<Sprite>> hints[] = {
            {target.countMetall, MetallSpr}, {target.countCrystall, CrystallSpr}, {target.countPlastic, PlasticSpr},
            {target.countRed, RedSpr},       {target.countBlue, BlueSpr},         {target.countYellow, YellowSpr}};
        int cell = 0;
        // Hints fill the cells from the left in the order of the list. With 2 of metal and 1 of
        // red, cells 0 and 1 show metal, cell 2 red, and cells 3 to 5 are left for the vial.
        // Counts above six in sum are cut off at the last cell.
        for (const auto& [count, picture] : hints)
            for (int i = 0; i < count && cell < Cells; ++i)
                HintOf(*Block->Child(cell++)).Sprite = picture;
        while (cell < Cells)
            HintOf(*Block->Child(cell++)).Sprite = VialHint(target.curTargFial);
        // A step of zero costs nothing and just draws the stat, the bar and the pool.
        Tune(0);
    }

    void s_ModuleCraftWeapon::SetParam()
    {
        CurStat->Content = Common::Font::GetSymbol(Stat.CurParam);
        CurStatName->Content = TextLocalExt::Name(Stat.CurParam);
        CurStatNum->Content = fmt::format("{:.4g}", Stat.NewParam(countPlusMinus));
    }

    Object* s_ModuleCraftWeapon::Put(Vector2 pixel, Content content)
    {
        for (int index = 0; index < Cells && !IsDone(); ++index)
        {
            auto* cell = Block->Child(index);
            // An occupied cell is passed over even when the pixel is inside it, so nothing is ever
            // replaced.
            if (!Contents[index].IsEmpty() || !cell->GetComponent<Rectangle>()->Contains(pixel))
                continue;
            Contents[index] = content;
            HintOf(*cell).SetActive(false);
            return cell;
        }
        return nullptr;
    }

    void s_ModuleCraftWeapon::Calculate()
    {
        // The outcome is final: a later call neither changes it nor starts the fading again.
        if (IsDone())
            return;
        const auto serves = [this](const Content& cell)
        { return WeaponCraft::IsVial(cell.Vial) && WeaponCraft::Serves(cell.Vial, Target->curTargFial); };
        // The vial decides first, and each count below can only turn the result to false. Without
        // a fitting vial the board is never finished, however many elements match.
        StateFinish = std::ranges::any_of(Contents, serves);
        targ->Content.clear();
        for (const auto& entry : TargetStats())
        {
            // Each kind is counted on its own, so one mixed element can raise two lines of the
            // text at once.
            const auto has = std::ranges::count_if(Contents, [&](const Content& cell)
                                                   { return cell.Element && CountsAs(*cell.Element, entry.first); });
            targ->Content += fmt::format("{0}{1}: {2}/{3}", targ->Content.empty() ? "" : "\n", NameOf(entry.first), has,
                                         entry.second);
            StateFinish &= has >= entry.second;
        }
        // Full means that no cell is empty and the target is still missed, so the two signs never
        // show together.
        IsStateFull = !StateFinish && std::ranges::none_of(Contents, &Content::IsEmpty);
        State1->SetActive(IsStateFull);
        State2->SetActive(StateFinish);
        Tuning->SetActive(IsDone());
        targ->SetActive(!IsDone());
        if (IsDone())
            clearBoard();
    }

    // Its sign takes the place of the elements. Vials stay.
    void s_ModuleCraftWeapon::clearBoard()
    {
        constexpr float Seconds = 0.5f;
        for (int index = 0; index < Cells; ++index)
            if (Contents[index].Vial == EBonus::None)
                Utils::Fade(*Block->Child(index), 1, 0, Seconds);
    }

    void s_ModuleCraftWeapon::Plus()
    {
        // A step up needs a point in the pool, while a step down gives one back, even below zero.
        // Lowering one stat can thus pay for raising another.
        if (CraftWeaponController::I->dopProk >= 1 && countPlusMinus < WeaponCraft::MostSteps)
            Tune(1);
    }

    void s_ModuleCraftWeapon::Minus()
    {
        if (countPlusMinus > -WeaponCraft::MostSteps)
            Tune(-1);
    }

    void s_ModuleCraftWeapon::Tune(int step)
    {
        countPlusMinus += step;
        // The bar shows the distance from zero and the colour its direction. If MostSteps were 5,
        // both 2 and -2 would fill 0.4 of it.
        fill->FillAmount = static_cast<float>(std::abs(countPlusMinus)) / WeaponCraft::MostSteps;
        fill->Color = countPlusMinus < 0 ? Down : Up;
        SetParam();
        CraftWeaponController::I->dopProk -= step;
        CraftWeaponController::I->ShowProk();
    }
}
