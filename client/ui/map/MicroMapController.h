#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/hud/MapPanel.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct MiniMapController;
    struct MultyProgressInformerController;
    struct TerraDataBehaviour;

    // The round map in the corner. It turns with the camera, and on its rim markers point to what lies beyond it.
    // It is worn on the left arm: with that part of the armour it goes dark.
    struct MicroMapController : MapPanel
    {
        static constexpr float MapSize = 90; // radius of the rim

        Required<MultyProgressInformerController> AllyProgress, DronProgress;
        Required<Image> Resources, ReversePower, ReverseProgress;
        Required<Button> CapsuleButton, ReverseButton, EnemyPrefab;
        Required<MiniMapController> MiniMap;
        Required<Transform> Map;
        Required<Text> HandDamagedText;
        Required<Object> EnemyRoot;

        FIELDS_AFTER(Component, AllyProgress, DronProgress, Resources, ReversePower, ReverseProgress, CapsuleButton,
                     ReverseButton, EnemyPrefab, MiniMap, Map, HandDamagedText, EnemyRoot)

        PoolInstancer<Link<TerraDataBehaviour>, Button> Terras;
        bool ShowEnemies = false; // the phase of their blinking

        void OnWake() override;
        void OnEnable() override;
        void OnFrame() override;

        void ShowDrons();
        void ShowAllies();
        void OnUpdateBoss();
        void ShowMap();
        void ShowMap(bool active);
        void ShowBosses();
        void ShowCapsule();
        void ShowReverse(bool showPos);
        Vector3 GetMapButtonCoo(Vector3 targetPos) const;

    private:
        void PutOnRim(Button& marker, bool isShown, Vector3 target) const;

        FrameSkiper blink_{0.5f};
        float rotation_ = 0; // the camera's
        int reversAudioCount_ = 0;
    };
}
