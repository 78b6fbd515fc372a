#pragma once

#include "common/timers/FrameSkiper.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct Person;

    // The health bar over a unit, with its level, its name and how hard it is for the hero.
    struct EnemyHealthController : Component
    {
        Required<Image> Power, Health, HealthMiddle; // the last one follows slowly
        Link<Image> Energy;
        Required<Text> Lvl, Name;
        Link<Client::Person> Person;
        float Size = 0;
        float Height = 0; // above the unit's feet

        FIELDS_AFTER(Component, Power, Health, HealthMiddle, Energy, Lvl, Name)

        void Init(Client::Person& person);
        void TestInit(Client::Person& person);
        void SetSize(Client::Person& person);
        void SetHeight(float height);
        void OnChangeHealth(float hp);
        void ShowLevel(int level);

        void OnLateFrame() override;

    private:
        void ShowHardness();

        FrameSkiper hardness_;
    };
}
