#pragma once

#include "client/chat/mail/EMailCategory.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A category of the mail, with its letters and how many of them are new.
    struct MailButtonController : Component
    {
        EMailCategory Category = EMailCategory::None;
        Required<Image> Back, Icon;
        Required<Text> Title, Count;

        FIELDS_AFTER(Component, Category, Back, Icon, Title, Count)
        OPERATIONS(&MailButtonController::OnClick)

        int TotalCount = 0, TotalNew = 0;

        void Init(int totalCount = 0, int newCount = 0);
        void SetCount(int totalCount, int newCount);
        void OnClick();
        void Select(bool isSelected);
    };
}
