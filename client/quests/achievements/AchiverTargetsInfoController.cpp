/*
 * Fills one card with the details of a boss or a player. Both ways first call Arrange, which
 * decides what parts are visible and opens the card, and then write the contents. Current
 * remembers whom the card shows, so that a boss update from the server redraws it only when it
 * concerns that boss. The result lists do the work of making rows; this code picks their data and
 * titles.
 */
#include "client/quests/achievements/AchiverTargetsInfoController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/PodkupButtonController.h"
#include "client/quests/achievements/AchiverResultsController.h"
#include "client/quests/achievements/AchiverTargetsController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/Player.h"
#include "common/player/TerraBossTypeData.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/requests/BossComand.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(AchiverTargetsInfoController)

    void AchiverTargetsInfoController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateBoss,
               [this](const BossComand& command)
               {
                   // The command may come without a boss, so that is tested before its id is read.
                   if (command.Boss && command.Boss->Id == Current)
                       Show(command.Boss);
               });
    }

    void AchiverTargetsInfoController::Show(const Conkurent& c)
    {
        // A record with neither boss nor player leaves the card as it was.
        if (c.Boss)
            Show(c.Boss);
        else if (c.Player)
            Show(*c.Player);
    }

    // Of another player only his map is known: the lists of one's own treasures are not his.
    void AchiverTargetsInfoController::Arrange(bool isBoss, bool isOwn)
    {
        // The five lists show together or not at all: only for the own player, never for a boss.
        for (auto* list : {Stats.Get(), Items.Get(), Shika.Get(), Curs.Get(), Days.Get()})
            list->SetActive(!isBoss && isOwn);
        ResultsMain->SubTitle->SetActive(!isBoss);
        // The reward list starts closed on each call, so a redraw after a boss update closes it
        // too. It opens only by its button.
        BossItems->SetActive(false);
        InfoDescription->SetActive(isBoss);
        PodkupButton->SetActive(isBoss);
        BossItemsButton->SetActive(isBoss);
        SceneComponentsExt::SetOnClick(*Info, [this] { Info->SetActive(false); });
        SceneComponentsExt::SetOnClick(*BossItemsButton, [this] { BossItems->SetActive(true); });
        SceneComponentsExt::SetOnClick(*CloseBossButton, [this] { BossItems->SetActive(false); });
        Info->SetActive(true);
    }

    void AchiverTargetsInfoController::Show(const Ref<TerraBoss>& boss)
    {
        Current = boss->Id;
        const bool isKnown = boss->Knowing != EBossKnowing::None;
        const auto info = TextLocalExt::LoadInfo(boss->Id);
        // The level is worked out from the boss's force against the own player, so it differs from
        // player to player.
        const auto level = std::to_string(Person::GetLevel(boss->GetForce(*PlayerModel::I->Player)));
        // Has to come before the lines on isKnown: Arrange turns the description and both buttons
        // on for any boss, and those lines turn them off again for an unknown one.
        Arrange(true, false);
        InfoDescription->Content = info.Description;
        InfoDescription->SetActive(isKnown);
        PodkupButton->SetActive(isKnown);
        BossItemsButton->SetActive(isKnown);
        BossItems->Title->Content =
            fmt::format("{0}, {1}: {2}", isKnown ? info.Name : LocalText::Get("QuestUnknownEnemy"),
                        LocalText::Get("QuestStrength"), level);
        if (isKnown)
            PodkupButton->Show(boss);
        // The type is looked up only for a known boss and may be null. In both cases an empty list
        // is shown, which also removes the rewards of the boss shown before.
        const auto* type = isKnown ? boss->Type() : nullptr;
        BossItems->ShowBossItems(type ? type->Rewards : std::vector<AnyItem>());

        std::vector<TwoTextImage> rows;
        // Points below 0 become a dash, while 0 is shown as a number.
        for (const auto& [result, points] :
             {std::pair(EWinResult::Main, boss->TargetMain), std::pair(EWinResult::Save, boss->TargetSave),
              std::pair(EWinResult::Explore, boss->TargetExplore)})
            rows.emplace_back(ImageExt::GetSprite(result), TextLocalExt::GetText(result),
                              points < 0 ? "-" : std::to_string(points));
        ResultsMain->Show(rows);
        ResultsMain->Title->Content = isKnown ? info.Name : std::string(TextResource::ПротивникНеведомый);
        // The name, picture and rewards of an unknown boss are withheld, but its level and points
        // are shown.
        ResultsMain->Main->Image->Sprite =
            isKnown ? ImageExt::GetSprite(boss->Id) : Sprites::Get(&Sprites::NeonQuestion);
        ResultsMain->Main->Count->Content = level;
        ResultsMain->Main->Name->Content = TextResource::УровеньБосса;
    }

    void AchiverTargetsInfoController::Show(const TerraPlayer& tp)
    {
        const auto& player = *PlayerModel::I->Player;
        // Replaces the id of a boss shown earlier, whose updates should no longer redraw the card.
        Current = tp.Hero;
        // Ids are compared and not objects, so the own player is recognised in the map's list as
        // well.
        Arrange(false, tp._id == PlayerModel::I->TerraPlayer->_id);
        // ShowAll writes the title and the texts of the main row but not its picture, which is set
        // next.
        ResultsMain->ShowAll(WinResult(player, &tp, true));
        ResultsMain->Main->Image->Sprite = ImageExt::GetSprite(tp.Hero);
        Stats->Title->Content = TextResource::Статистика;
        // These lists are filled from the own player's data whoever was clicked; for another
        // player Arrange has already hidden them.
        Stats->ShowStats(player, tp);
        Curs->Title->Content = TextResource::Сокровищница;
        Curs->ShowCurs(player.Currencies);
        Shika->ShowShika();
        Items->ShowItems(player);
        Days->Title->Content = TextResource::Расходники;
        Days->ShowDays();
    }
}
