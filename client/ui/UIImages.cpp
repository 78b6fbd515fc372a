#include "client/ui/UIImages.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/toolkit/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(UIImages)

    void UIImages::OnWake()
    {
        I = this;
        if (BuildingAtlas)
            ImageExt::IcoAtlas = BuildingAtlas;
        if (MainAtlas)
            ImageExt::MainAtlas = MainAtlas;
        if (SocialAtlas)
            ImageExt::SocialAtlas = SocialAtlas;
    }

    void UIImages::CloseAll(bool staticToo)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Common::TerraMusor& found)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Common::AnyItem& item)
    {
        NOT_BUILT;
    }

    void UIImages::ShowReplika(const Platform::Transform& target, const std::string& text, Platform::Color color,
                               float seconds)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveReplika(const Platform::Transform& target)
    {
        NOT_BUILT;
    }

    void UIImages::ShowFloatButton(Platform::Transform& target, const Ref<Platform::Sprite>& image,
                                   const std::string& text, std::function<void()> onClick)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveFloatImage(Platform::Transform& target)
    {
        NOT_BUILT;
    }
}
