/*
 * Checks that rewards are handed out once and in full: the steps of the pyramid, the bonuses for
 * gold spent in a day, the survey, and the costumes and forms that are paid for with collected
 * means. A test gives the player the means, claims the reward, usually claims it again to see the
 * refusal, and then counts what arrived in the profile.
 */
#include "common/equipment/EEquipmentType.h"
#include "common/player/MainConstants.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/rewards/Lootbox.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class RewardsTest : public ServerTest
    {
    protected:
        EErrorCode Take(TestClient& client, OperationCode code, EBonus bonus)
        {
            return Ask(client, code, {{Key::Id, ToNumber(bonus)}});
        }
    };

    TEST_F(RewardsTest, LikesAndSpentGoldBringEachRewardOnce)
    {
        using Code = OperationCode;
        auto& ann = Play("Ann");
        Give(ann, ECurrency::Gold, 6000);
        Give(ann, ECurrency::Like, 14);
        EXPECT_EQ(Ask(ann, Code::ChangeCurrency,
                      {{Key::CurrencyValue, -6000}, {Key::CurrencyType, ToNumber(ECurrency::Gold)}}),
                  EErrorCode::Ok);
        EXPECT_FALSE(ann.Event<PlayerCurrenciesNds>(EventCode::CurrencyNds).DayBonuses.empty()) << "she sees them";

        // Using a step is refused until its reward has been taken, which is why PyramidReward
        // comes before UsePyramid in the loop below.
        EXPECT_EQ(Take(ann, Code::UsePyramid, EBonus::Kristall), EErrorCode::OperationFailed);
        // Ann has 14 likes, one short of the 15 that both steps need together.
        EXPECT_EQ(Take(ann, Code::PyramidReward, EBonus::Teleport), EErrorCode::OperationFailed) << "5 and 10 more";
        EXPECT_EQ(Take(ann, Code::PyramidReward, EBonus::HealBox), EErrorCode::OperationFailed);
        for (const auto code : {Code::PyramidReward, Code::UsePyramid})
        {
            EXPECT_EQ(Take(ann, code, EBonus::Kristall), EErrorCode::Ok);
            EXPECT_EQ(Take(ann, code, EBonus::Kristall), EErrorCode::OperationFailed);
        }
        EXPECT_EQ(Money(ann), 600);

        const auto won = ProfileOf(ann).CurrenciesNds.DayBonuses;
        ASSERT_FALSE(won.empty());
        // The list may name a bonus several times, and each entry can be claimed once. One claim
        // more than there are entries fails.
        for (const auto bonus : won)
            EXPECT_EQ(Take(ann, Code::DayBonus, bonus), EErrorCode::Ok);
        EXPECT_EQ(Take(ann, Code::DayBonus, won[0]), EErrorCode::OperationFailed);
        // If the first bonus stands in the list twice, for example, the player must own two of it
        // and not one.
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(won[0]), std::ranges::count(won, won[0]));
    }

    TEST_F(RewardsTest, EachDaysGoldHasBonusesToWin)
    {
        auto& ann = Play("Ann");
        // Gives exactly what is then spent, so the balance ends where it began and only the amount
        // spent can have an effect.
        const auto spend = [&](int gold)
        {
            Give(ann, ECurrency::Gold, gold);
            EXPECT_EQ(Ask(ann, OperationCode::ChangeCurrency,
                          {{Key::CurrencyValue, -gold}, {Key::CurrencyType, ToNumber(ECurrency::Gold)}}),
                      EErrorCode::Ok);
        };
        spend(60'000);
        const auto won = ProfileOf(ann).CurrenciesNds.DayBonuses.size();
        // One second more than a day, so that the day of the earlier spending is over when the
        // command tries to end it.
        Pass(Times::Day + 1);
        EXPECT_EQ(Command(ann, EServerCommand::TryEndGoldDay), EErrorCode::Ok);
        EXPECT_FALSE(ProfileOf(ann).CurrenciesNds.DayBonusesNext.empty());
        spend(6'000);
        EXPECT_GT(ProfileOf(ann).CurrenciesNds.DayBonuses.size(), won);
    }

    TEST_F(RewardsTest, WhatTheDayHasBroughtIsNotLostWithTheNextLand)
    {
        auto& ann = Play("Ann");
        Arrange(ann, [](Profile& profile)
                { profile.Player->CurrenciesNds.DayBonuses = {EBonus::PRaritySphere, EBonus::PRaritySphere}; });
        // Asking for the land again books the unclaimed bonuses of the day as owned. The same one
        // is listed twice to show that duplicates are counted.
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::PRaritySphere), 2);
    }

    TEST_F(RewardsTest, EveryStepOfThePyramidAndEveryPackLeavesSomethingToUse)
    {
        using enum EBonus;
        auto& ann = Play("Ann");
        Give(ann, ECurrency::Like, 1000);
        for (const auto step : {Kristall, Teleport, Modules, Heart, DroneKing})
            EXPECT_EQ(Take(ann, OperationCode::PyramidReward, step), EErrorCode::Ok) << NameOf(step);
        const auto player = ProfileOf(ann);
        // What a step leaves often has another name than the step: Teleport, for one, is found as
        // two of ZTeleport. DroneKing is kept under its own name.
        EXPECT_EQ(player.Bonuses.Count(ZTeleport), 2);
        EXPECT_EQ(InventoryOf(ann).GetItems(EEquipmentType::Module).size(), 4u);
        EXPECT_GE(Money(ann, ECurrency::LifeSocial), 3);
        EXPECT_EQ(player.Bonuses.Count(DroneKing), 1);
        EXPECT_EQ(player.Bonuses.Count(Heart), 0) << "no window would show it";
    }

    TEST_F(RewardsTest, WhoAnswersTheSurveyGetsWhatItPromises)
    {
        auto& ann = Play("Ann");
        // The first round has room for a box and must bring one; in the second the boxes are at
        // their limit, so gold takes its place.
        for (const bool hasRoom : {true, false})
        {
            // Clearing LastOpros makes the survey open again for the second round, which would
            // otherwise be refused as too early.
            Arrange(ann,
                    [=](Profile& profile)
                    {
                        profile.Player->Account.DaysInGame = 2;
                        profile.Player->Account.LastOpros = 0;
                        // The new entries all point to the same box, which is enough here because
                        // only their number matters.
                        profile.Boxes->List.resize(hasRoom ? 0 : MainConstants::LootboxesLimit, MakeRef<Lootbox>());
                    });
            const int gold = Money(ann);
            const auto answer = [&] { return Ask(ann, OperationCode::Opros, {{Key::Id, 5}}); };
            EXPECT_EQ(answer(), EErrorCode::Ok);
            EXPECT_NE(answer(), EErrorCode::Ok) << "it comes every two weeks";
            if (!hasRoom)
                EXPECT_GE(Money(ann), gold + 500);
            else
                Arrange(ann,
                        [](const Profile& profile)
                        {
                            // A failed assertion leaves only this lambda, but that is enough to
                            // keep the next line from reaching into an empty list.
                            ASSERT_EQ(profile.Boxes.Read().List.size(), 1u);
                            EXPECT_TRUE(profile.Boxes.Read().List[0]->Items.at(0).Item);
                        });
        }
    }

    TEST_F(RewardsTest, CostumesAndUnlocksArePaidFor)
    {
        auto& ann = Play("Ann");
        const AnyItem drone(ECurrency::DronRed, 0);
        EXPECT_EQ(Command(ann, EServerCommand::BuyArmorSkin), EErrorCode::OperationFailed);
        EXPECT_EQ(AskWith(ann, OperationCode::UnlockProgress, drone), EErrorCode::OperationFailed);
        Arrange(ann,
                [](Profile& profile)
                {
                    profile.Player->Bonuses.Add(EBonus::UniShikatu, 200);
                    profile.Player->Unlock.Days = 100;
                });
        EXPECT_EQ(Command(ann, EServerCommand::BuyArmorSkin), EErrorCode::Ok);
        EXPECT_EQ(Command(ann, EServerCommand::BuyArmorSkin), EErrorCode::OperationFailed) << "she has it";
        // The same request is sent three times: twice there is a form left to unlock, the third
        // time there is none.
        for (const auto expected : {EErrorCode::Ok, EErrorCode::Ok, EErrorCode::OperationFailed})
            EXPECT_EQ(AskWith(ann, OperationCode::UnlockProgress, drone), expected) << "there are two forms";
        const auto player = ProfileOf(ann);
        // One costume was paid for, 200 - 100 = 100; the refused second purchase took nothing.
        EXPECT_EQ(player.Bonuses.Count(EBonus::UniShikatu), 100);
        // The two forms cost 25 days together, 100 - 25 = 75, and the refused third request cost
        // none.
        EXPECT_EQ(player.Unlock.Days, 75);
    }
}
