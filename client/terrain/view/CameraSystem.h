#pragma once

#include <optional>

#include "common/player/PlayerOptions.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"
#include "platform/world/Camera.h"
#include "platform/world/passes/CameraEffects.h"

namespace Trelvane::Client
{
    // The camera over the map: Self stands where the hero is, CamRoot turns and tilts there, and Camera hangs behind it
    // at the distance of the zoom, which is called its height and is negative.
    struct CameraSystem final : Component
    {
        static constexpr float DefaultAngle = 135;
        static constexpr Color NormalColor{155.0F / 256, 155.0F / 256, 155.0F / 256, 1}; // tints of the sky
        static constexpr Color BlackColor = Color::Black;

        static inline Link<CameraSystem> I;
        static inline Link<Platform::Camera> MainCamera;
        static inline bool IsJoisticMove = false;

        Required<Transform> Self, CamRoot, Camera;
        Required<Vignette> EnergoDeath;
        Link<Vignette> DarkBorders; // a second one on the camera, which a template cannot tell from the first
        Required<EdgeDetection> EdgeDetection2;
        int AngleStep = 15;
        float DragScaler = 2;
        float ZoomScaler = 1;
        float ZoomTime = 2;
        float FollowRotateTime = 2;
        float DynamicRotateTime = 1.5F;
        float DynamicMoveTime = 1.5F;
        float CamAngleCoefficient = 45;

        Event<ECameraMode> OnCameraModeChanged;
        bool BlockTacticalFollowPlayer = false; // the player has panned away
        bool BattleIsFollowPlayer = false;
        bool ViewFromUp = false;
        bool IsSocialMapBlock = false;
        bool IsZoomBlocked = false;

        FIELDS_AFTER(Component, Self, CamRoot, Camera, EnergoDeath, EdgeDetection2, AngleStep, DragScaler, ZoomScaler,
                     ZoomTime, FollowRotateTime, DynamicRotateTime, DynamicMoveTime, CamAngleCoefficient)

        // ---- modes and input ----

        ECameraMode ViewMode() const { return viewMode_; }
        void SetViewMode(ECameraMode mode);
        bool IsNearMode() const { return nearInBattle_; }
        void SetNearMode(bool near);
        float CurrentCamHeight() const { return currentCamHeight_; }
        bool HasArrived() const; // behind the hero, at whatever distance
        void SetControl();
        void UnsetControl();
        void OnDragHandler(Vector2 value);
        void OnZoom(float amount); // positive moves away
        void Zoom(float distance, float duration);
        void Rotate(float angle);
        void RotateImmidiate(float angle);
        bool RotateToPlayer(bool rotate);
        bool IsRotateToPlayer() const { return rotateToPlayer_; }
        void SetPosition(Vector3 position);
        void GotoSocial();
        void BreakOffRise();

        // ---- moves that the game makes (CameraMoves.cpp) ----

        void Shake(float force, int frames);
        void MoveFixedToImmidiate(const Transform& pos);
        void MoveFixedToImmidiate(Vector3 position, Vector3 rotation);
        void MoveFixedTo(const Transform& pos, float time, bool noDamage, bool controlBlock);
        void MoveFixedTo(Vector3 position, Vector3 rotation, float time, bool noDamage, bool controlBlock);
        void MoveFixedTo(Vector3 position, float time);
        void MoveFixedTo(float dx, float dy, float time);
        void MoveFixedStop(float time);
        void MoveTo(Vector3 position, float time);
        void MoveTo(float dx, float dy, float time);
        void LookAside(Vector3 place);   // as if the player had panned there
        void MoveCam(Vector2 direction); // every frame while a pan is held
        void MoveCam(int direction);     // left, right, up, down
        void ShowHeroWithPrinter(float time);
        static Vector3 GetMovePoint(Vector3 pos, Vector2 move);

        // ---- the main camera (CameraServices.cpp) ----

        static void SetCameraPerspective();
        static void SetCameraOrthographic();
        static void SetRender(ERenderPath render);
        static bool IsInScreen(Vector3 worldPos, float border);
        static bool IsInScreenUI(Vector2 screenPos, float border);
        static bool IsCameraInBattleRadius(Vector2 screenPos);

        // Switches an effect of the main camera; one that is not there is logged.
        template <class T>
        static void EnableEffect(bool show)
        {
            EnableEffect(ComponentClass::Of<T>(), show);
        }
        static void EnableEffect(const ComponentClass& kind, bool show);

        // How many frames a second are enough.
        static inline int MostFrames = 0; // as it was asked for last; 0 or less: no limit
        static void SetFPSMax();
        static void SetFPSNorm();
        static void SetFPS60();
        static void SetFPS30();
        static void SetFPSLoad();
        static void SetFPSWait();

        void OnWake() override;
        void OnEnable() override;
        void OnStart() override;
        void OnLateFrame() override;
        void OnDisable() override;
        void OnDestroy() override;

    private:
        static void SetFPS(int frames);
        void BlockInput(bool isBlocked);
        void ClampZoom();
        void ApplyAngle(float part);
        float WantedPitch();
        void Detach();
        bool IsAttached() const;
        void ApplyFarClip();
        void UpdateCameraFollowMode(bool clampAngle);
        void FrameBattle();
        void DriftToAutoRun();
        void TurnTo(float yaw, float seconds);
        float RaicastTestClampAngle(float baseAngle, float lastClampedAngle) const;
        void RotateCamByZ(float turn);
        void LeadIntoSocialMap(float unclamped);
        void ShowEnergyDeath();
        Routine ZoomOutToSocial();
        Routine Shaking(float force, int frames);

        ECameraMode viewMode_ = ECameraMode::None;
        Vector3 target_;
        Tween zoom_, lean_, calming_;
        RoutineLink rise_;                                            // to the social map
        std::optional<std::pair<ECameraMode, float>> viewBeforeRise_; // with its height
        std::optional<Vector3> unshaken_;                             // the rig's angles before a shake
        float currentCamHeight_ = 0;
        float yaw_ = DefaultAngle;
        float wantedYaw_ = DefaultAngle;
        std::optional<float> yawBeforePrinter_; // its page turns the view
        float turnSeconds_ = 1;
        float pitch_ = 45;
        float lastClampedAngle_ = 0;
        float lastZoom_ = 0;
        float overMaxZoom_ = 0;
        bool nearInBattle_ = false;
        bool wasNear_ = false; // before a page hid the land
        bool rotateToPlayer_ = false;
        bool areCloudsShown_ = false;
        bool isCentring_ = false;
    };
}
