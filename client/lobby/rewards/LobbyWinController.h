/*
 * Holds the scene parts and the two tile pools of the window that ends a mission. ShowWin is the
 * way in, and the flag's click is the way on. No stage is stored: whether the window may be left
 * is worked out from the tiles in Prises each time.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/goods/AnyItem.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct WinResult;
}

namespace Trelvane::Client
{
    struct AchiverResultsMainController;
    struct LobbyBigPriseController;
    struct LobbyHelpController;
    struct LobbyWinPriseController;

    // A mission is done: its results, and behind a flag its prizes. It is left when all the small ones are uncovered.
    struct LobbyWinController : Component
    {
        Required<Image> GeneralImage, WinFonLocationImage;
        Required<Button> FlagImage;
        Required<Object> PrisesRoot, BigPrisesRoot;
        Required<LobbyWinPriseController> PrisesPrefab;
        Required<LobbyBigPriseController> BigPrisesPrefab;
        Required<LobbyHelpController> Help;
        Required<AchiverResultsMainController> Results;
        Required<Text> MissionText, RewardsText, RewardsGetText, DayBallsText;

        // Names the scene parts declared above. The pools stay out, as they are filled at run
        // time.
        FIELDS_AFTER(Component, GeneralImage, WinFonLocationImage, FlagImage, PrisesRoot, BigPrisesRoot, PrisesPrefab,
                     BigPrisesPrefab, Help, Results, MissionText, RewardsText, RewardsGetText, DayBallsText)

        PoolInstancer<AnyItem, LobbyWinPriseController> Prises;
        // Filled for display only: these tiles have no say in whether the window may be left.
        PoolInstancer<AnyItem, LobbyBigPriseController> BigPrises;

        void OnWake() override;
        void OnEnable() override;

        void ShowWin(const Ref<WinResult>& result);
        // Redraws the day count, on enabling and after each update of the unlocks.
        void ShowBalls();
        void WinTextsShow(bool show); // or the small prizes

    private:
        void ShowPrises(const WinResult& result);
        bool AreAllTaken() const;
        void OnFlagClick();
    };
}
