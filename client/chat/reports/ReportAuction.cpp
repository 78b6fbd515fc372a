/*
 * Shows a piece from an auction lot together with its seller. The piece comes with the lot and is
 * drawn at once, while the seller has to be asked from the server. His part stays hidden until
 * OnPlayerInfo receives the player whose id is in sellerID_.
 */
#include "client/chat/reports/ReportAuction.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Times.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/people/PlayerInfo.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    RECORDS(ReportAuction)

    void ReportAuction::OnEnable()
    {
        Listen(ServerController::Game->OnPlayerInfo, &ReportAuction::OnPlayerInfo);
    }

    void ReportAuction::Show(const Ref<IEntity>& item)
    {
        BaseReportPanel::Show(item);
        const auto* lot = dynamic_cast<const Lot*>(item.get());
        const auto* piece = lot ? dynamic_cast<const BaseEquipment*>(lot->Entity.get()) : nullptr;
        // The base Show may just have closed the panel, when this was the second tap on the same
        // lot; then there is nothing to fill in or to ask for.
        if (!piece || !IsActive())
            return;
        ShowPiece(*piece);
        Seller->SetActive(false); // until he is known: who has no hero any more never is
        // Set before the request goes out, since OnPlayerInfo compares each answer with it.
        sellerID_ = lot->OwnerId;
        ServerController::Game->SendGetPlayerInfo(sellerID_);
    }

    void ReportAuction::ShowPiece(const BaseEquipment& piece)
    {
        // The date is turned into local time before it is split, so the day shown is that of the
        // player's own clock. The fifth of March 2031 reads 05.03.2031.
        const auto made = Times::GlobalSecondToDateTime(piece.Date).ToLocal().Split();
        ItemName->Content = TextLocalExt::LoadInfoX(piece).Name;
        TimeText->Content = Data->Info->Content = fmt::format("{:02}.{:02}.{:04}", made.Day, made.Month, made.Year);
        Autor->Info->Content = piece.GetAutorName();
        const auto* armor = dynamic_cast<const BaseArmor*>(&piece);
        const auto* weapon = dynamic_cast<const BaseWeapon*>(&piece);
        // Only armour and weapons count kills; for other pieces the line is hidden, and the 0
        // written below is not seen.
        Killed->SetActive(armor || weapon);
        Killed->Info->Content = std::to_string(armor ? armor->KillCount : weapon ? weapon->KillCount : 0);
        (armor ? ArmorImage : WeaponImage)->Sprite = ImageExt::GetSprite(static_cast<const IEntity*>(&piece));
        // Whatever is not armour uses the weapon's picture, also a piece that is neither.
        ArmorImage->SetActive(armor);
        WeaponImage->SetActive(!armor);
    }

    // Others ask for players too.
    void ReportAuction::OnPlayerInfo(const PlayerInfo& info)
    {
        // This also drops a late answer about the seller of a lot that was opened before this one.
        if (info.Id != sellerID_)
            return;
        HeroImage->Sprite = ImageExt::GetSprite(info.Hero);
        HeroName->Content = info.HeroName;
        Seller->SetActive(true);
    }
}
