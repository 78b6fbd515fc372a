/*
 * Turns a page id into a window on the world screen. A table pairs an id with a window name and a
 * form, and the form decides which row of categories stands beside the window, or that it lies
 * over what is there. A request for a page checks that its template exists, goes through
 * AfterChat, and sets the status in UIController; ShowShop then reads the page back from
 * UIController, so the status has to be set before it runs. Requests with a second step, such as a
 * bonus to point out or a page to turn, ask for the page first and act on its window later.
 */
#include "client/ui/world/UIPlayController.h"

#include "client/base/landing/CapsuleManager.h"
#include "client/base/stock/CollectionsUIController.h"
#include "client/base/stock/ElementsUIController.h"
#include "client/base/windows/CapsulesUIController.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/shop/BonusesUIController.h"
#include "client/lobby/shop/KristallBoxController.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/lobby/shop/ShopUIController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/widgets/CurrenciesGroupController.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusData.h"
#include "common/player/bonuses/BonusType.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/EBuilding.h"

// The pages of shops, deliveries and buildings.

namespace Trelvane::Client
{
    namespace
    {
        // How a window is put on the screen. ShowShop picks its way by this, and the row in the
        // table is the one place to change when a page should stand differently.
        enum class EForm
        {
            Delivery, // in the slot, beside the row of deliveries
            Goods,    // the same with the shop's row
            Shop,     // and is told its page when it has come
            Alone,
            Overlay, // at once, over whatever is there
            Buildings
        };

        // One row of the table. Window may be null only together with the form Buildings, because
        // ShowShop looks up the windows of the other forms by this name.
        struct Page
        {
            ESubScreen Id;
            const char* Window;
            EForm Form;
        };

        // clang-format off
        constexpr Page Pages[]{
            {ESubScreen::ShopDefence,       "DefenceUIController",          EForm::Buildings},
            {ESubScreen::ShopEconomy,       "DefenceUIController",          EForm::Buildings},
            {ESubScreen::ShopCapsules,      "CapsulesUIController",         EForm::Buildings},
            {ESubScreen::ShopFlags,         "CapsulesUIController",         EForm::Buildings},
            {ESubScreen::OuterRestore,      nullptr,                        EForm::Buildings},
            {ESubScreen::ShopImperiumInfo,  "ImperiumInfoUIController",     EForm::Overlay},
            {ESubScreen::ShopScienceTree,   "ProgressTreeUIController",     EForm::Overlay},
            {ESubScreen::ShopFastBonuses,   "FastBonusesUIController",      EForm::Overlay},
            {ESubScreen::ShopFastResources, "FastResourcesUIController",    EForm::Overlay},
            {ESubScreen::ShopOperations,    "OperationsUIController",       EForm::Overlay},
            {ESubScreen::TutorialSkip,      "TutorialSkipController",       EForm::Overlay},
            {ESubScreen::ShopAllies,        "AllyUIController",             EForm::Delivery},
            {ESubScreen::ShopDrones,        "DronsUIController",            EForm::Delivery},
            {ESubScreen::ShopElements,      "ElementsUIController",         EForm::Delivery},
            {ESubScreen::ShopCollections,   "CollectionsUIController",      EForm::Delivery},
            {ESubScreen::ShopUnlock,        "UnlockUIController",           EForm::Delivery},
            {ESubScreen::ShopBonus,         "BonusesUIController",          EForm::Goods},
            {ESubScreen::ShopSettings,      "SettingsController",           EForm::Goods},
            {ESubScreen::ShopGems,          "ShopUIController",             EForm::Shop},
            {ESubScreen::ShopGold,          "ShopUIController",             EForm::Shop},
            {ESubScreen::ShopEssentials,    "ShopUIController",             EForm::Shop},
            {ESubScreen::ShopFeatured,      "ShopUIController",             EForm::Shop},
            {ESubScreen::ShopPacks,         "ShopPacksUIController",        EForm::Shop},
            {ESubScreen::ShopStarterPacks,  "ShopStarterPacksUIController", EForm::Shop},
            {ESubScreen::ShopPremium,       "ShopPremiumUIController",      EForm::Shop},
            {ESubScreen::OuterMarket,       "MarketUIController",           EForm::Alone},
        };
        // clang-format on

        Page PageOf(ESubScreen id)
        {
            // The first row with this id wins, so a second row for the same id would never be
            // read.
            const auto found = std::ranges::find(Pages, id, &Page::Id);
            if (found != std::end(Pages))
                return *found;
            // The returned row keeps the id that was asked for and borrows just the window and the
            // form. The shop is therefore told an id that has no row, and not one of its own
            // categories.
            Log::Error(fmt::format("the page {} has no row: the shop opens in its place", NameOf(id)));
            return {id, "ShopUIController", EForm::Shop};
        }
    }

    // An id without a row is judged by the shop's template, since PageOf answers with that window,
    // and the question leaves an error in the log.
    bool UIPlayController::HasPage(ESubScreen page)
    {
        const auto* window = PageOf(page).Window;
        // The null test comes first, because a null pointer must not be added to a string.
        // OuterRestore, which has no window, thus counts as present.
        return !window || Templates::Exists(std::string(UIObjects::Path) + window);
    }

