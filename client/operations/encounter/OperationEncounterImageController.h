/*
 * Declares the panel that the encounter window uses both for a point and for the far end of a way.
 * Show with a position has to come first, as it sets up the buttons and the texts; the other two
 * public methods then only change what is visible.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct OperationEncounter;
    struct OperationEncounterType;
    struct PartyUserResult;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct MenuTrofeyController;
    struct MultyImageController;
    struct OperationCommandsController;
    struct OperationMobsController;

    // What is known of an encounter, who defends it, and the orders of a party that stands there.
    struct OperationEncounterImageController : Component
    {
        // The current view is not stored in a field: it is given by which of GarnizonGroup,
        // EnDescription and Commands is active.
        enum class EView
        {
            Info,
            Garnizon,
            Commands
        };

        Required<Image> EncounterImage, BuildEffectImage, CpProgressImage;
        Required<Text> CpText, KilledPartiesText, ForceLimitText, TitleText, EnDescription;
        Required<Object> InfoGroup;
        Required<Button> InfoButton, GoToButton, BackButton;
        Required<Object> GarnizonGroup;
        // ShowKnown hands one sprite of each pair to BonusLevel or BonusCount, along with a number
        // of signs.
        Ref<Sprite> AtkLvlBigSprite, AtkLvlSmallSprite, AtkCountBigSprite, AtkCountSmallSprite;
        Required<MultyImageController> BonusLevel, BonusCount;
        Required<OperationMobsController> Garnizon, Bosses;
        Required<OperationCommandsController> Commands;
        Required<MenuTrofeyController> Gifts;

        FIELDS_AFTER(Component, EncounterImage, BuildEffectImage, CpProgressImage, CpText, KilledPartiesText,
                     ForceLimitText, TitleText, EnDescription, InfoGroup, InfoButton, GoToButton, BackButton,
                     GarnizonGroup, AtkLvlBigSprite, AtkLvlSmallSprite, AtkCountBigSprite, AtkCountSmallSprite,
                     BonusLevel, BonusCount, Garnizon, Bosses, Commands, Gifts)

        void Show(const Ref<PlayerOperation>& operation, int pos);
        void Show(EView view);
        void ShowCommands(const Ref<PlayerOperation>& operation, const Ref<PartyUserResult>& m);

    private:
        // Enables GoToButton only when the own party stands still and a direct path leads from its
        // point to pos.
        void ShowWay(const Ref<PlayerOperation>& operation, int pos);
        // Takes the type by reference, so the caller must already have ruled out a null one.
        void ShowKnown(const OperationEncounter& en, const OperationEncounterType& type);
    };
}
