#pragma once

#include <optional>

#include "client/ClientFixture.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/EStartHeroBonus.h"

namespace Trelvane::Platform
{
    class Input;
    class Window;
}

namespace Trelvane::Client
{
    // A flat ground with all that fights need but a map, a screen and a server. Chance is seeded, and hits have no
    // spread. With SHOTS=folder in the environment, Look keeps pictures.
    class Arena : public ClientFixture
    {
    protected:
        static constexpr float FrameSeconds = 0.05f;

        Arena();
        ~Arena() override;

        // A fighter with round numbers and no brain: 100 hit points, 10 damage, a blow a second, all contests at 10.
        static Ref<CombatProfile> Plain();
        static Ref<CombatProfile> Shooter(); // the same with a gun: range 10, 4 shots, one a second, reloaded in 2
        Person& Put(EFraction side, Vector3 place, Ref<CombatProfile> profile = Plain(),
                    EPersonRace race = EPersonRace::Bug);
        Person& PutMob(EMob type, EFraction side, Vector3 place); // the game's own, with its brain switched off

        // The player's hero, dressed; without a weapon named he has his own.
        PlayerOriginal& PutHero(Vector3 place, std::optional<EWeapon> right = {}, std::optional<EWeapon> left = {});

        static void Face(Person& unit, const Person& target);
        static void Engage(Person& unit);       // from now on it looks for enemies and turns to them, where it stands
        static void MakeSure(Person& attacker); // its blows and shots win every contest

        void Wait(float seconds);
        [[nodiscard]] bool WaitUntil(const std::function<bool()>& test, float mostSeconds = 30);
        void Look(const std::string& name);

    private:
        void OpenWindow();

        PlayerOptions options_ = PlayerOptions::I();
        std::shared_ptr<Window> window_;
        std::unique_ptr<Input> input_;
    };
}
