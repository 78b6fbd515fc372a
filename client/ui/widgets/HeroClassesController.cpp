/*
 * Shows one picture for each class in the list by handing it to the pool, with
 * MultyImageController's plain image as the pattern and ClassesRoot as the parent.
 */
#include "client/ui/widgets/HeroClassesController.h"

#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/widgets/MultyImageController.h"

namespace Trelvane::Client
{
    RECORDS(HeroClassesController)

    void HeroClassesController::Show(const std::vector<EHeroClass>& classes)
    {
        Classes.ShowAll(classes, MultyImageController::PlainImage(), *ClassesRoot,
                        [](EHeroClass kind, Image& view) { view.Sprite = ImageExt::GetSprite(kind); });
    }
}