    // Nothing happens when the template is missing. Otherwise the opening is handed to AfterChat,
    // so a caller must not count on the window being there when this returns; those below wait by
    // a delay or a condition.
    void UIPlayController::ShowShopWithCategory(ESubScreen page)
    {
        if (HasPage(page))
            AfterChat([this, page] { ShowShopWithCategoryClickFunction(page); });
    }

    void UIPlayController::OnShopSubCategoryClick(ESubScreen page)
    {
        // The group is static and keeps what ShowShopBonus last put there. Without this reset, a
        // tap on the plain category would open the bonuses with that old group.
        BonusesUIController::Group = EBonusGroup::None;
        ShowShopWithCategory(page);
    }

    // The test for OuterBuild needs the page that is being left, so it stands before SetStatus.
    // Going from OuterBuild to another page of buildings, such as ShopDefence, skips the clean-up
    // here, and ShowBuilds cancels the capsule instead.
    void UIPlayController::ShowShopWithCategoryClickFunction(ESubScreen page)
    {
        // Whoever goes to buy what his building lacks comes back to the plain world.
        if (UIController::I->PageBelowHints() == ESubScreen::OuterBuild && PageOf(page).Form != EForm::Buildings)
        {
            CapsuleManager::I->Cancel();
            HideGrid();
            SetCameraMode(IsOnlyFollowMode() ? ECameraMode::FollowMode : ECameraMode::TacticMode); // back to the hero
        }
        UIController::I->SetStatus(page);
        RightCategoryButtonsContoller::I->SelectButtons(page);
        ShowShop();
    }

    void UIPlayController::ShowShop()
    {
        HideOthers();
        const auto page = PageOf(UIController::I->PageBelowHints());
        // These leave before the lookup by name: OuterRestore has no name to look up, and the
        // others get their windows from typed getters and need a group as well.
        if (page.Form == EForm::Buildings)
            return ShowBuildingsPage(page.Id);
        auto& window = UIObjects::Named(page.Window);
        switch (page.Form)
        {
        case EForm::Delivery: return Show(window, DeliverySubCategoryes, nullptr);
        case EForm::Goods: return Show(window, ShopSubCategoryes, nullptr);
        case EForm::Overlay: return ShowOverlay(window);
        case EForm::Shop:
            // The id is copied because the local page is gone if the function runs after this
            // method has returned. Windows of this form have to carry a ShopUIController, the
            // packs and the premium page included, as the call goes through it.
            return Show(window, ShopSubCategoryes, [shop = Link(window.GetComponent<ShopUIController>()), id = page.Id]
                        { shop->ShowShopSubCategory(id); });
        // Alone is what is left for this branch, Buildings having returned above. It takes the
        // slot with no row beside it and nothing to be told.
        default: return Show(window, nullptr, nullptr);
        }
    }

    // It closes alone and has its own way out: a window left below it, or about to open there, would have none.
    void UIPlayController::ShowOverlay(Object& panel)
    {
        // The same panel asked for twice is left standing. Another window has to be hidden before
        // currentUI_ is changed below, because afterwards nothing here would lead to it any more.
        if (currentUI_ && currentUI_ != &panel)
        {
            if (auto* helper = currentUI_->GetComponent<WindowShowHideHelper>())
                helper->Hide(nullptr);
            else
                currentUI_->SetActive(false);
        }
        if (auto* helper = panel.GetComponent<WindowShowHideHelper>()) // he may have closed it just now
            helper->Stay();
        panel.SetActive(true);
        HideUI(false, false);
        currentUI_ = &panel;
        CurrenciesGroup->Show(UIController::I->NeedShowCurrencies());
    }

    // ---- buildings ----

    void UIPlayController::ShowBuildingsPage(ESubScreen page)
    {
        if (page == ESubScreen::OuterRestore)
            return ShowRestorePage();
        if (page == ESubScreen::ShopCapsules)
            return ShowCapsules(EBuildingGroup::Capsules);
        // ShopDefence and ShopEconomy share one window and differ by group: the first gives
        // Defence, the second Upgrades.
        if (page != ESubScreen::ShopFlags)
            return ShowBuilds(page == ESubScreen::ShopDefence ? EBuildingGroup::Defence : EBuildingGroup::Upgrades);
        // Flags stand in the capsules' window under another group. They do not go through
        // ShowBuilds, so neither the cancelling nor the row of building categories follows from
        // here, as it does for ShopCapsules.
        const auto window = UIObjects::Capsules();
        window->Show(EBuildingGroup::Flags);
        HideCurrentUIAndShowNew(&window->GetObject());
    }

    void UIPlayController::ShowBuilds(EBuildingGroup group)
    {
        const auto window = UIObjects::Defence();
        window->Show(group);
        ShowBuilds(window->GetObject());
        // This goes with the defence window; ShowCapsules makes no such call.
        AudioTheme::Build();
    }

    void UIPlayController::ShowCapsules(EBuildingGroup group)
    {
        const auto window = UIObjects::Capsules();
        window->Show(group);
        ShowBuilds(window->GetObject());
    }

