#pragma once

#include "client/chat/reports/BaseReportPanel.h"

namespace Trelvane::Common
{
    struct BaseEquipment;
    struct PlayerInfo;
}

namespace Trelvane::Client
{
    // A piece that was bought at the auction: who sold it, and what has become of it.
    struct ReportAuction : BaseReportPanel
    {
        Required<Image> HeroImage, ArmorImage, WeaponImage;
        Required<Text> HeroName, ItemName, TimeText;
        Required<ReportsInfoItem> Killed, Autor, Data;
        Required<Object> Seller;

        FIELDS_AFTER(BaseReportPanel, HeroImage, ArmorImage, WeaponImage, HeroName, ItemName, TimeText, Killed, Autor,
                     Data, Seller)

        void Show(const Ref<IEntity>& item) override;

        void OnEnable() override;

    private:
        void ShowPiece(const BaseEquipment& piece);
        void OnPlayerInfo(const PlayerInfo& info);

        std::string sellerID_;
    };
}
