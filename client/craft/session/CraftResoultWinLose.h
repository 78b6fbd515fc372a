/*
 * Presents the outcome of an armour craft and takes the player's decision on it. Init receives the
 * outcome, the private routines unfold stars, prize, stats and key, and the four click handlers
 * are the operations offered to the buttons. A request to make the armour ends in either OnMade or
 * OnMakeFailed.
 */
#pragma once

#include "client/craft/rules/ArmorOutcome.h"
#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    // Declaring these ahead is enough: InventoryItemCommand is taken by reference, BaseArmor sits
    // behind Ref, and CraftInfo is only the return type of a declared method, which may stay
    // incomplete until that method is defined.
    struct BaseArmor;
    struct CraftInfo;
    struct InventoryItemCommand;
}

namespace Trelvane::Client
{
    struct CraftCinematicLoose;

    // The end of an armour's craft: its stars and keys, what it is worth, and whether it is to be made.
    struct CraftResoultWinLose : Component
    {
        static constexpr const char* Template = "UI/Craft/Board/ResoultPref";

        static inline Link<CraftResoultWinLose> I;

        Required<CraftCinematicLoose> FinishCinematic;
        Required<Object> MainWindow, LeftStats, RightStats, FullPrizeKey, LvlUpWindow, ExpWindow;
        Required<Image> FullPrizeArmor, Key, KeyAura, KeyTable;
        std::vector<Link<Image>> Stars;
        Required<TextInput> ArmorNameField;
        Required<Text> FinishPrizeLabel, FinishPrizeDisctiption, PriceAllElements, ArmorPrice, KeyAmout, Durability,
            ExpMake, RecivedExp;
        Required<Button> MakeButton, UnmakeButton, MeltAgainButton, ExitButton;
        FIELDS_AFTER(Component, FinishCinematic, MainWindow, LeftStats, RightStats, FullPrizeKey, LvlUpWindow,
                     ExpWindow, FullPrizeArmor, Key, KeyAura, KeyTable, Stars, ArmorNameField, FinishPrizeLabel,
                     FinishPrizeDisctiption, PriceAllElements, ArmorPrice, KeyAmout, Durability, ExpMake, RecivedExp,
                     MakeButton, UnmakeButton, MeltAgainButton, ExitButton)
        OPERATIONS(&CraftResoultWinLose::OnClickMake, &CraftResoultWinLose::On_ClickUnmake,
                   &CraftResoultWinLose::OnClickMelt, &CraftResoultWinLose::OnClickExit)

        void Init(const ArmorOutcome& outcome);

        void OnClickMake();
        void On_ClickUnmake();
        void OnClickMelt(); // of an armour that was not made: the same recipe again
        void OnClickExit();

        // The server's answer to "make".
        void OnMade();
        void OnMakeFailed();

        void OnWake() override { I = this; }
        void OnFrame() override;

    private:
        Routine ShowFinishAnimation();
        Routine ShowFinishAgain();
        Routine ShowStars();
        Routine ShowPrize(Link<Object> prize);
        Routine ShowStats();
        Routine ShowKey();
        void ShowRecivedExpirience();
        void ShowWayOn(const std::string& caption);
        void SendAnaliticsEvent(const InventoryItemCommand& item);
        CraftInfo Statistics(int result) const;
        Ref<BaseArmor> MadeArmor() const;

        // Held by value, which is why ArmorOutcome.h is included in full while other types are
        // only declared ahead.
        ArmorOutcome outcome_;
        int playerLvl_ = 0; // when it opened
        bool isDeclined_ = false;
        bool awaitsArmor_ = false;
    };
}
