#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The layers of the craft screen, the lowest first.
    struct UILinks : Component
    {
        static inline Link<UILinks> I;

        Required<Object> BackGroundUI;
        Required<Object> MainCanvas; // for windows: above all others
        Required<Object> MainUI;     // the field and the widgets around it

        // Those of the field: they are zoomed with it, so that a cell measures 105.2 by 100 on them.
        Required<Object> UnderCellUI, CellUI, CornerUI, MarkUI, AbilityOnCell, LatticeUI, ModuleUI, ElementUI,
            AbilityUnderUI, LentUI, SlotsUI, SlotsEffecUI, FiguresUI, AbilityUI, FadeCellUI, UnderHideUI, FadeScreenUI,
            OnElementUI, AbilityShowUI, PopWindowsUnderAbility, PopWindows, EffectUI, OnHideUI;

        // Those that cover the screen, above the side panel.
        Required<Object> StartsUI, FlyingTextUI, EffectOnRightPanel, EffectUIOn;

        FIELDS_AFTER(Component, MainCanvas, BackGroundUI, MainUI, UnderCellUI, CellUI, CornerUI, MarkUI, AbilityOnCell,
                     LatticeUI, ModuleUI, ElementUI, AbilityUnderUI, LentUI, SlotsUI, SlotsEffecUI, FiguresUI,
                     FadeCellUI, UnderHideUI, FadeScreenUI, OnElementUI, AbilityUI, AbilityShowUI,
                     PopWindowsUnderAbility, PopWindows, EffectUI, OnHideUI, StartsUI, FlyingTextUI, EffectOnRightPanel,
                     EffectUIOn)

        void OnWake() override { I = this; }
    };
}
