/*
 * Holds the links of the middle list and passes taps on its sort buttons to the screen. The screen
 * in turn calls ThemeChange when the view changes and reaches the list through I.
 */
#pragma once

#include "client/craft/precraft/s_UIPreCraft.h"
#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    // The list of cards before a craft, below the buttons that sort it.
    struct CenterInnerCraftController : Component
    {
        // Empty until OnWake has run; s_UIPreCraft::ThemeChange(ESubScreen) waits for it before it
        // changes the view.
        static inline Link<CenterInnerCraftController> I;

        Required<ScrollView> ScrollPanel;
        Required<Object> LoadingIcon;
        Required<Object> SortStatPerks, SortStatElements, SortFieringMelting;
        Required<Text> EmptyText; // says how to fill the list

        FIELDS_AFTER(Component, ScrollPanel, LoadingIcon, SortStatPerks, SortStatElements, SortFieringMelting,
                     EmptyText)
        OPERATIONS(&CenterInnerCraftController::SortArmors, &CenterInnerCraftController::SortElements,
                   &CenterInnerCraftController::SortPerks)

        Object& Cards() const { return ScrollPanel->Content->GetObject(); }
        void ThemeChange(ViewType theme);
        // Belongs after ThemeChange, whose loading icon it takes away.
        void ShowFilled(ViewType theme);

        // The three sort handlers keep no state here; the order is the screen's affair.
        void SortArmors(SortArmor key) { s_UIPreCraft::I->SortBoard(key); }
        void SortElements(SortElement key) { s_UIPreCraft::I->OnSortClick(key); }
        void SortPerks(SortPerkE key) { s_UIPreCraft::I->SetSortPerk(key); }

        void OnWake() override;

    private:
        void OnMainListScroll();
    };
}
