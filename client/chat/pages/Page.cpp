/*
 * Folds a part of a list out and up by giving its scroll window a height and switching its rows on
 * or off. Click() comes from the button and ForceOpen() from code; both end in Click(bool), which
 * lets UpdateItems change the rows before HUITA counts them. The state lives in open_, and each
 * pass flips it.
 */
#include "client/chat/pages/Page.h"

#include <algorithm>

#include "base/Records.h"
#include "client/chat/ChatMenuController.h"
#include "client/chat/pages/ChatButtonExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/texts/MemberTexts.h"

namespace Trelvane::Client
{
    RECORDS(Page)

    void Page::OnWake()
    {
        button_ = GetComponentBelow<Button>(true);
        button_->OnClick.Add(this, [this] { Click(); });
    }

    // IsActiveSelf looks at the row's own switch, so rows count even while ItemRoot is still off.
    int Page::CountItems() const
    {
        return static_cast<int>(std::ranges::count_if(ItemRoot->GetObject().Children(),
                                                      [](const auto& row) { return row->IsActiveSelf(); }));
    }

    void Page::Show(EChatContent cc)
    {
        Type = cc;
        const auto showTitle = [this] { Text->Content = TextLocalExt::GetText(Type); };
        showTitle();
        PlayerOptionsExt::OnLanguage.Add(this, showTitle);
    }

    void Page::ForceOpen()
    {
        Click(false);
    }

    void Page::Click()
    {
        Click(true);
    }

    void Page::Click(bool sounded)
    {
        UpdateItems();
        open_ = !open_;
        HUITA(open_);
        ItemRoot->SetActive(open_);
        ChatButtonExt::Rotate(*button_, open_);
        if (sounded)
            AudioCollection::UiOpenList();
        if (ChatMenuController::Exists())
            ChatMenuController::I()->CloseMenu();
    }

    void Page::HUITA(bool open)
    {
        // With 63 a row, 3 rows give 189, and 10 or more give 630. HighestView cuts in only for
        // taller rows: 70 * 10 = 700 becomes 640.
        const auto rows = static_cast<float>(std::min(CountItems(), MostRowsSeen));
        ScrollView->SetHeight(open ? std::min(HighestView, ItemHeight * rows) : 0);
    }
}
