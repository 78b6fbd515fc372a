/*
 * Lets the player choose goods and an amount from a row of buttons. In single mode one position is
 * chosen and one amount counted; in pack mode every item has its own count, starting at 0. Show
 * sets the mode and fills the buttons, Metod moves the choice, ClickPlus raises the amount, and
 * CheckPlus then decides whether it may rise further. GetData reads the single choice, GetItems
 * the pack. The inventory variant adds a list of equipment, for which choosing is switched off.
 */
#include "client/socialmap/menus/MenuResourceController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseEquipment.h"

namespace Trelvane::Client
{
    RECORDS(MenuResourceController, MenuInventarController)

    std::string MenuResourceController::AmountText(int amount, const AnyItem& item) const
    {
        // Where the stock is a limit it is shown too, as in 2/5; otherwise the amount stands
        // alone.
        return IsPack || left_right ? fmt::format("{}/{}", amount, item.Count) : std::to_string(amount);
    }

    std::string MenuResourceController::FirstText(const AnyItem& item) const
    {
        return AmountText(IsPack ? 0 : 1, item);
    }

    MenuResourceController::Item MenuResourceController::Chosen() const
    {
        return HasChoice() ? Buttons.Sources[static_cast<size_t>(Pos)] : nullptr;
    }

    void MenuResourceController::Show(const std::vector<Item>& items, bool pos, bool packs)
    {
        // The choice is kept while there is enough of it.
        const auto before = Chosen();
        // The old choice was taken before ShowAll replaces the sources, and is sought by equality
        // because its position may have changed. Without an old choice nothing matches.
        const auto again =
            std::ranges::find_if(items, [&](const Item& item) { return before && item->IsEqual(*before); });
        const bool isKept = again != items.end();
        Pos = isKept ? static_cast<int>(again - items.begin()) : 0;
        // With a limit, the kept amount shrinks to the stock but not below 1: 7 chosen with 4 left
        // gives 4. Without a limit it stays at 7, and a new choice starts at 1.
        CountIntMaterial = !isKept ? 1 : pos ? std::clamp((*again)->Count, 1, CountIntMaterial) : CountIntMaterial;

        IsPack = packs;
        // One zero per item in pack mode; in single mode the list is empty, which makes GetItems
        // return nothing.
        countItem.assign(packs ? items.size() : 0, 0);
        left_right = pos;
        Buttons.ShowAll(items, *ButtonsPrefab, *ButtonsRoot,
                        [&, index = 0](const Item& item, ImageInformerController& view) mutable
                        {
                            view.Show(FirstText(*item), ImageExt::GetSprite(*item), ColorText,
                                      [this, at = index++]
                                      {
                                          if (testSnap)
                                              testSnap->ToCenter(at);
                                          else
                                              Metod(at);
                                      });
                        });
        // The rows were all filled with the starting amount, so the chosen one is corrected to the
        // amount that was kept.
        if (!IsPack && HasChoice())
            Buttons.Instances[static_cast<size_t>(Pos)]->Updates(AmountText(CountIntMaterial, *Chosen()));
        if (testSnap)
            testSnap->indexMinDist = Pos;
        if (Nothing)
            Nothing->SetActive(items.empty());
        SetActive(true);
        SceneComponentsExt::SetOnClick(*ButtonPlus, [this] { ClickPlus(); });
        CheckPlus();
    }

    void MenuResourceController::Metod(int i)
    {
        if (i < 0 || i >= std::ssize(Buttons.Sources))
            return;
        if (!IsPack)
        {
            // The row being left goes back to its starting text, which has to happen while Pos
            // still points at it. Packs keep their counts when the choice moves.
            CountIntMaterial = 1;
            if (HasChoice())
                Buttons.Instances[static_cast<size_t>(Pos)]->Updates(
                    FirstText(*Buttons.Sources[static_cast<size_t>(Pos)]));
        }
        Pos = i;
        CheckPlus();
    }

    void MenuResourceController::ClickPlus()
    {
        if (!HasChoice())
            return;
        const auto at = static_cast<size_t>(Pos);
        // Nothing is checked against the stock here; CheckPlus disables the button once the limit
        // is reached.
        const int count = IsPack ? ++countItem[at] : ++CountIntMaterial;
        Buttons.Instances[at]->Updates(AmountText(count, *Buttons.Sources[at]));
        CheckPlus();
    }

    void MenuResourceController::CheckPlus()
    {
        if (!HasChoice())
        {
            ButtonPlus->IsInteractable = false;
            return;
        }
        const auto at = static_cast<size_t>(Pos);
        const int held = Buttons.Sources[at]->Count;
        // With 3 in stock, a pack or a limited choice stops at 3; an unlimited choice can always
        // grow.
        ButtonPlus->IsInteractable = IsPack ? countItem[at] < held : !left_right || CountIntMaterial < held;
    }

    MenuResourceController::Item MenuResourceController::GetData()
    {
        const auto chosen = Chosen();
        return chosen ? MakeRef<AnyItem>(chosen->TakePart(CountIntMaterial)) : nullptr;
    }

    std::vector<AnyItem> MenuResourceController::GetItems()
    {
        std::vector<AnyItem> items;
        // Counts and sources share their positions, and items left at 0 are skipped.
        for (size_t i = 0; i < countItem.size(); ++i)
            if (countItem[i] > 0)
                items.push_back(Buttons.Sources[i]->TakePart(countItem[i]));
        return items;
    }

    void MenuInventarController::Show(const std::vector<Item>& items, bool pos)
    {
        ResOrEquip = false;
        MenuResourceController::Show(items, pos, false);
    }

    void MenuInventarController::Show(const std::vector<Ref<BaseEquipment>>& items)
    {
        ResOrEquip = true;
        // Equipment has a pool of its own, so the sources and the choice of the resource list stay
        // untouched.
        ButtonsEquipment.ShowAll(items, *ButtonsPrefab, *ButtonsRoot,
                                 [&, index = 0](const auto& item, ImageInformerController& view) mutable
                                 {
                                     view.Show("1", ImageExt::GetSprite(item.get()), ColorText,
                                               [this, at = index++]
                                               {
                                                   if (testSnap)
                                                       testSnap->ToCenter(at);
                                               });
                                 });
        SetActive(true);
    }

    void MenuInventarController::Metod(int i)
    {
        // Positions in equipment mode belong to the other pool; passed on, they would change the
        // choice among the resources.
        if (!ResOrEquip)
            MenuResourceController::Metod(i);
    }
}
