#pragma once

#include <vector>

#include "client/socialmap/ImageInformerController.h"
#include "client/socialmap/widgets/TestSnap.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct BaseEquipment;
}

namespace Trelvane::Client
{
    // A list of things of which one is chosen, and how many of it; or, as a pack, how many of each.
    struct MenuResourceController : SnapMenu
    {
        using Item = Ref<AnyItem>;

        Required<Object> ButtonsRoot;
        Required<ImageInformerController> ButtonsPrefab;
        Color ColorText;
        Required<Button> ButtonPlus;
        Link<Object> Nothing; // in place of an empty list

        FIELDS_AFTER(SnapMenu, ButtonsRoot, ButtonsPrefab, ColorText, ButtonPlus, Nothing)

        PoolInstancer<Item, ImageInformerController> Buttons;
        int Pos = 0; // the chosen one
        int CountIntMaterial = 1;
        bool left_right = false; // no more than there are
        bool IsPack = false;
        std::vector<int> countItem; // of a pack

        void Show(const std::vector<Item>& items, bool pos, bool packs);
        void Metod(int i) override;
        void ClickPlus();
        Item Chosen() const; // none when there is nothing to choose
        Item GetData();      // the chosen amount of it, which leaves the list
        std::vector<AnyItem> GetItems();

    protected:
        bool HasChoice() const { return Pos >= 0 && Pos < std::ssize(Buttons.Sources); }
        std::string FirstText(const AnyItem& item) const;
        std::string AmountText(int amount, const AnyItem& item) const;
        void CheckPlus();
    };

    // The same with a list of equipment in its place, of which nothing is counted.
    struct MenuInventarController final : MenuResourceController
    {
        FIELDS_AFTER(MenuResourceController)

        PoolInstancer<Ref<BaseEquipment>, ImageInformerController> ButtonsEquipment;
        bool ResOrEquip = false;

        void Show(const std::vector<Item>& items, bool pos);
        void Show(const std::vector<Ref<BaseEquipment>>& items);
        void Metod(int i) override;
    };
}
