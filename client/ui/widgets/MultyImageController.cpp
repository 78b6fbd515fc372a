/*
 * Repeats one sprite by asking the pool for as many plain images as the count says.
 */
#include "client/ui/widgets/MultyImageController.h"

#include "base/Records.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(MultyImageController)

    const Image& MultyImageController::PlainImage()
    {
        return Templates::Get<Image>("UI/Floats/Image");
    }

    void MultyImageController::Show(const Ref<Sprite>& sprite, int count)
    {
        // Only the length of this vector matters; a negative count becomes 0 and shows none.
        Images.ShowAll(std::vector<char>(static_cast<size_t>(std::max(count, 0))), PlainImage(),
                       ImagesRoot->GetObject(), [sprite](char, Image& view) { view.Sprite = sprite; });
    }
}
