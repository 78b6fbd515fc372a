#pragma once

#include "common/social/map/SocialMapBuilding.h"
#include "platform/drawing/Sprite.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    // One moving figure, with its shadow.
    struct SocialMapMonsterAnimate : Component
    {
        static constexpr int Frames = 25;

        Required<Image> sprite, spriteShadow;
        Ref<SpriteAtlas> Atlas; // its pictures, by name in the order in which they are played

        FIELDS_AFTER(Component, sprite, spriteShadow, Atlas)

        int index = 0;
        std::vector<Ref<Sprite>> AnimationList;

        void OnPhysicsStep() override;
    };

    // A group of monsters on its way: up to three figures, by their strength.
    struct SocialMapMonster : Component
    {
        using Figure = Required<SocialMapMonsterAnimate>;

        Figure SmallMonster, MiddleMonster, BigMonster;
        Figure SmallMonster2, MiddleMonster2, BigMonster2;
        Figure SmallMonster3, MiddleMonster3, BigMonster3;
        Figure SmallMonster4, MiddleMonster4, BigMonster4;
        Required<Object> FirstMonster, SecondMonster, ThirdMonster;
        Required<Object> MonstersRoot; // mirrored, to face its way
        Required<Object> StrengthRoot;
        Required<Image> Strength;

        FIELDS_AFTER(Component, SmallMonster, MiddleMonster, BigMonster, SmallMonster2, MiddleMonster2, BigMonster2,
                     SmallMonster3, MiddleMonster3, BigMonster3, SmallMonster4, MiddleMonster4, BigMonster4,
                     FirstMonster, SecondMonster, ThirdMonster, MonstersRoot, StrengthRoot, Strength)

        Ref<SocialMapBuilding> Monster;

        void Show(const Ref<SocialMapBuilding>& m, bool showStr);
        void ShowStrength();
        void UnShowStrength();

    private:
        bool isBarScaled_ = false;
    };

    // The burst where a monster was killed. Its last picture stays.
    struct SocialMapBungMonster : Component
    {
        Required<Image> sprite;
        std::vector<Ref<SpriteAtlas>> Atlas; // one for each look

        FIELDS_AFTER(Component, sprite, Atlas)

        int IdAtlas = -1;
        int index = 0, maxIndex = 0;
        std::vector<Ref<Sprite>> AnimationList;

        void OnFrame() override;
    };
}
