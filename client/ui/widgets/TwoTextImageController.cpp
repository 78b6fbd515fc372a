/*
 * Fills a row with an icon, a name and a count. Both overloads here meet in the one for
 * TwoTextImage, which also activates the row.
 */
#include "client/ui/widgets/TwoTextImageController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/goods/AnyItem.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(TwoTextImageController)

    TwoTextImage::TwoTextImage(const AnyItem& item)
        : TwoTextImage(ImageExt::GetSprite(item), TextLocalExt::Name(item), std::to_string(item.Count))
    {
    }

    void TwoTextImageController::Show(const TwoTextImage& row)
    {
        SetActive(true);
        Image->Sprite = row.Sprite;
        Count->Content = row.Count;
        Name->Content = row.Name;
    }

    void TwoTextImageController::Show(const Ref<Sprite>& ico, const std::string& name, const std::string& count,
                                      const std::string& info)
    {
        Show(TwoTextImage(ico, name, count));
        // Only this overload writes Info; a row reused through the shorter one keeps its former
        // text.
        Info->Content = info;
    }
}
