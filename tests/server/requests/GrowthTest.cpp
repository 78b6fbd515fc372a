/*
 * Checks how a hero grows: changing his characteristics, giving them up for gold, adding classes
 * and abilities, and gaining experience. A test arranges the stored profile directly, sends the
 * request as a client would, and reads the profile or the event afterwards. Refusals are checked
 * as closely as successes, since a refused request must leave the stored hero as he was.
 */
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/protocol/requests/RespecRequest.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using GrowthTest = ServerTest;

    TEST_F(GrowthTest, SkillsAreChangedOnTheStoredHero)
    {
        auto& ann = Play("Ann");
        // The request starts as a copy of the stored hero, so the two points added next are its
        // only difference from what the server knows.
        RespecRequest request(*ProfileOf(ann).Characters[0], 0);
        request.Characteristics->Intellect.Percent += 2; // the line of his class
        EXPECT_EQ(AskWith(ann, OperationCode::Respec, request), EErrorCode::OperationDenied);
        Arrange(ann, [](Profile& profile) { profile.Player->Characters[0]->Experience = 200; });
        EXPECT_EQ(AskWith(ann, OperationCode::Respec, request), EErrorCode::Ok);
        const auto hero = ann.Event<Character>(EventCode::Character);
        EXPECT_EQ(hero.Characteristics->Intellect.Percent, request.Characteristics->Intellect.Percent);
        // The same request was refused before the hero had any experience to spare. Two points
        // cost 180 here: 200 - 180 = 20.
        EXPECT_EQ(hero.Experience, 20);
    }

    // Whoever's client says that he trains all day could live from it.
    TEST_F(GrowthTest, AWholeHeroIsGivenUpForGoldOnceADay)
    {
        constexpr int full = 54;

        auto& ann = Play("Ann");
        // Fills every primary line to 54 and then asks to have them all at 0. Because the lines
        // are refilled on each call, the second refusal cannot come from having nothing left to
        // give up.
        const auto giveUp = [&]
        {
            Arrange(ann,
                    [](Profile& profile)
                    {
                        for (auto* line : profile.Player->Characters[0]->Characteristics->GetPrimaryCharacteristics())
                            line->Percent = full;
                    });
            RespecRequest request(*ProfileOf(ann).Characters[0], 0);
            for (auto* line : request.Characteristics->GetPrimaryCharacteristics())
                line->Percent = 0;
            return AskWith(ann, OperationCode::Respec, request);
        };
        EXPECT_EQ(giveUp(), EErrorCode::Ok);
        const int gold = Money(ann);
        EXPECT_GT(gold, 0);
        EXPECT_EQ(giveUp(), EErrorCode::OperationDenied);
        EXPECT_EQ(Money(ann), gold);
        EXPECT_EQ(ProfileOf(ann).Characters[0]->Characteristics->Intellect.Percent, full) << "he keeps them";
        Pass(Times::Day);
        EXPECT_EQ(giveUp(), EErrorCode::Ok);
    }

    TEST_F(GrowthTest, ADeveloperTriesOutAHeroOfAnyLevel)
    {
        for (const auto* name : {"Ann", "boss"})
        {
            auto& client = Play(name);
            RespecRequest request(*ProfileOf(client).Characters[0], 0);
            request.Level = 30;
            request.League = 2;
            request.Characteristics->Intellect.Percent = 18;
            const auto answer = name == std::string("Ann") ? EErrorCode::OperationDenied : EErrorCode::Ok;
            EXPECT_EQ(Ask(client, OperationCode::ChangeCitizensTotal, {{Key::Id, 5000}}), answer);
            EXPECT_EQ(AskWith(client, OperationCode::Respec, request), answer);
            const auto player = ProfileOf(client);
            // Both sides are truth values, so one line covers both clients: the number must have
            // changed for boss and must not have changed for Ann.
            EXPECT_EQ(player.Results.TotalCitizensCount == 5000, answer == EErrorCode::Ok);
            EXPECT_EQ(player.Characters[0]->Level == 30, answer == EErrorCode::Ok);

            // An empty list of classes and a class number that does not exist are refused even to
            // the developer, whose request was otherwise accepted just before.
            for (const auto& classes : {std::vector<EHeroClass>{}, {static_cast<EHeroClass>(-7)}})
            {
                request.Classes = classes;
                EXPECT_EQ(AskWith(client, OperationCode::Respec, request), EErrorCode::OperationDenied);
            }
        }
    }

    TEST_F(GrowthTest, ClassesAndTheirAbilitiesComeInTheirOrder)
    {
        auto& ann = Play("Ann");
        const auto addClass = [&](EHeroClass one)
        { return Ask(ann, OperationCode::AddClass, {{Key::ClassType, ToNumber(one)}}); };
        // Takes the first ability in the table that belongs to the class. The result of the search
        // is used unchecked, so the class must have at least one ability.
        const auto addAbilityOf = [&](EHeroClass one)
        {
            const auto& all = PlayerAbilityCollection::Abilities();
            const auto ability = std::ranges::find(all, one, [](const auto& entry) { return entry.second.Class; });
            return Ask(ann, OperationCode::AddAbility, {{Key::Id, ToNumber(ability->first)}, {Key::Position, -1}});
        };
        Arrange(ann, [](Profile& profile) { profile.Player->Characters[0]->Level = 12; });
        // The level stays at 12 throughout, so this refusal and the later success differ only in
        // whether Warrior has been added.
        EXPECT_EQ(addAbilityOf(EHeroClass::Warrior), EErrorCode::OperationDenied);
        EXPECT_EQ(addClass(EHeroClass::Legat), EErrorCode::OperationDenied) << "of the last tier";
        EXPECT_EQ(addClass(EHeroClass::Warrior), EErrorCode::Ok);
        EXPECT_EQ(addAbilityOf(EHeroClass::Warrior), EErrorCode::Ok);
    }

    TEST_F(GrowthTest, ABonusDoublesTheExperienceWhileItLasts)
    {
        auto& boss = PlayOnMap("boss"); // gets what he claims
        // Returns the difference in total experience, which makes the result independent of what
        // the hero had before.
        const auto gain = [&]
        {
            const int before = ProfileOf(boss).Characters[0]->GetTotalExperience();
            EXPECT_EQ(Ask(boss, OperationCode::SetExperience, {{ToNumber(EParameterCode::Experience), 10}}),
                      EErrorCode::Ok);
            return ProfileOf(boss).Characters[0]->GetTotalExperience() - before;
        };
        EXPECT_EQ(gain(), 10);
        Arrange(boss, [](Profile& profile) { profile.Player->Bonuses.Activate(EBonus::ProgressExp, nullptr, 60); });
        EXPECT_EQ(gain(), 20);
        // The bonus was activated for 60 seconds, so 61 puts the clock just past its end.
        Pass(61);
        EXPECT_EQ(gain(), 10);
    }
}
