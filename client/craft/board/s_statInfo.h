#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "common/craft/EStat.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One stat beside the board: its number, a bar towards its goal, and the key that reaching the goal earns.
    struct s_statInfo : Component
    {
        EStat Stat = EStat::Durability;
        Required<Text> statLabel;
        Required<Text> Caption;      // its name, where there is room
        Required<Image> Icon;        // the stars fly to it
        Required<Image> CoverFirst;  // the bar
        Required<Image> CoverSecond; // its track
        Required<Object> FullKey;    // all that shows the key
        Required<Image> Key, KeyBack;
        Required<CustomAnimation> KeyAura, KeyGlass, KeyIn;
        FIELDS_AFTER(Component, Stat, statLabel, Caption, Icon, CoverFirst, CoverSecond, FullKey, Key, KeyBack, KeyAura,
                     KeyGlass, KeyIn)

        float Value = 0;
        float Filled = 0;
        bool IsKeyActivate = false;

        static std::string IconPath(EStat stat);

        void SetValue(int val);
        void SetFilled(float fil);
        void ShowBar(bool isShown);
        void ShowCloseStat(bool state); // its number and bar give way to a star's flash
        void ActivateKey();
        void ShowKeyAtRest(); // one that was earned before

        void OnWake() override;
        void OnLateFrame() override;

    private:
        void ShowNumberAndBar();
        void KeyAppear();
        void StartResize();
        void DissapearKey();

        bool isFlashing_ = false;
        bool isKeyComing_ = false;
    };
}
