/*
 * Turns results, currencies, boss rewards and bonuses into rows of icon, name and count, and shows
 * them through one pool of row views. The methods that pick the content build a list of rows and
 * hand it to Show, so a new call replaces the content of the one before. Bonus counts come from a
 * BonusList, while money, equipment and elements are read from PlayerModel. The main variant fills
 * the same list and then the single row above it.
 */
#include "client/quests/achievements/AchiverResultsController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/player/Player.h"
#include "common/player/bonuses/BonusList.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/progress/RatingPlace.h"
#include "common/player/rewards/WinResult.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/GameTexts.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    RECORDS(AchiverResultsController, AchiverResultsMainController)

    namespace
    {
        using Rows = std::vector<TwoTextImage>;

        // One enum value picks both the icon and the name, so the two can't disagree. A count of
        // zero is written as "0" and not hidden.
        TwoTextImage Row(EWinResult result, int count)
        {
            return {ImageExt::GetSprite(result), TextLocalExt::GetText(result), std::to_string(count)};
        }

        TwoTextImage MoneyRow(ECurrency currency)
        {
            return {ImageExt::GetSpriteBig(currency), TextLocalExt::Name(currency),
                    std::to_string(PlayerModel::I->GetMoney(currency))};
        }

        // Appends one row for each kind, also for those the player has none of, which show "0". As
        // it only appends, callers can chain several groups into one list, in the order of the
        // calls.
        void AddBonuses(Rows& rows, std::span<const EBonus> kinds, const BonusList& held)
        {
            for (const auto bonus : kinds)
                rows.emplace_back(ImageExt::GetSprite(bonus), TextLocalExt::Name(bonus),
                                  std::to_string(held.Count(bonus)));
        }
    }

    void AchiverResultsController::Show(const Rows& res)
    {
        // The rows already under Root have to enter the pool before ShowAll, or they would stay on
        // screen beside the pooled ones. Once the pool holds a view this is skipped, so the same
        // row is not added twice.
        if (Results.Instances.empty()) // those of the template are used first
            for (auto* row : Root->GetComponentsBelow<TwoTextImageController>(true))
                Results.Instances.emplace_back(row);
        Results.ShowAll(res, *Prefab, *Root,
                        [](const TwoTextImage& row, TwoTextImageController& view) { view.Show(row); });
    }

    void AchiverResultsController::ShowMain(const WinResult& r)
    {
        Rows rows;
        for (const auto& result : r.Results)
            rows.push_back(Row(result.Id, result.N));
        Show(rows);
    }

    void AchiverResultsController::ShowCurs(const PlayerCurrencies& curs)
    {
        // Only the special currencies get a row, with the amounts of the argument and not those of
        // PlayerModel.
        Rows rows;
        for (const auto& special : curs.GetSpecials())
            rows.emplace_back(ImageExt::GetSprite(special.Currency), TextLocalExt::Name(special.Currency),
                              std::to_string(special.Ammount));
        Show(rows);
    }

    void AchiverResultsController::ShowBossItems(const std::vector<AnyItem>& items)
    {
        // Turns a chance in percent into a fraction: a count of "25" becomes 25 * 0.01 = 0.25 for
        // the colour lookup.
        constexpr float percent = 0.01F;

        Rows rows;
        for (const auto& item : items)
            rows.emplace_back(item);
        Show(rows);
        // A second pass, since the views have to be filled by Show before they are changed. It
        // relies on view i showing row i. The count is hidden and the chance is told by the colour
        // of the name instead; a text that is no number falls back to 0.
        for (size_t i = 0; i < items.size(); ++i)
        {
            const auto& view = *Results.Instances[i];
            view.Count->SetActive(false);
            const int chance = MathExtensions::TryParseToInt(rows[i].Count, 0);
            view.Name->Color = Colors::GetChanceTextColor(static_cast<float>(chance) * percent);
        }
    }

    void AchiverResultsController::ShowShika()
    {
        Rows rows;
        AddBonuses(rows, BonusList::UniBonuses(), PlayerModel::I->Player->Bonuses);
        Show(rows);
    }

    void AchiverResultsController::ShowDays()
    {
        Rows rows;
        // The daylik bonuses come first and the day bonuses follow in the same list.
        AddBonuses(rows, BonusList::DaylikBonuses(), PlayerModel::I->Player->Bonuses);
        AddBonuses(rows, BonusList::DayBonuses(), PlayerModel::I->Player->Bonuses);
        Show(rows);
    }

    void AchiverResultsController::ShowItems(const Player& p)
    {
        Rows rows;
        AddBonuses(rows, BonusList::Fials(), p.Bonuses);
        // Unlike the fials above, medals are listed only when held: with two RatingMain1 and no
        // other medal, a single row is added here. The one-element array serves as the span and
        // lives until the call returns.
        for (const auto medal :
             {EBonus::RatingMain1, EBonus::RatingMain2, EBonus::RatingMain3, EBonus::RatingSave1, EBonus::RatingSave2,
              EBonus::RatingSave3, EBonus::RatingExplore1, EBonus::RatingExplore2, EBonus::RatingExplore3})
            if (p.Bonuses.Count(medal) > 0)
                AddBonuses(rows, std::array{medal}, p.Bonuses);
        Show(rows);
    }

    void AchiverResultsController::ShowStats(const Player& p, const TerraPlayer& tp)
    {
        // Inventory, money and the character's flags come from PlayerModel and not from p, so p
        // has to be the own player for the rows to fit together.
        const auto& inventory = *PlayerModel::I->Inventory;
        int elements = 0;
        // Adds up quantities, so stacks of 3 and 5 count as 8 elements. The row for items counts
        // entries instead.
        for (const auto& [id, element] : inventory.Elements)
            elements += element->Quantity;
        const auto flags = PlayerModel::I->Character->Rating.Flags.Max;
        Show({Row(EWinResult::Quests, tp.Dayliks->CompletedQuests), Row(EWinResult::Dayliks, tp.Dayliks->Completed),
              Row(EWinResult::Terra, tp.Counters.TerraCount), Row(EWinResult::SocialRecived, 0),
              Row(EWinResult::SocialSend, 0), Row(EWinResult::Friends, p.Account.Friends),
              Row(EWinResult::Collections, p.Collections.CountAll()), Row(EWinResult::Elements, elements),
              Row(EWinResult::Items, static_cast<int>(inventory.Equipments.size())), MoneyRow(ECurrency::Power),
              MoneyRow(ECurrency::Trofey), Row(EWinResult::Flags, p.Rating.Goals.Max + flags)});
    }

    void AchiverResultsMainController::ShowAll(const WinResult& r)
    {
        // Fills the list; the lines after it set only texts. The picture of the main row is left
        // to the caller, which knows whose results these are.
        ShowMain(r);
        Main->Name->Content = std::to_string(r.Days) + " " + TextResource::ДнейУдержания;
        Main->Count->Content = RatingPlace::ToText(r.DaysRating);
        SubTitle->Content = TextResource::ЗадачиКомандования;
        Title->Content = TextResource::МиссияТревлана;
    }
}
