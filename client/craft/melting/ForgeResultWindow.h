#pragma once

#include "client/craft/quests/result/PrizeChest.h"
#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    // What the results of melting and of the weapon craft share: the helper carries the thing off in a chest, and a
    // table says what it has brought.
    struct ForgeResultWindow : Component
    {
        Required<PrizeChest> Handing;
        Required<Object> Bearer, MainWindow;
        Required<Image> ArmorOn; // the thing on the table
        Required<Text> FinishPrizeLabel, RecivedXp;
        Link<Object> Stars;                 // a weapon has none
        Required<TextInput> ArmorNameField; // who has made it
        Required<Button> ExitButton;
        int StarAllow = 0;

        FIELDS_AFTER(Component, Handing, Bearer, MainWindow, ArmorOn, FinishPrizeLabel, RecivedXp, Stars,
                     ArmorNameField, ExitButton)
        OPERATIONS(&ForgeResultWindow::ShowTable)

        void ShowTable();

    protected:
        void Show(const Ref<Sprite>& picture);

    private:
        Routine HandOver();
        Routine ShowStars();
    };
}
