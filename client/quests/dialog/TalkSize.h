#pragma once

#include <optional>

#include "platform/interface/Rectangle.h"

namespace Trelvane::Client
{
    struct CongratuationWindowController;

    // Makes the window of a conversation as high as what is said in it. While one lasts, its window only grows, and on
    // a wide screen it grows upwards: the answers stay under the finger.
    struct TalkSize : Component
    {
        Required<Rectangle> Plate, Title, Words, Answers, Task;
        Required<Object> OneAnswer, TwoAnswers; // the buttons of each
        std::vector<Link<Rectangle>> Faces;     // who speaks, or what of
        Required<Rectangle> Trust;
        Required<Rectangle> Side;
        Required<CongratuationWindowController> Reward;
        Required<Rectangle> Close; // on an upright screen in the corner of the whole
        Required<Rectangle> Speech;

        FIELDS_AFTER(Component, Plate, Title, Words, Answers, Task, OneAnswer, TwoAnswers, Faces, Trust, Side, Reward,
                     Close, Speech)

        void OnEnable() override;
        void OnLateFrame() override;

    private:
        void FitWide();
        void FitUpright();
        void PlaceColumn(float top, float plate, float answers, float left) const;
        float TextHeight() const;
        float AnswersHeight() const;
        bool HasFace() const;
        bool HasSide() const;
        bool IsOnlyTrust() const;

        float highest_ = 0, mostAnswers_ = 0;
        std::optional<bool> isWide_;
    };
}
