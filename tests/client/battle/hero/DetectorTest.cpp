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
        constexpr int ground = 12;

        auto& hero = *PutHero({}).GetComponent<Person>();
        auto& cliff = Object::Create("cliff");
        cliff.Layer = ground;
        cliff.GetTransform().SetPosition({3, 0, 0});
        cliff.GetTransform().SetScale({0.5F, 20, 40});
        cliff.AddComponent<BoxCollider>();
        Wait(FrameSeconds);
        PutCrowd(8);
        auto& wanted = Put(EFraction::Enemy, {0, 0, 15});

        Detector::FindEnemy(&hero, false, 0);
        EXPECT_EQ(hero.TargetsList->MainPerson(), &wanted);
    }
}
