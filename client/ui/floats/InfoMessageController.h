#pragma once

#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A speech bubble.
    struct InfoMessageController : Component
    {
        Required<Text> InfoText;
        Required<Rectangle> InfoTextBorder;
        Link<Image> Stem;      // to who speaks, where the words have had to make way
        float MostWidth = 520; // of a line

        FIELDS_AFTER(Component, InfoText, InfoTextBorder, Stem, MostWidth)

        void Show(std::string info, Color color); // a backslash breaks the line; who shows it places it
        void ShowInfo(const Transform& sourse, const std::string& info); // high over a thing; a blank text hides it
        void MoveInfo();

        void OnLateFrame() override;

    private:
        void Write(std::string info);

        Link<Transform> infoSource_;
    };
}
