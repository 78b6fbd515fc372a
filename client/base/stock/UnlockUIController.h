/*
 * Holds the state and the views of the unlock window. The window turns player data into UnlockItem
 * values and gives them to pooled cards; a card's info button leads back to ShowInfo, which fills
 * the two BonusFindController halves. Which page is open, and where Back leads, is kept in
 * CurrentView and PrevView.
 */
#pragma once

#include "client/lobby/rewards/LootboxInfoController.h"
#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // Declared by name only; the code that uses their members includes their headers.
    struct CollectionItemController;
    struct TwoTextButtonController;

    // What a bonus is, and in which locations it is found.
    struct BonusFindController : Component
    {
        Required<Text> Info;
        // Written with its namespace because the field has the same name as the type and would
        // hide it inside this struct.
        Required<Platform::Image> Image;
        int TitleFontSize = 40;

        FIELDS_AFTER(Component, Info, Image, TitleFontSize)

        void Show(EBonus bonus);
    };

    // A snapshot made for one redraw: Has doesn't follow a later purchase, so the list is built
    // again after an update.
    struct UnlockItem
    {
        AnyItem Item;
        BonusCostUnlock Unlock;
        bool Has = false;
    };

    // Something to unlock, and its two prices.
    struct UnlockItemController : Component
    {
        Required<Image> MainImage, Price1Image, Price2Image;
        Required<Text> NameText, Price1Text, Price2Text;
        Required<Object> Prices;
        Required<Button> BuyButton, OpenInfoButton;
        Required<LootboxInfoController> Info; // what it is

        FIELDS_AFTER(Component, MainImage, Price1Image, Price2Image, NameText, Price1Text, Price2Text, Prices,
                     BuyButton, OpenInfoButton, Info)

        void Show(const UnlockItem& entry);
        void ShowBuy(const BonusCostUnlock& price);
    };

    // The unlock bonuses that he holds, and the allies, buildings and targets that they open.
    struct UnlockUIController : Component
    {
        // PrevView remembers a single step. It is a list only while the info page is open, and
        // Collection otherwise.
        EUnlockGroup CurrentView = EUnlockGroup::Collection, PrevView = EUnlockGroup::Collection;
        Required<TwoTextButtonController> UnlockAllyButton, UnlockTargetButton, UnlockBuildButton;
        Required<Object> BackButton, CollectionGroup, UnlockGroup, InfoRoot, Root, CollectionRoot, UnlockRoot;
        Required<Text> Nothing; // how one comes to the first
        Required<CollectionItemController> CollectionPrefab;
        Required<UnlockItemController> UnlockPrefab;
        Required<BonusFindController> Bonus1, Bonus2;

        FIELDS_AFTER(Component, UnlockAllyButton, UnlockTargetButton, UnlockBuildButton, BackButton, CollectionGroup,
                     UnlockGroup, InfoRoot, Root, CollectionRoot, UnlockRoot, Nothing, CollectionPrefab, UnlockPrefab,
                     Bonus1, Bonus2)
        OPERATIONS(&UnlockUIController::OnBackClick)

        void Show(EUnlockGroup group);
        void ShowInfo(const BonusCostUnlock& price);
        // From the info page this returns to the list it was opened from, and from a list to the
        // collection.
        void OnBackClick() { Show(PrevView); }
        static std::string GetText(EUnlockGroup group);

        void OnEnable() override;

    private:
        void Redraw();
        void ShowBonuses();

        // Besides the views, the pools keep in Sources what was shown last. Redraw orders by it,
        // and Show empties it to sort afresh.
        PoolInstancer<PlayerBonus, CollectionItemController> collections_;
        PoolInstancer<UnlockItem, UnlockItemController> unlocks_;
    };
}
