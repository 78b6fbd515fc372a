#include "client/dev/Gallery.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/ImageExt.h"
#include "common/equipment/EAbility.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/EHeroClass.h"
#include "common/equipment/EModuleType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/ETrigger.h"
#include "common/player/EBonus.h"
#include "common/player/ECollection.h"
#include "common/player/ECurrency.h"
#include "common/player/EHeroRace.h"
#include "common/player/ELootbox.h"
#include "common/player/EShopItem.h"
#include "common/player/EStartHeroBonus.h"
#include "common/player/EStartMapBonus.h"
#include "common/player/EUseAbility.h"
#include "common/player/EWinResult.h"
#include "common/quests/EResult.h"
#include "common/quests/ETask.h"
#include "common/terra/EBuilding.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/EPicType.h"
#include "common/terra/ETerraTrigger.h"
#include "platform/interface/Image.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Text.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/world/Camera.h"
#include "platform/world/ParticleSystem.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    using namespace Common;
    using Platform::Camera;
    using Platform::Image;
    using Platform::LayoutGroup;
    using Platform::Object;
    using Platform::Rectangle;
    using Platform::Sprite;
    using Platform::Text;
    using Platform::Vector2;
    using Platform::Vector3;

    RECORDS(Gallery)

    namespace
    {
        constexpr int PreviewLayer = 29;
        constexpr Vector2 Cell{96, 116};

        template <class E>
        void Add(std::vector<Gallery::Exhibit>& all, Ref<Sprite> (*find)(E))
        {
            for (const auto value : ValuesOf<E>())
            {
                auto sprite = find(value);
                if (sprite && sprite->Name == "NoSprite")
                    sprite = nullptr;
                all.push_back({fmt::format("{}.{}", NamesOf(E{}).Type(), NameOf(value)), sprite});
            }
        }

        // Where the object can be seen whole, from its front and a little above.
        void Aim(Camera& camera, const Object& object)
        {
            Vector3 center;
            float radius = 1;
            if (const auto* renderer = object.GetComponentBelow<Platform::Renderer>())
            {
                center = renderer->Box().Center;
                radius = std::max(renderer->Box().Size.Length() / 2, 0.1F);
            }
            camera.GetTransform().SetPosition(center + Vector3{0.55F, 0.45F, 0.8F}.Unit() * (radius * 2.2F));
            camera.GetTransform().LookAt(center);
        }

        Ref<Sprite> Photograph(Camera& camera, const Object& original)
        {
            auto& model = *Platform::Clone(&original);
            model.Walk(true, [](Object& part) { part.Layer = PreviewLayer; });
            Aim(camera, model);
            auto picture = camera.Take(96, 96);
            model.DestroyNow();
            return Sprite::Whole(original.Name, std::move(picture));
        }

        void AddCell(Object& grid, const Gallery::Exhibit& exhibit)
        {
            auto& cell = Object::Create(exhibit.Name, &grid);
            cell.AddComponent<Rectangle>();
            auto& image = Object::Create("Picture", &cell).AddComponent<Image>();
            image.Area().SetPosition({0, 14});
            image.Area().SetSize({76, 76});
            image.Sprite = exhibit.Picture;
            if (!exhibit.Picture)
                image.Color = Platform::Theme::Current().ColorOf("Danger");
            auto& name = Object::Create("Name", &cell).AddComponent<Text>();
            name.Area().SetPosition({0, -41});
            name.Area().SetSize({Cell.X, 32});
            name.Size = 12;
            name.LeastSize = 7;
            name.IsFitted = true;
            name.Align = Platform::EAlign::Middle;
            const auto dot = exhibit.Name.find('.');
            name.Content = dot == std::string::npos ? exhibit.Name
                                                    : exhibit.Name.substr(0, dot) + "\n" + exhibit.Name.substr(dot + 1);
        }
    }

    std::vector<Gallery::Exhibit> Gallery::Pictures()
    {
        std::vector<Exhibit> all;
        Add<ECurrency>(all, &ImageExt::GetSprite);
        Add<EBonus>(all, &ImageExt::GetSprite);
        Add<EBuilding>(all, [](EBuilding e) { return ImageExt::GetSprite(e, 0); });
        Add<EMob>(all, &ImageExt::GetSprite);
        Add<EHeroRace>(all, &ImageExt::GetSprite);
        Add<EHeroClass>(all, &ImageExt::GetSprite);
        Add<EAbility>(all, &ImageExt::GetSprite);
        Add<EModuleType>(all, &ImageExt::GetSprite);
        Add<ERarety>(all, &ImageExt::GetSprite);
        Add<ETask>(all, &ImageExt::GetSprite);
        Add<EResult>(all, [](EResult e) { return ImageExt::GetSprite(e, 1); });
        Add<ECollection>(all, &ImageExt::GetSprite);
        Add<ETrigger>(all, &ImageExt::GetSprite);
        Add<EArmorType>(all, &ImageExt::GetSpriteIco);
        Add<EStartHeroBonus>(all, &ImageExt::GetSprite);
        Add<EStartMapBonus>(all, &ImageExt::GetSprite);
        Add<EUseAbility>(all, &ImageExt::GetSprite);
        Add<EShopItem>(all, &ImageExt::GetSprite);
        Add<ETerraTrigger>(all, &ImageExt::GetSprite);
        Add<ETerraReward>(all, &ImageExt::GetSprite);
        Add<ELocation>(all, &ImageExt::GetSprite);
        Add<EPicType>(all, &ImageExt::GetSprite);
        Add<EWinResult>(all, &ImageExt::GetSprite);
        Add<ELootboxType>(all, &ImageExt::GetSprite);
        return all;
    }

    std::vector<Gallery::Exhibit> Gallery::Templates()
    {
        auto& camera = Object::Create("Photographer").AddComponent<Camera>();
        camera.Layers = 1 << PreviewLayer;
        camera.Background = Platform::EBackground::Color;
        camera.BackgroundColor = Platform::Theme::Current().ColorOf("Button");
        camera.Angle = 45;
        std::vector<Exhibit> all;
        for (const auto* object : Platform::Templates::FindAll("Prefabs"))
            if (!object->GetComponent<Platform::ParticleSystem>()) // nothing yet in their first moment
                all.push_back({object->Name, Photograph(camera, *object)});
        camera.GetObject().DestroyNow();
        return all;
    }

    void Gallery::ShowPictures()
    {
        Show("Pictures", Pictures());
    }

    void Gallery::ShowTemplates()
    {
        Show("Objects", Templates());
    }

    void Gallery::Show(const std::string& title, std::vector<Exhibit> exhibits)
    {
        const auto isMissing = [](const Exhibit& exhibit) { return !exhibit.Picture; };
        const auto missing = std::ranges::count_if(exhibits, isMissing);
        std::ranges::stable_partition(exhibits, isMissing);

        GetObject().DestroyChildrenNow();
        auto& heading = Object::Create("Title", &GetObject()).AddComponent<Text>();
        heading.Style = "Title";
        heading.Content = fmt::format("{}: {}, missing: {}", title, exhibits.size(), missing);
        heading.Area().Fill({20, 0}, {20, 12});
        heading.Upright = Platform::EAlign::Start;

        auto& list = Object::Create("List", &GetObject()).AddComponent<Platform::ScrollView>();
        list.Viewport->Fill({20, 12}, {20, 64});
        auto& grid = *list.Content->GetComponent<LayoutGroup>();
        grid.Layout = Platform::ELayout::Grid;
        grid.CellSize = Cell;
        grid.Spacing = {2, 2};
        for (const auto& exhibit : exhibits)
            AddCell(grid.GetObject(), exhibit);
    }
}
