#include "client/base/landing/LandingSystem.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "common/util/Util.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        constexpr int AttackNumbers = 15;

        void ForAll(const std::function<void(Person&)>& a)
        {
            for (const auto& person : std::vector(PersonList::I().All))
                if (person)
                    a(*person);
        }

        // What all fighters show, or those on two legs.
        Row Everybody(const std::string& label, const std::function<void(Person&)>& a)
        {
            return Plain(label, Yellow, [a] { ForAll(a); });
        }

        Row Humanoids(const std::string& label, Color mark, const std::function<void(CombatHumanoidAnimation&)>& a)
        {
            return Plain(label, mark,
                         [a]
                         {
                             ForAll(
                                 [&a](Person& person)
                                 {
                                     if (person.CombatHumanoidAnim)
                                         a(*person.CombatHumanoidAnim);
                                 });
                         });
        }

        // Of those who hold something in that hand.
        Row Blow(const std::string& label, EHand hand, bool manyTargets, bool dynamic)
        {
            return Humanoids(label, Yellow,
                             [=](auto& figure)
                             {
                                 if (hand == EHand::Right || figure.Person->HasLeftWeapon())
                                     figure.AnAttackMelee(hand, manyTargets, dynamic);
                             });
        }

        Row Hurt(const std::string& label, EHitSideAnimation side)
        {
            return Humanoids(label, Yellow, [side](auto& figure) { figure.AnDamage(side); });
        }

        Row Stance(const std::string& label, EBattleAnimation stance)
        {
            return Humanoids(label, Blue, [stance](auto& figure) { figure.SetBattleType(stance); });
        }

        // All blows of one trigger of the animator.
        Row AttackAnimations(const std::string& name, const char* trigger)
        {
            const auto blows = [trigger]
            {
                Rows rows;
                for (int blow = 0; blow < AttackNumbers; ++blow)
                    rows.push_back(Humanoids(fmt::format("Attack {}", blow), Yellow,
                                             [=](auto& figure) { figure.Animation(trigger, "AttackType", blow); }));
                return rows;
            };
            return Column(name, Grey, name, blows);
        }

        void Celebrate(Person& person)
        {
            if (person.CurAnimator)
                AnimationExt::AnVictory(*person.CurAnimator);
        }

        void Lame(Person& person, EArmorPart leg)
        {
            if (person.CombatProfile && person.CombatProfile->GetArmorPart(leg)) // beetles have none
                person.SetHealth(leg, 0);
        }

        void Limp(Person& person)
        {
            Lame(person, EArmorPart::LeftLeg);
        }

        void Crawl(Person& person)
        {
            Lame(person, EArmorPart::RightLeg);
            Lame(person, EArmorPart::LeftLeg);
        }

        // The living get up again.
        void PlayDead()
        {
            constexpr float lying = 4;

            const auto rise = [](Person& person)
            {
                if (person.CombatHumanoidAnim && !person.IsDead())
                    person.CombatHumanoidAnim->AnRise();
            };
            ForAll(
                [](Person& person)
                {
                    if (person.CombatHumanoidAnim)
                        person.CombatHumanoidAnim->AnDeath();
                });
            Dock::SetDelay(Ownerless, lying, [rise] { ForAll(rise); });
        }

        void Land()
        {
            if (LandingSystem::I)
                DeveloperUIController::I->Run(LandingSystem::I->ShowLandingAnimation());
        }

        Rows More()
        {
            // clang-format off
            return {
                AttackAnimations("Attack Sword2H", CombatHumanoidAnimation::AttackTriggerSword2H),
                AttackAnimations("Attack Sword",   CombatHumanoidAnimation::AttackTriggerSword),
                AttackAnimations("Attack Staff",   CombatHumanoidAnimation::AttackTriggerStuff),
                AttackAnimations("Attack Gun",     CombatHumanoidAnimation::AttackTriggerGun),
                AttackAnimations("Attack No",      CombatHumanoidAnimation::AttackTriggerNo),
                Blow  ("Attack Right", EHand::Right, false, false),
                Blow  ("Attack Left",  EHand::Left,  false, false),
                Humanoids("AimDirection ", Yellow, [](auto& figure) { figure.SetAimDirection(Util::Rand(3) - 1); }),
                Stance("Sword",        EBattleAnimation::Sword),
                Stance("TwoHandSword", EBattleAnimation::SwordTwoHand),
                Stance("Riffle",       EBattleAnimation::Riffle),
                Stance("Staff",        EBattleAnimation::Staff),
                Stance("Shield/No",    EBattleAnimation::No),
                Stance("Axe",          EBattleAnimation::Axe),
            };
            // clang-format on
        }
    }

    Rows Animations()
    {
        // clang-format off
        return {
            Plain    ("Анимация посадки",        Yellow, &Land),
            Everybody("Хромание",                &Limp),
            Everybody("Ползание",                &Crawl),
            Blow     ("Удар",                    EHand::Right, false, false),
            Blow     ("Удар широкий",            EHand::Right, true,  false),
            Blow     ("Удар динамичный",         EHand::Right, false, true),
            Blow     ("Удар широкий динамичный", EHand::Right, true,  true),
            Humanoids("Выстрел",                 Yellow, [](auto& figure) { figure.AnAttackRangedMagic(EHand::Right); }),
            Everybody("Блокирование",            [](Person& person) { person.CombatAnim->AnBlock(); }),
            Everybody("Уклонение",               [](Person& person) { person.CombatAnim->AnEvasion(); }),
            Hurt     ("Урон спереди",            EHitSideAnimation::Front),
            Hurt     ("Урон сзади",              EHitSideAnimation::Back),
            Hurt     ("Урон слева",              EHitSideAnimation::Left),
            Hurt     ("Урон справа",             EHitSideAnimation::Right),
            Plain    ("Победа",                  Green, [] { ForAll(&Celebrate); }),
            Plain    ("Смерть",                  Green, &PlayDead),
            Column   ("Ещё... ещё! =>",          Cyan,  "Ещё анимации", &More),
        };
        // clang-format on
    }
}
