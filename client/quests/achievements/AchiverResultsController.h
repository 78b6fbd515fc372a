#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    struct Player;
    struct PlayerCurrencies;
    struct TerraPlayer;
    struct WinResult;
}

namespace Trelvane::Client
{
    // Rows of an icon, a name and a count under a title.
    struct AchiverResultsController : Component
    {
        Required<Text> Title;
        Required<Object> Root;
        Required<TwoTextImageController> Prefab;
        PoolInstancer<TwoTextImage, TwoTextImageController> Results;

        FIELDS_AFTER(Component, Title, Root, Prefab)

        void Show(const std::vector<TwoTextImage>& res);
        void ShowMain(const WinResult& r);
        void ShowCurs(const PlayerCurrencies& curs);
        void ShowBossItems(const std::vector<AnyItem>& items); // their counts are chances in percent
        void ShowShika();
        void ShowDays();
        void ShowItems(const Player& p);
        void ShowStats(const Player& p, const TerraPlayer& tp);
    };

    // The same with one row above the others.
    struct AchiverResultsMainController : AchiverResultsController
    {
        Required<TwoTextImageController> Main;
        Required<Text> SubTitle;

        FIELDS_AFTER(AchiverResultsController, Main, SubTitle)

        void ShowAll(const WinResult& r);
    };
}
