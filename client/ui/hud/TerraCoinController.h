#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct ReverseAttackActive;
    struct SimpleAnimator;
    struct SpawPointController;

    // The terra that is fought over, as a coin in a ring: half of it the mobs, a quarter each their guard and their
    // boss. Its fire tells how the wave compares with the player's side.
    struct TerraCoinController : Component
    {
        static constexpr const char *BlueMainPath = "UI/Animations/Fires/Blue/",
                                    *RedMainPath = "UI/Animations/Fires/Red/";
        static constexpr const char *Max = "max", *Mini = "mini";

        Required<Image> Coin, MobsProgress, MahpellaProgress, BossProgress;
        Ref<Sprite> GoldSprite;
        Required<Text> Force;
        Required<SimpleAnimator> Effect, Fire;
        Color ReverseTimerColor = Color::Green;

        FIELDS_AFTER(Component, Coin, MobsProgress, MahpellaProgress, BossProgress, GoldSprite, Force, Effect, Fire,
                     ReverseTimerColor)

        bool IsDone = false;    // the terra is cleared
        bool IsCurrent = false; // the hero stands on it
        Link<SpawPointController> SpawPoint;
        Link<ReverseAttackActive> Reverse;

        static std::string FirePath(int waveCp, int allies);

        void OnWake() override;
        void OnFrame() override;

        void Init(SpawPointController& point);
        void ShowBossHealth();
        void ShowEffect();
        void AdjustFire();

    private:
        std::pair<int, int> sides_{-1, -1}; // the wave and the allies, as the fire shows them
        Color mobsColor_;
        Ref<Sprite> plain_;
    };
}
