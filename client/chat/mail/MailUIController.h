#pragma once

#include <vector>

#include "client/chat/mail/MailButtonController.h"

namespace Trelvane::Client
{
    // The frame of the mail: its categories, and whether all letters are shown or only the marked ones. No letters
    // come yet.
    struct MailUIController : Component
    {
        enum class ViewType
        {
            Full,
            Favorite
        };

        std::vector<Required<MailButtonController>> CategoryButtons;
        EMailCategory ShowCategoryAtStart = EMailCategory::Mail;

        FIELDS_AFTER(Component, CategoryButtons, ShowCategoryAtStart)
        OPERATIONS(&MailUIController::RefreshMailList, &MailUIController::ShowFavoriteMailsInCategory,
                   &MailUIController::ShowAllMailsInCategory)

        EMailCategory CurrentCategory = EMailCategory::None;
        ViewType CurrentView = ViewType::Full;

        void SelectCategory(EMailCategory cat);
        void RefreshMailList() {}
        void ShowFavoriteMailsInCategory() { CurrentView = ViewType::Favorite; }
        void ShowAllMailsInCategory() { CurrentView = ViewType::Full; }

        void OnEnable() override;
    };
}
