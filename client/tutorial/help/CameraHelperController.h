#pragma once

#include "client/tutorial/help/HelpOverlay.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class ECameraMode : int;
}

namespace Trelvane::Client
{
    // Teaches the gestures of the camera with hands that show them, until the player has made each himself.
    struct CameraHelperController : HelpOverlay
    {
        Required<Image> LeftHand, RightHand;
        Required<Image> Plate;
        Required<Text> Info;      // what the hands do, in words
        Required<Image> Progress; // how much of the gesture is made

        FIELDS_AFTER(Component, LeftHand, RightHand, Plate, Info, Progress)

        void Show1Swich(); // to another mode
        void Show2Zoom();
        void Show3Rotate();
        void Finish();
        void PutOff() override;

        void OnEnable() override;
        void OnDisable() override;

    private:
        void ShowHands(bool left, bool right, EHelp topic);
        static void MoveHand(Image& hand, int from, int to);
        void Show1SwichEnd(ECameraMode mode);
        void Show2ZoomEnd(float amount);
        void Show3RotateEnd(Vector2 way);

        void StopListening();

        float _zoom = 0;
        float _rotate = 0;
    };
}
