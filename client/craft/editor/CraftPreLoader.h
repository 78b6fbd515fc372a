#pragma once

#include "platform/interface/ScrollView.h"

namespace Trelvane::Client
{
    struct ElementBoard;

    // For developers: a card for every recipe that is loaded. A tap starts it, whatever the player has opened.
    struct CraftPreLoader : Component
    {
        static inline Link<CraftPreLoader> I;

        Required<ElementBoard> ReceptPref;
        Required<ScrollView> ReceptPanel;
        FIELDS_AFTER(Component, ReceptPref, ReceptPanel)
        OPERATIONS(&CraftPreLoader::GoEditor, &CraftPreLoader::Exit)

        void GoEditor();
        void Exit(); // to the hero menu

        void OnWake() override { I = this; }
        void OnStart() override;
    };
}
