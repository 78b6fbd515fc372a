/*
 * Writes the player's money, boxes, allies and drones into the texts of the bar and slides its
 * items into place. On being enabled it listens to the game's updates, writes all values once and
 * starts the slide; after that each update rewrites only the texts it concerns. The values are
 * read anew from PlayerModel each time, so nothing is stored here, and what is not loaded yet is
 * passed over.
 */
#include "client/toolkit/widgets/CurrenciesGroupController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(CurrenciesGroupController)

    namespace
    {
        using Bar = CurrenciesGroupController;

        constexpr float SlideSeconds = 0.3F;

        // A bar need not have all of the texts: a link that is not set is skipped.
        void Write(const Link<Text>& text, std::string content)
        {
            if (text)
                text->Content = std::move(content);
        }

        const TerraPlayer* Holding()
        {
            return PlayerModel::I ? PlayerModel::I->TerraPlayer.get() : nullptr;
        }
    }

    void Bar::OnEnable()
    {
        if (const auto& game = ServerController::Game)
        {
            Listen(game->OnUpdateCurrency, &Bar::UpdateCurrencies);
            Listen(game->OnUpdateBonuses, &Bar::UpdateCurrencies);
            Listen(game->OnUpdateAllies, &Bar::UpdateAlly);
            Listen(game->OnUpdateDrons, &Bar::UpdateDron);
        }
        UpdateAll();
        Move(0);
    }

    void Bar::UpdateCurrencies()
    {
        if (!PlayerModel::I || !PlayerModel::I->Player)
            return;
        const auto& player = *PlayerModel::I->Player;
        const auto& money = player.Currencies;
        Write(GoldCount, StringExtensions::ToCostString(money.Gold));
        Write(CrystalsCount, StringExtensions::ToCostString(money.Crystals));
        Write(HealBoxesCount, std::to_string(player.Bonuses.Count(EBonus::HealBox)));
        Write(KeysCount, StringExtensions::ToCostString(money.Keys()));
        Write(LifesCount, money.LifeString());
        // The drones are counted in the same Currencies, so a change of currency has to renew
        // their text too.
        UpdateDron();
    }

    void Bar::UpdateDron()
    {
        const auto* holding = Holding();
        if (!holding || !PlayerModel::I->Player)
            return;
        const auto& money = PlayerModel::I->Player->Currencies;
        const auto in = [](int count, const char* colour)
        { return fmt::format("<color=#{0}>{1}</color>", colour, count); }; // of the drones
        // Two yellow, one red and no blue drones with a limit of 5 read 2.1.0/5, each count in its
        // own colour.
        Write(DronesCount, fmt::format("{0}.{1}.{2}/{3}", in(money.DronYellow, "FFD24A"), in(money.DronRed, "FF7A6A"),
                                       in(money.DronBlue, "6AB8FF"), holding->Drons.Limit));
    }

    void Bar::UpdateAlly()
    {
        if (const auto* holding = Holding())
            Write(AlliesCount, fmt::format("{0}/{1}", holding->Allies.CountAll(), holding->Allies.Limit));
    }

    void Bar::UpdateAll()
    {
        UpdateCurrencies();
        UpdateAlly();
    }

    void Bar::Show()
    {
        // Written first, so that the bar does not appear with old numbers.
        UpdateAll();
        SetActive(true);
    }

    void Bar::Move(float y)
    {
        const int count = GetObject().ChildCount();
        for (int i = 0; i < count; ++i)
        {
            auto& item = *GetObject().Child(i)->GetComponent<Rectangle>();
            // All items are put at the same starting height before any of them moves, and keep
            // their place across. Each child must have a Rectangle.
            item.SetPosition({item.Position().X, 150});
        }

        Sequence slide;
        slide.SetDelay(0.1F);
        const int middle = count / 2;
        const int right = middle + count % 2; // where the right half begins
        // An odd count has a middle item that moves alone: of five, item 2 goes first, then 1 with
        // 3, then 0 with 4. Of four there is none, so 1 goes with 2, then 0 with 3.
        if (count % 2 == 1)
            slide.Append(ShowItem(y, middle));
        // Append waits for the pair before, Join runs beside it. Five items thus take three steps
        // of 0.3 seconds after the delay of 0.1, one second in all.
        for (int k = 0; k < middle; ++k)
            slide.Append(ShowItem(y, middle - k - 1)).Join(ShowItem(y, right + k));
    }

    Tween Bar::ShowItem(float y, int i)
    {
        return Tweens::Move(*GetObject().Child(i)->GetComponent<Rectangle>(), EAxis::Y, y, SlideSeconds);
    }
}
