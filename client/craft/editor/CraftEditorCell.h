#pragma once

#include "common/craft/Position.h"
#include "platform/interface/IAllButtons.h"
#include "platform/interface/Image.h"
#include "platform/interface/PointerHandlers.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // One cell of the level editor's board: red is out of use, green in use.
    struct CraftEditorCell : Component, IPressHandler, IAllButtons
    {
        Required<Image> Plate;
        Required<Object> OnCell; // the element on it, or the module's picture
        Required<Text> Label;
        FIELDS_AFTER(Component, Plate, OnCell, Label)

        Position At;

        void OnPointerClick(const PointerEvent& event) override; // left opens it, right and middle lock and free it
    };
}
