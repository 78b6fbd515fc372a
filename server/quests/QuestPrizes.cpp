// What a finished quest brings.

#include "common/equipment/ERarety.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/LootboxInfo.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/maps/Claims.h"
#include "server/quests/Dayliks.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"
#include "server/requests/Told.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // Who plays a chapter again has had its boxes. Only the keys that he needs there are made up to him.
        void MakeUpKeys(Request& request, const Daylik& mission)
        {
            for (const auto& prize : mission.Loot->Items)
                if (prize.IsEqual({ECurrency::Keys, 1}))
                    request.Player().AddMoney(
                        ECurrency::Keys,
                        std::max(0, prize.Count - request.ReadPlayer().Currencies.GetMoney(ECurrency::Keys)),
                        ECurrencySource::Daylik);
            SendCurrencies(request);
        }

        void NoteApostate(Request& request, const Daylik& quest)
        {
            auto& results = request.Player().Results;
            results.ApostateLevel = std::max(results.ApostateLevel, quest.RewardsCount() + 1);
            request.Send(EventCode::TotalResults, results);
        }

        // Beside what is paid: those whom his lands have sheltered, and an artefact.
        void GiveWhatFollows(Request& request, const Daylik& quest)
        {
            if (!request.ReadTerra().IsChapter())
                Career::CountSurvivors(request, request.ReadHolding().Counters.TerraCount);
            if (quest.Bonus != EBonus::None && request.Holding().ArtBonuses->Add(quest.Bonus, ERarety::Regular))
                request.Send(EventCode::ArtBonuses, *request.ReadHolding().ArtBonuses);
        }

        // Survivors come slowly, and a mission can ask for more loyal ones: who has been helped is one of them.
        void KeepAFreeCitizen(Request& request)
        {
            auto& counters = request.Holding().Counters;
            if (counters.Citizens <= counters.Loyalists + counters.UsedCitizens)
                counters.AddCitizens(1);
        }

        // All that its box is worth: who makes a quest harder adds points and coins to it.
        void BoundPrize(Request& request, Lootbox& box)
        {
            const int worth = std::max(box.GetPrizeMoney(0), box.GetPrizeItemMoneyWithDiscount());
            const int paid = Claims::Prize(request, worth);
            if (paid >= worth)
                return;
            box.FarmedCP = paid;
            box.AdditionAwardPoints = box.GoldCoins = box.BlackCoins = 0;
        }

        void GivePrizes(Request& request, const Ref<Daylik>& quest, bool isCounted)
        {
            if (quest->Duration == EDuration::Mission && !request.Me().Ledger->PaysFirstTime(NameOf(quest->Id)))
                return MakeUpKeys(request, *quest);
            if (quest->Id == ETask::KillApostate)
                NoteApostate(request, *quest);
            const int experience = quest->GetXP(request.ReadHero(), request.ReadHolding());
            if (quest->IsMainOrTask())
                GiveExperience(request, experience);
            else
                Claims::Learn(request, experience);
            if (quest->Loot)
            {
                auto box = MakeRef<Lootbox>(*quest->Loot);
                box->Giver = quest->Giver;
                if (!quest->IsMainOrTask()) // much of what it asks for only his client sees
                    BoundPrize(request, *box);
                BattleBox::Fill(*box, request.ReadHero().Level);
                if (!GiveBox(request, box, DaylikTypeData::Type(quest->Id)->Gerb).IsDone())
                {
                    request.Player().AddGold(GoldInPlaceOf(request, *box), ECurrencySource::Daylik);
                    GiveSurePrizes(request, {box}, ECurrencySource::Daylik);
                }
            }
            if (quest->IsNeedSimulyant() && isCounted)
                KeepAFreeCitizen(request);
            if (quest->IsNeedSimulyant() && request.Holding().Counters.AddLoyalCitizens(1) > 0)
            {
                request.Send(EventCode::Counters, request.ReadHolding().Counters);
                CountDeed(request, EDeed::Loyalist);
            }
            else if (quest->IsNeedSimulyant() && isCounted) // all are loyal, and the camp is full: the mission goes on
                CountTarget(request, EMainTarget::TAdd2Loyalists);
            SendCurrencies(request);
            request.Send(EventCode::Collections, request.ReadPlayer().Collections);
        }
    }

    void Quests::Pay(Request& request, const Ref<Daylik>& done)
    {
        const bool isCounted = done->IsMainOrTask() || Claims::TryCountTask(request);
        GivePrizes(request, done, isCounted);
        if (isCounted)
            GiveWhatFollows(request, *done);
        else
            TellOther(request, request.Me().Id(),
                      "мелких заданий в последнее время было слишком много, за это выжившие не придут");
    }
}
