#include "client/battle/hero/Detector.h"

#include "client/battle/Arena.h"
#include "client/battle/units/TargetsList.h"
#include "common/equipment/combat/CombatProfile.h"
#include "platform/maths/Maths.h"
#include "platform/physics/Collider.h"

namespace Trelvane::Client
{
    class DetectorTest : public Arena
    {
    protected:
        // On an arc, so that nobody hides another.
        void PutCrowd(float distance)
        {
            constexpr int count = 14;

            for (int i = 0; i < count; ++i)
            {
                const float angle = 30 + 120 * static_cast<float>(i) / count;
                Put(EFraction::Enemy, Vector3{Sin(angle), 0, Cos(angle)} * distance).CombatProfile->PersonGroup =
                    EPersonTarget::Humanoid;
            }
        }

        void PutCliff(Vector3 middle, Vector3 size)
        {
            constexpr int ground = 12;

            auto& cliff = Object::Create("cliff");
            cliff.Layer = ground;
            cliff.GetTransform().SetPosition(middle);
            cliff.GetTransform().SetScale(size);
            cliff.AddComponent<BoxCollider>();
            Wait(FrameSeconds);
        }
    };

    TEST_F(DetectorTest, WhoIsAttackedFirstIsFoundBehindACrowd)
    {
        auto& looker = Put(EFraction::Player, {});
        looker.CombatProfile->Priority = {EPersonTarget::Turret};
        PutCrowd(8);
        auto& wanted = Put(EFraction::Enemy, {0, 0, 15});
        wanted.CombatProfile->PersonGroup = EPersonTarget::Turret;

        Detector::FindEnemy(&looker, false, 0);
        looker.TargetsList->SetPriorityMainTarget(looker.CombatProfile->Priority);
        EXPECT_EQ(looker.TargetsList->MainPerson(), &wanted);
    }

    TEST_F(DetectorTest, TheHeroSeesAnEnemyBehindADozenWhoHide)
    {
        auto& hero = *PutHero({}).GetComponent<Person>();
        PutCliff({3, 0, 0}, {0.5F, 20, 40});
        PutCrowd(8);
        auto& wanted = Put(EFraction::Enemy, {0, 0, 15});

        Detector::FindEnemy(&hero, false, 0);
        EXPECT_EQ(hero.TargetsList->MainPerson(), &wanted);
    }

    TEST_F(DetectorTest, TheAutopilotGoesAroundWhatHidesAnEnemyBesideHim)
    {
        PlayerOptions::I().AutoRun = PlayerOptions::I().AutoTarget = true;
        PutCliff({0, 0, 1.5F}, {2, 20, 0.5F});
        for (const auto weapon : {EWeapon::ResonatorSword, EWeapon::Goliath})
        {
            SCOPED_TRACE(NameOf(weapon));
            auto& hero = PutHero({}, weapon);
            auto& enemy = Put(EFraction::Enemy, {0, 0, 3});
            enemy.IsCanAttack = false;
            MakeSure(*hero.Person);
            EXPECT_TRUE(WaitUntil([&] { return enemy.GetHealthCoef() < 1; }, 15));
            hero.GetObject().DestroyNow();
            enemy.GetObject().DestroyNow();
        }
    }
}
