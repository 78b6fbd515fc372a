/*
 * Builds one page for each stat of a group in a snapping list, with dots for the pages and a
 * corner set at the group's height.
 */
#include "client/heroes/growth/StatInfoPagesController.h"

#include "base/Records.h"
#include "client/toolkit/GameEvents.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(StatInfoPagesController)

    void StatInfoPagesController::Show(const std::vector<EParamType>& infos, int row, bool isRight)
    {
        constexpr float Rows = 3;
        SetActive(true);
        const auto room = Snap->GetComponent<Rectangle>()->Size();
        pool_.ShowAll(infos, *Prefab, *Root,
                      [room](EParamType stat, StatInfoController& page)
                      {
                          page.GetComponent<Rectangle>()->SetSize(room);
                          page.Show(stat);
                      });
        for (int dot = 0; dot < PagesNavigation->ChildCount(); ++dot)
            PagesNavigation->Child(dot)->SetActive(dot < std::ssize(infos));
        LayoutGroup::Rebuild(GetObject());
        Snap->Jump(0);

        // Rows count from above and the anchor from below: rows 0, 1 and 2 give about 0.83, 0.5
        // and 0.17.
        Corner->SetAnchor({isRight ? 0.0f : 1.0f, 1 - (static_cast<float>(row) + 0.5f) / Rows});
        Corner->SetPosition({});
        GameEvents::OnShowInfo(NameOf(infos.empty() ? EParamType::None : infos.front()));
    }

    void StatInfoPagesController::Next()
    {
        // After the last page comes the first: with four pages, row 3 gives 4 % 4 = 0. The lower
        // bound of 1 avoids a remainder by zero when there are no pages.
        Snap->Show((Snap->Row() + 1) % std::max(Snap->Count(), 1));
    }
}
