/*
 * Checks the static links to the hero: the state of the battle, his place and sight, whether he is
 * drawn, and what he says. The fixture builds a hero with a person and a combat profile and hands
 * him to Init, and the tests then speak to PlayerLinks alone. As its state is static, the fixture
 * ends the battle, drops the hero and resets the position after each test.
 */
#include "client/toolkit/PlayerLinks.h"

#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/Times.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        class PlayerLinksTest : public ClientFixture
        {
        protected:
            PlayerLinksTest()
            {
                auto& object = Object::Create("Hero");
                Avatar = &object.AddComponent<PlayerOriginal>();
                Avatar->Person = &object.AddComponent<Person>();
                Avatar->Person->CombatProfile = MakeRef<CombatProfile>();
                // The sight test rests on this 10.
                Avatar->Person->CombatProfile->Common.Vision.V = 10;
                PlayerLinks::Init(*Avatar);
            }

            ~PlayerLinksTest() override
            {
                PlayerLinks::BattleFinish();
                PlayerLinks::OnDestroy();
                PlayerLinks::SetPlayerPosition({});
            }

            Link<PlayerOriginal> Avatar;
        };
    }

    TEST_F(PlayerLinksTest, ABattleBeginsAndEndsOnce)
    {
        const auto starts = Count(GameEvents::OnBattleStart), pauses = Count(GameEvents::OnBattlePreFinish),
                   ends = Count(GameEvents::OnBattleFinish);
        // No battle is on yet, so this must not count: the check below still finds one pause after
        // two more calls.
        PlayerLinks::BattlePreFinish();
        PlayerLinks::BattleStart();
        PlayerLinks::BattleStart();
        EXPECT_EQ(*starts, 1);
        PlayerLinks::BattlePreFinish();
        PlayerLinks::BattlePreFinish();
        EXPECT_EQ(*pauses, 1);
        // A pause leaves the battle on, yet the next start counts as a new one.
        EXPECT_TRUE(PlayerLinks::IsBattle);
        PlayerLinks::BattleStart();
        EXPECT_EQ(*starts, 2) << "it flares up again";
        PlayerLinks::BattleFinish();
        EXPECT_FALSE(PlayerLinks::IsBattle || PlayerLinks::IsBattleActive);
        PlayerLinks::BattleFinish();
        // There are two ends after two calls, though the battle was already over at the second.
        EXPECT_EQ(*ends, 2);
    }

    TEST_F(PlayerLinksTest, TheHeroSeesAsFarAsHisProfileSays)
    {
        PlayerLinks::SetPlayerPosition({100, 0, -50});
        // 100 / 30 is about 3.3 and gives 3; -50 turns its sign, and 50 / 30 is about 1.7 and
        // gives 2.
        EXPECT_EQ(PlayerLinks::PlayerMapPos(), MapPos(3, 2));
        EXPECT_TRUE(PlayerLinks::IsInVision({109, 0, -50}));
        // The edge of the sight is outside: 9 away is seen, 10 away is not.
        EXPECT_FALSE(PlayerLinks::IsInVision({110, 0, -50}));
        // The second argument limits the height, and here the edge still counts: 3 up is out, 2 up
        // is in.
        EXPECT_FALSE(PlayerLinks::IsInVision({100, 3, -50}, 2));
        EXPECT_TRUE(PlayerLinks::IsInVision({100, 2, -50}, 2));
    }

    TEST_F(PlayerLinksTest, AHiddenHeroIsNotDrawn)
    {
        // The renderer sits on a child, so hiding the hero has to reach below his own object.
        auto& body = Object::Create("Body", &Avatar->GetObject()).AddComponent<MeshRenderer>();
        PlayerLinks::SetActive(false);
        EXPECT_FALSE(body.IsEnabled());
        PlayerLinks::SetActive(true);
        EXPECT_TRUE(body.IsEnabled());
    }

    TEST_F(PlayerLinksTest, WhenTheAvatarGoesTheWorldIsLeft)
    {
        ExpectError("This is logged");
        GameEvents::IsPlayer = true;
        // The fixture calls this once more at its end, so it has to bear being called without a
        // hero.
        PlayerLinks::OnDestroy();
        EXPECT_FALSE(GameEvents::IsPlayer);
        EXPECT_FALSE(PlayerLinks::PlayerPerson);
        EXPECT_NO_THROW(PlayerLinks::ShowReplica("Nobody hears this"));
        PlayerLinks::ShowReplicaDebug("This is logged");
        EXPECT_EQ(Errors.back(), "This is logged");
    }
    TEST_F(PlayerLinksTest, AnswersStayUntilTheyAreRead)
    {
        const Input pointer;
        const Interface screen{{1280, 720}};
        Clone(Templates::Find("UI/World/Floats"));
        // The time grows with the text: 160 letters stay for 11 s, while two letters still get 5
        // s.
        const std::string words(160, 'a');
        const auto secondsUp = [] { return UIImages::I->NextReplikaTime - Times::Now; };
        PlayerLinks::ShowReplicaSystem(words);
        EXPECT_EQ(secondsUp(), 11);
        // A new answer sets the time anew, even when the one before would have stayed longer.
        PlayerLinks::ShowReplicaSystem("no");
        EXPECT_EQ(secondsUp(), 5);
        PlayerLinks::PlayerPerson->ShowReplica(words, Color::Yellow, 5);
        EXPECT_EQ(secondsUp(), 5) << "what others say has the time that it is given";
    }
}
