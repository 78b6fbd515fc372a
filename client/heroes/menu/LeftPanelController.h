#pragma once

#include <vector>

#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The tab of one page.
    struct PageTab : Component
    {
        Required<Platform::Toggle> Toggle;
        Required<Image> Icon;
        Required<Text> Caption;
        Required<Object> Lock;
        Required<Text> LockText;

        FIELDS_AFTER(Component, Toggle, Icon, Caption, Lock, LockText)
    };

    // The six pages of a section of the hero menu. Each has a left half and a centre half, which are loaded when they
    // are first shown and only hidden afterwards.
    struct LeftPanelController : Component
    {
        static inline Link<LeftPanelController> I;

        Required<Object> ButtonsGroup;
        std::vector<Required<PageTab>> ButtonsToogle;
        std::vector<Ref<Sprite>> HeroButtonSprites, CraftButtonSprites;
        Required<Object> LeftHalves, CenterHalves;

        FIELDS_AFTER(Component, ButtonsGroup, ButtonsToogle, HeroButtonSprites, CraftButtonSprites, LeftHalves,
                     CenterHalves)

        Link<Object> LeftOverview, CenterOverview, CenterStats, LeftArmory, CenterArmory, CenterAbilities,
            LeftAbilities, CenterClasses, LeftClasses, LeftCraftGroup, CenterCraftGroup;
        bool IsCraftInit = false; // the craft's pages have their colours
        ESubScreen CurrentView = ESubScreen::None;

        // None is the page that the section showed last.
        void SetView(EScreen category, ESubScreen view, bool forceResetCraft);
        void OnMenuButtonsClick(int view); // 1 to 6

        static int GetLockLevel(ESubScreen view); // that the hero has yet to reach; 0 for an open page

        void OnWake() override;

    private:
        void ShowTabs();
        void ShowHalves();
        void ShowCraft(bool show);
        void ShowTitle();
        void ResetCenterView();
        ESubScreen PageOf(int tab) const;

        EScreen curCategory_ = EScreen::None;
        ESubScreen prevView_ = ESubScreen::InnerOutfit;
        ESubScreen craftPrevView_ = ESubScreen::InnerCraftTasks;
    };
}
