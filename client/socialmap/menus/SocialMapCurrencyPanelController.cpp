/*
 * Copies the player's balances and up to three allies into the panel's texts and pictures. It runs
 * only when ShowCurrencies is called, so a changed balance needs another call. The player must be
 * loaded by then, while the TerraPlayer may be absent.
 */
#include "client/socialmap/menus/SocialMapCurrencyPanelController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(SocialMapCurrencyPanelController)

    void SocialMapCurrencyPanelController::ShowCurrencies()
    {
        const auto& money = PlayerModel::I->Player->Currencies;
        const auto write = [&](const Required<Text>& text, ECurrency currency)
        { text->Content = std::to_string(money.GetMoney(currency)); };
        write(PowerCount, ECurrency::Power);
        write(TrofeyCount, ECurrency::Trofey);
        GoldCount->Content = StringExtensions::ToCostString(money.GetMoney(ECurrency::Gold));
        write(DroneBlueCount, ECurrency::DronBlue);
        write(DroneRedCount, ECurrency::DronRed);
        write(DroneYellowCount, ECurrency::DronYellow);

        // References to one ally's three widgets, so a row is filled or hidden as a unit.
        struct Row
        {
            Text& Count;
            Image& Picture;
            Object& Root;
        };
        const Row rows[]{{*Mob1, *IcoMob1, *TrMob1}, {*Mob2, *IcoMob2, *TrMob2}, {*Mob3, *IcoMob3, *TrMob3}};
        // Counts filled rows apart from the ally index, so a null ally leaves no gap: with first,
        // null, third, rows 0 and 1 are filled and row 2 is hidden.
        size_t next = 0;
        if (const auto& holding = PlayerModel::I->TerraPlayer)
            for (size_t i = 0; i < std::min(std::size(rows), holding->Allies.Allies.size()); ++i)
                if (const auto& ally = holding->Allies.Allies[i])
                {
                    const auto& row = rows[next++];
                    row.Count.Content = std::to_string(ally->GetAll());
                    row.Picture.Sprite = ImageExt::GetSprite(ally->Id);
                    row.Root.SetActive(true);
                }
        // Hides the rows not filled, which is all three when there is no TerraPlayer.
        for (; next < std::size(rows); ++next)
            rows[next].Root.SetActive(false);
    }
}
