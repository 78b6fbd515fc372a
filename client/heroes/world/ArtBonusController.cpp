/*
 * Shows one artefact with the colour of its rarity or, when it is over the limit, with the time it
 * has left instead.
 */
#include "client/heroes/world/ArtBonusController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Times.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(ArtBonusController)

    void ArtBonusController::Show(const ArtBonus& bonus, bool overLimit)
    {
        Shown = bonus;
        Bonus->Sprite = ImageExt::GetSprite(bonus.Id);
        // Pulse in ArtBonusesController may have left the picture swollen or still growing.
        Tweens::Kill(Bonus->GetTransform());
        Bonus->GetTransform().SetScale(1);
        Rarety->Color = overLimit ? Color::Clear : Colors::GetColorArt(bonus.Rarety);
        Timer->Content = overLimit ? Times::ToTimeStringHS(Times::GlobalSecondsFromNow(bonus.Time)) : "";
    }

    void ArtBonusController::ShowTimer()
    {
        // Time that has run out is shown as zero, not as a negative figure.
        Timer->Content = Times::ToTimeStringHS(std::max(Times::GlobalSecondsFromNow(Shown.Time), 0));
        // Asks the player's whole collection, not just the artefact shown here.
        if (PlayerModel::I->TerraPlayer->ArtBonuses->TryChange())
            ServerController::Game->SendArtBonusChange(0);
    }
}
