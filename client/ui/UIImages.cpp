#include "client/ui/UIImages.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

namespace Trelvane::Client
{
    RECORDS(UIImages)

    void UIImages::OnWake()
    {
        I = this;
        // Each atlas is passed on by itself, and an empty one leaves the earlier value standing.
        // With only MainAtlas set, IcoAtlas and SocialAtlas stay as they were.
        if (BuildingAtlas)
            ImageExt::IcoAtlas = BuildingAtlas;
        if (MainAtlas)
            ImageExt::MainAtlas = MainAtlas;
        if (SocialAtlas)
            ImageExt::SocialAtlas = SocialAtlas;
    }

    void UIImages::CloseAll(bool)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Common::TerraMusor&)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Common::AnyItem&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowReplika(const Platform::Transform&, const std::string&, Platform::Color, float)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveReplika(const Platform::Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowFloatButton(Platform::Transform&, const Ref<Platform::Sprite>&, const std::string&,
                                   std::function<void()>)
    {
        NOT_BUILT;
    }

    void UIImages::ShowUIFloatUpTakeAnimation(const Platform::Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveFloatImage(Platform::Transform&)
    {
        NOT_BUILT;
    }
}
