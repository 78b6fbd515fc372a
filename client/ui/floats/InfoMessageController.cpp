/*
 * Shows words in a box fitted to their length, and draws a stem from it to the speaker. Show and
 * ShowInfo both pass through Write, which measures the text; ShowInfo also sets the box over its
 * source by way of the camera. OnLateFrame works out the stem anew each time from where the box
 * and the speaker are.
 */
#include "client/ui/floats/InfoMessageController.h"

#include "base/Records.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Transform.h"
#include "platform/world/Camera.h"
#include "platform/world/WorldPlace.h"

namespace Trelvane::Client
{
    RECORDS(InfoMessageController)

    void InfoMessageController::Write(std::string info)
    {
        InfoText->Content = std::move(info);
        auto& item = InfoText->GetObject().GetOrAddComponent<LayoutItem>();
        // The width has to be settled first, as the height is measured for it. With room under
        // MostWidth, a text 120.3 wide gets 121 + 2 = 123.
        item.PreferredWidth = std::min(std::ceil(InfoText->PreferredSize(0).X) + 2, MostWidth);
        item.PreferredHeight = std::ceil(InfoText->PreferredSize(item.PreferredWidth).Y);
        LayoutGroup::Rebuild(InfoTextBorder->GetObject());
    }

    void InfoMessageController::Show(std::string info, Color color)
    {
        std::ranges::replace(info, '\\', '\n');
        InfoText->Color = color == Color::Red ? Theme::Current().ColorOf("Worse") : color; // plain red is too dark here
        Write(std::move(info));
    }

    void InfoMessageController::ShowInfo(const Transform& sourse, const std::string& info)
    {
        infoSource_ = &sourse.GetTransform();
        // Text of blanks alone counts as none: the border is hidden and the old words stay in it
        // unseen.
        const bool isShown = info.find_first_not_of(" \t\r\n") != std::string::npos;
        InfoTextBorder->SetActive(isShown);
        if (!isShown)
            return;
        Write(info);
        MoveInfo();
    }

    void InfoMessageController::MoveInfo()
    {
        constexpr Vector3 above{0, 5, 0};
        if (const auto* camera = Camera::Main(); camera && infoSource_)
            InfoTextBorder->GetTransform().SetPosition(camera->ToPixels(infoSource_->Position() + above));
    }

    void InfoMessageController::OnLateFrame()
    {
        constexpr float usual = 30, longest = 450; // units: so near it needs none, and from afar it looks like a fault

        const auto* place = GetComponent<WorldPlace>();
        const auto* room = GetComponent<ClearOfPanels>();
        const auto* camera = Camera::Main();
        if (!Stem)
            return;
        // Switched off before the tests, so that every early return below leaves no stem behind.
        Stem->SetEnabled(false);
        if (!place || !place->Target || !room || !camera || place->Target == PlayerLinks::PlayerTransform ||
            (CameraSystem::I && place->Target == CameraSystem::I->Self))
            return; // the hero's own words stand beside him, or in the middle of a view without him
        const auto point = camera->ToPixels(place->Target->Position() + place->Offset);
        const auto& own = *GetComponent<Rectangle>();
        const auto speaker = own.ToLocal(point.XY());
        // In its usual place the box has the speaker at minus Beside, so the sum tells how far it
        // was pushed away. Beside {0, 100} and a speaker at {0, -110} give 10, which is under 30:
        // no stem.
        if (!camera->IsOnScreen(place->Target->Position() + place->Offset, 0) ||
            (speaker + room->Beside).Length() < usual)
            return;
        const auto box = own.Local();
        // Clamping finds the point of the box nearest to the speaker. In a box from -100 to 100
        // across and -40 to 40 upwards, a speaker at {150, -90} gives the root {100, -40} and the
        // way {50, -50}, about 71 long.
        const Vector2 root{std::clamp(speaker.X, box.X, box.Right()), std::clamp(speaker.Y, box.Y, box.Top())};
        const auto way = speaker - root;
        if (way.Length() > longest)
            return;
        Stem->SetEnabled(true);
        Stem->Area().SetHeight(way.Length());
        Stem->GetTransform().SetLocalPosition({root.X, root.Y, 0});
        // Turns an upright stem along the way: {0, 1} gives 0 degrees, {1, 0} gives -90.
        Stem->GetTransform().SetLocalAngles({0, 0, std::atan2(-way.X, way.Y) / RadiansInDegree});
    }
}
