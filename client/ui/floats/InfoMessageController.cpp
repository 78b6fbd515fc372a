#include "client/ui/floats/InfoMessageController.h"

#include "base/Records.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Transform.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(InfoMessageController)

    void InfoMessageController::Write(std::string info)
    {
        InfoText->Content = std::move(info);
        auto& item = InfoText->GetObject().GetOrAddComponent<LayoutItem>();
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
}