    // The common last step of the defence and the capsule windows, which already know their group
    // by now. The check lets a window open even when there is no CapsuleManager to cancel
    // anything.
    void UIPlayController::ShowBuilds(Object& window)
    {
        HideCurrentUIAndShowNew(&window);
        if (CapsuleManager::I)
            CapsuleManager::I->Cancel();
        HideCategoryesAndShowSub(BuildingsSubCategoryes);
    }

    // No window: the ghosts of what once stood on the map are tapped in the world itself.
    void UIPlayController::ShowRestorePage()
    {
        HideCurrentUIAndShowNew(nullptr);
        HideCategoryesAndShowSub(BuildingsSubCategoryes);
        // Taps are meant for the land here and not for a window.
        Blocker->SetActive(false);
        CapsuleManager::I->ShowTemplateBuildings();
        // By way of ShowShopWithCategory the status has been set already; a direct call relies on
        // this line.
        UIController::I->SetStatus(ESubScreen::OuterRestore);
        UIImages::I->ShowTerraRewards();
    }

    // ---- pages with a second step ----

    void UIPlayController::ShowShopBonus(EBonus bonus, EBonusGroup group)
    {
        // Set before the page is asked for, so that the group is in place whenever the window
        // opens.
        BonusesUIController::Group = group;
        ShowShopWithCategory(ESubScreen::ShopBonus);
        // The half second runs from the request and not from the moment the window is there. It
        // gives the window time to open before one of its bonuses is pointed out.
        Dock::SetDelay(this, 0.5f, [bonus] { UIObjects::Bonuses()->Miganie(bonus); });
    }

    void UIPlayController::ShowShopCollections(int level)
    {
        constexpr float opening = 0.5F;

        ShowShopWithCategory(ESubScreen::ShopCollections);
        // Levels start at one: 0 and -3 both select 1, while 4 stays 4.
        Delay(opening, [level] { UIObjects::Collections()->Select(std::max(level, 1)); });
    }

    // They stand on the second page of the essentials.
    void UIPlayController::OnShopRescueCapsulesClick()
    {
        ShowShopWithCategory(ESubScreen::ShopEssentials);
        // A condition and not a delay, because a page turned too early would belong to another
        // category.
        Dock::DoWhen(
            this,
            []
            {
                const auto shop = UIObjects::Loaded<ShopUIController>();
                // The order of the tests counts: the shop may not be loaded yet, then it may still
                // hold another category, and its page text may not be up yet even when the
                // category is right.
                return shop && shop->Category == ESubScreen::ShopEssentials && shop->PageText->IsActive();
            },
            [] { UIObjects::Shop()->OnShopNextPageClick(); });
    }

    // The status is left alone here, so the caller sets it first, as ShowElementsForFlag does.
    void UIPlayController::ShowElements()
    {
        HideCurrentUIAndShowNew(&UIObjects::Elements()->GetObject());
    }

    void UIPlayController::ShowElementsForFlag(const Ref<Building>& flag)
    {
        SetNormalMode();
        UIController::I->SetStatus(ESubScreen::ShopElements);
        ShowElements();
        UIObjects::Elements()->ShowForFlag(flag);
    }

    void UIPlayController::KristallButtonClick()
    {
        ShowWindow(ESubScreen::OuterKristall, UIObjects::KristallBoxController()->GetObject());
    }

    // ---- what the player lacks ----

    bool UIPlayController::DoUskor(EBonus bonus, const Action& onOk, bool sounded)
    {
        return DoUskor(bonus, 0, onOk, sounded);
    }

    // True means that the use was sent, not that the server agreed. With a count of 0 the shop
    // opens on this bonus, onOk is not called and the answer is false; from 1 upwards the bonus is
    // used.
    bool UIPlayController::DoUskor(EBonus bonus, int dopId, const Action& onOk, bool sounded)
    {
        if (PlayerModel::I->Player->Bonuses.Count(bonus) < 1)
        {
            ShowShopBonus(bonus, BonusData::Type(bonus).Group);
            return false;
        }
        ServerController::Game->SendUseBonus(bonus, dopId);
        // The sound waits for the reply and stays away when that says no. The call of onOk below
        // does not wait, and onOk may be empty.
        if (sounded) // the reward is heard once it is his
            ReplyWait::Begin(*this, OperationCode::UseBonus,
                             [](bool isDone)
                             {
                                 if (isDone)
                                     AudioCollection::CraftReward();
                             });
        if (onOk)
            onOk();
        return true;
    }

    // A count of 0 means that nothing is lacking: a tap on full health opens nothing, while 30
    // missing points offer 30 of Life. In battle no offer opens, whatever the count.
    void UIPlayController::Buy(ECurrency resource, int count)
    {
        if (count != 0 && !PlayerLinks::IsBattle)
            PremiumShopController::I().Show(resource, count, nullptr);
    }

    void UIPlayController::OnLifeClick()
    {
        Buy(ECurrency::Life, PlayerModel::I->Player->Currencies.GetNotEoughtHealth());
    }
}
