/*
 * Switches the hero menu between its pages: the hero's, the crafting ones and the map. SetView is
 * the centre: it settles CurrentView first, then redraws tabs, halves and title from it, and at
 * the end reports the page and asks the advisor for its tip. A click on a tab comes to SetView
 * through OnMenuButtonsClick. Apart from the map's, halves are cloned when first shown and
 * afterwards only switched on and off. Tabs are matched to pages by number, so the order of
 * ESubScreen, the captions, the sprites and the buttons must agree.
 */
#include "client/heroes/menu/LeftPanelController.h"

#include <algorithm>
#include <array>
#include <string>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/craft/precraft/s_UIPreCraft.h"
#include "client/heroes/menu/InnerUIController.h"
#include "client/heroes/menu/NavigationTopPanelController.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/LeagueData.h"
#include "common/texts/GameTexts.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(PageTab, LeftPanelController)

    namespace
    {
        using Page = ESubScreen;

        bool IsHeroPage(Page page)
        {
            // Relies on the hero pages standing in one unbroken run in ESubScreen.
            return page >= Page::InnerOutfit && page <= Page::InnerAuction;
        }

        bool IsCraftPage(Page page)
        {
            return page >= Page::InnerCraftTasks && page <= Page::InnerCraftRules;
        }

        // The levels from which the pages are open.
        int LockInnerCategory(Page page)
        {
            switch (page)
            {
            case Page::InnerInventory: return 3;
            case Page::InnerAuction: return 4;
            case Page::InnerStats: return 6;
            case Page::InnerAbility:
            case Page::InnerClasses: return 13;
            default: return 0;
            }
        }

        int LockCraftCategory(Page page)
        {
            switch (page)
            {
            case Page::InnerCraftCrafting:
            case Page::InnerCraftElements:
            case Page::InnerCraftRules: return 7;
            case Page::InnerCraftMelting: return 12;
            case Page::InnerCraftFiring: return 13;
            default: return 0;
            }
        }

        void ShowHalf(Link<Object>& half, const std::string& path, Object& parent, bool show)
        {
            // A half that has never been shown isn't made just to be hidden.
            if (show && !half)
                half = Clone(Templates::Find(path), {.Parent = &parent});
            Client::Show(half, show);
        }
    }

    // Gives the level that a locked page needs, or 0 for an open one: a hero of level 5 gets 6 for
    // InnerStats, one of level 6 gets 0. The result serves both as a test and as the number on the
    // lock. With IsLockEnabled off, pages are open at any level.
    int LeftPanelController::GetLockLevel(ESubScreen view)
    {
        const int level = IsHeroPage(view) ? LockInnerCategory(view) : LockCraftCategory(view);
        return MainConstants::IsLockEnabled && PlayerModel::I->Character->Level < level ? level : 0;
    }

    void LeftPanelController::OnWake()
    {
        I = this;
        // Tabs are counted from 1 in OnMenuButtonsClick, which takes the 1 off again.
        for (int tab = 0; tab < std::ssize(ButtonsToogle); ++tab)
            ButtonsToogle[static_cast<size_t>(tab)]->Toggle->OnChange.Add(this, [this, tab](bool)
                                                                          { OnMenuButtonsClick(tab + 1); });

        PlayerModel::I->OnUpdateCharacter.Add(this,
                                              [this] // another hero has other locks
                                              {
                                                  if (curCategory_ != EScreen::None)
                                                      ShowTabs();
                                              });

        // The menu opens on the page that it was opened for.
        const auto wanted = UIController::I ? UIController::I->PageBelowHints() : Page::None;
        // Only the memory is set here; SetView opens the page when it is called with None. A
        // locked page is passed over and the former choice stays.
        if (IsHeroPage(wanted) && GetLockLevel(wanted) == 0)
            prevView_ = wanted;
        if (IsCraftPage(wanted) && GetLockLevel(wanted) == 0)
            craftPrevView_ = wanted;
    }

    ESubScreen LeftPanelController::PageOf(int tab) const
    {
        // The first page of the category plus the tab: 1 is the page after InnerOutfit among the
        // hero's, or after InnerCraftTasks in crafting.
        return static_cast<Page>(
            ToNumber(curCategory_ == EScreen::InnerUI ? Page::InnerOutfit : Page::InnerCraftTasks) + tab);
    }

    void LeftPanelController::OnMenuButtonsClick(int view)
    {
        const auto page = PageOf(view - 1);
        // The click has already changed the toggle, so ShowTabs has to set it right.
        if (curCategory_ == EScreen::None || page == CurrentView)
            return ShowTabs(); // the open tab stays on

        AudioCollection::UiTab();
        SetView(curCategory_, page, false);
        if (!IsCraftPage(page) || !s_UIPreCraft::I)
            return;
        s_UIPreCraft::I->SwichView(page);
        s_UIPreCraft::ThemeChange(page);
    }

    void LeftPanelController::SetView(EScreen category, ESubScreen view, bool forceResetCraft)
    {
        I = this;
        // Once cleared, the flag makes the next craft page call ThemeChange again below.
        IsCraftInit = IsCraftInit && !forceResetCraft;
        curCategory_ = category;
        // Each category remembers its last page: InnerUI with None after InnerStats opens
        // InnerStats again. The map has no memory and must not overwrite the craft one, which last
        // refers to in that case.
        auto& last = category == EScreen::InnerUI ? prevView_ : craftPrevView_;
        if (view != Page::None && category != EScreen::InnerMap)
            last = view;
        CurrentView = category == EScreen::InnerMap ? Page::InnerMap : last;

        ShowTabs();
        ShowHalves();
        ShowTitle();
        ResetCenterView();
        // The exchange runs only for a craft page, so visits to other pages don't use the flag up.
        if (IsCraftPage(CurrentView) && !std::exchange(IsCraftInit, true))
            s_UIPreCraft::ThemeChange(CurrentView);
        UIController::I->SetStatusFastAndSend(CurrentView);
        // It comes after ShowHalves, which switches on the new page and with it the tags that the
        // tip labels stand beside.
        InnerUIController::I->Helper->CheckNeedForHint(NameOf(CurrentView));
    }

    void LeftPanelController::ShowTabs()
    {
        using T = TextResource;
        const bool isHero = curCategory_ == EScreen::InnerUI;
        const auto captions = isHero ? std::array{T::Профиль, T::Статы, T::Абилки, T::Классы, T::Инвентарь, T::Рынок}
                                     : std::array{T::Пазлы, T::Крафт, T::Ковка, T::Обжиг, T::Элементы, T::Перки};
        ButtonsGroup->SetActive(CurrentView != Page::InnerMap);
        // There are six captions, read with at(), so a seventh button would throw.
        for (size_t i = 0; i < ButtonsToogle.size(); ++i)
        {
            auto& tab = *ButtonsToogle[i];
            const auto page = PageOf(static_cast<int>(i));
            const int level = GetLockLevel(page);
            tab.Icon->Sprite = (isHero ? HeroButtonSprites : CraftButtonSprites).at(i);
            tab.Icon->SetActive(level == 0);
            tab.Caption->Content = captions.at(i);
            tab.Lock->SetActive(level > 0);
            tab.LockText->Content = fmt::format("{}\u00a0{}", T::LVL, level);
            tab.Toggle->SetInteractable(level == 0);
            // Silently, since OnChange would call OnMenuButtonsClick and come back here.
            tab.Toggle->SetSilently(page == CurrentView);
        }
    }

    void LeftPanelController::ShowHalves()
    {
        const auto left = [this](Link<Object>& half, const char* name, bool show)
        { ShowHalf(half, std::string(UIObjects::InnerUIPath) + name, *LeftHalves, show); };
        const auto centre = [this](Link<Object>& half, const char* name, bool show)
        { ShowHalf(half, std::string(UIObjects::InnerUIPath) + name, *CenterHalves, show); };
        const auto page = CurrentView;
        const bool isArmory = page == Page::InnerInventory || page == Page::InnerAuction;

        ShowCraft(IsCraftPage(page));
        left(LeftOverview, "LeftOverview", page == Page::InnerOutfit || page == Page::InnerStats);
        centre(CenterOverview, "CenterOverview", page == Page::InnerOutfit);
        UIObjects::ShowLocationsMap(CenterHalves, LeftHalves, page == Page::InnerMap, false);
        // The map of a location takes the panel's room too, and must not hide the way to its places.
        const auto& above = page == Page::InnerMap ? LeftHalves : CenterHalves;
        // The whole container goes last among its siblings, so halves cloned into it below come
        // along.
        above->SetSiblingIndex(above->Parent()->ChildCount());
        centre(CenterStats, "CenterStats", page == Page::InnerStats);
        left(LeftArmory, "LeftArmory", isArmory);
        centre(CenterArmory, "CenterArmory", isArmory);
        centre(CenterAbilities, "CenterAbilities", page == Page::InnerAbility);
        left(LeftAbilities, "LeftAbilities", page == Page::InnerAbility);
        centre(CenterClasses, "CenterClasses", page == Page::InnerClasses);
        left(LeftClasses, "LeftClasses", page == Page::InnerClasses);
    }

    void LeftPanelController::ShowCraft(bool show)
    {
        ShowHalf(LeftCraftGroup, "UI/Craft/LeftCraft", *LeftHalves, show);
        // The craft pages share one pair of halves, so TargetGroup is switched by page: on for
        // three of them, off for the others.
        if (show && s_UIPreCraft::I)
        {
            s_UIPreCraft::I->TargetGroup->SetActive(CurrentView == Page::InnerCraftCrafting ||
                                                    CurrentView == Page::InnerCraftElements ||
                                                    CurrentView == Page::InnerCraftRules);
        }
        ShowHalf(CenterCraftGroup, "UI/Craft/CenterCraft", *CenterHalves, show);
    }

    void LeftPanelController::ShowTitle()
    {
        auto& bar = *NavigationTopPanelController::I;
        bar.CommonTitle->SetActive(true);
        // On the map the number of the current league stands in place of the page's name.
        bar.HeroTitleText->Content = CurrentView == Page::InnerMap
                                         ? fmt::format("{0} {1}", TextResource::Лига, LeagueData::CurrentLeague->Number)
                                         : TextLocalExt::Name(CurrentView);
    }

    void LeftPanelController::ResetCenterView()
    {
        // The message goes by name to the centre halves that are on; those hidden or not yet
        // cloned are skipped. The craft half isn't in the list.
        for (const auto& half : {CenterOverview, CenterStats, CenterAbilities, CenterClasses, CenterArmory})
            if (half && half->IsActive())
                half->Send("ResetView");
    }
}
