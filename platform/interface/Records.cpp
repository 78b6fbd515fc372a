/*
 * Lists the widget types for RECORDS in three groups: places and layouts, what is drawn, and what
 * the pointer works. A type needs its definition here as well as its name in a list, so a new one
 * usually brings an include along.
 */
#include "base/Records.h"

#include "platform/interface/Blur.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/DropDown.h"
#include "platform/interface/FramePlayer.h"
#include "platform/interface/Joystick.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Mask.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/RawImage.h"
#include "platform/interface/Ring.h"
#include "platform/interface/Slider.h"
#include "platform/interface/SnapList.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Toggle.h"
#include "platform/interface/UprightPlace.h"

// What templates can name.
namespace Trelvane::Platform
{
    // Rectangle has no include of its own here; Mask.h brings it in.
    RECORDS(Rectangle, Canvas, Mask, LayoutGroup, LayoutItem, UprightPlace)
    RECORDS(Graphic, Blur, Image, RawImage, Ring, Text, FramePlayer, FramePlayer::Sequence)
    RECORDS(Control, Button, Toggle, Slider, DropDown, TextInput, Joystick, ScrollView, SnapList, PointerTrigger)
}
