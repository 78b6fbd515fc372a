/*
 * Fills the row of one feature: stars, title, hint, and the cost of an upgrade beside what the
 * player holds of that currency. For a set, the worn equipment adds its own information to title
 * and hint.
 */
#include "client/heroes/wargear/WargearStatContoller.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/heroes/widgets/Verdict.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/player/heroes/Character.h"

namespace Trelvane::Client
{
    RECORDS(WargearStatCommonContoller, WargearStatContoller, WargearStatFeatureContoller)

    void WargearStatFeatureContoller::Show(const IEquipmentFeature& feature, const std::string& title,
                                           const std::string& disc)
    {
        const auto cost = feature.GetUpgradeCost();
        const int held = PlayerModel::I->GetMoney(cost.Currency);
        Stars->Content.clear();
        // Starts at 1, so an X of 3 gives two stars and an X of 1 gives none.
        for (int level = 1; level < feature.X; ++level)
            Stars->Content += "★";
        Title->Content = title;
        Title->SetAlpha(feature.IsBlocked() ? 0.5f : 1);
        Discriptrion->Content = disc;
        Unlock->SetActive(!feature.IsMaxLevel());
        Cost->Content = fmt::format("{0}/{1}", held, cost.Ammount);
        // Holding exactly the cost counts as enough.
        Cost->Color = held < cost.Ammount ? Verdict::Quiet() : Verdict::Better();
        Currency->Sprite = ImageExt::GetBonusSprite(cost.Currency);

        // Comes after title and hint are set, because it appends to them. For a feature of another
        // type the cast gives null and both stay as they are.
        if (const auto* complect = dynamic_cast<const EquipmentComplect*>(&feature))
        {
            const auto& gear = *PlayerModel::I->Character->Equipment;
            Title->Content += " " + gear.GetComplectInfoShort(*complect);
            Discriptrion->Content += "\n" + gear.GetComplectInfo(*complect);
        }
    }
}
