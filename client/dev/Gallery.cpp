/*
 * Fills a gallery page with shelves, and the chosen shelf with a grid of cells. Control runs down
 * from page to shelf to cells, and then to a routine that photographs exhibits with a template
 * over several frames. Each step down starts by stopping that routine and clearing its stage,
 * because it keeps links to the cells that are about to be replaced. The sounds page leaves this
 * path early and is drawn by its own component.
 */
#include "client/dev/Gallery.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Records.h"
#include "platform/interface/Image.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Text.h"
#include "platform/interface/Theme.h"
#include "platform/scenes/Templates.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(Gallery)

    namespace
    {
        constexpr Vector2 SmallCell{132, 164}, LargeCell{183, 216};
        constexpr Vector3 ToCamera{0.6F, 0.45F, 0.8F};
        constexpr int PhotoSide = 192;

        std::vector<Shelf> ShelvesOf(EGalleryPage page)
        {
            switch (page)
            {
            case EGalleryPage::Pictures: return Exhibits::Pictures();
            case EGalleryPage::Objects: return Exhibits::Objects();
            case EGalleryPage::Colors: return Exhibits::Palette();
            default: return {};
            }
        }

        std::string SummaryOf(const std::vector<Shelf>& shelves)
        {
            size_t there = 0, missing = 0;
            // The shelf named MissingShelf counts as missing, the others as there: shelves of 10
            // and 5 beside 2 missing ones give "15" and "2 missing".
            for (const auto& shelf : shelves)
                (shelf.Name == Exhibits::MissingShelf ? missing : there) += shelf.Exhibits.size();
            return missing > 0 ? fmt::format("{}, <color=Theirs>{} missing</color>", there, missing)
                               : fmt::format("{}, none missing", there);
        }

        // Whole, from its front and a little above.
        Ref<Sprite> PhotoOf(const Object& model, Camera& camera)
        {
            std::optional<Bounds> whole;
            // The first box starts the bounds and later ones widen them. A model without a
            // renderer leaves them unset, gives no photo, and its frame stays hidden.
            for (const auto* renderer : model.GetComponentsBelow<Renderer>())
                whole ? whole->Include(renderer->Box()) : void(whole = renderer->Box());
            if (!whole)
                return nullptr;
            const auto size = whole->Size;
            // The diagonal counts too, since a cube seen from its corner is wider than its side.
            // With side 1 the length is 1.73, so reach is 1.3, the distance 3.12, Near 0.78 and
            // Far 6.24. The floor of 0.3 keeps the distance above zero for a flat or tiny model.
            const float reach = std::max({size.X, size.Y, size.Z, size.Length() * 0.75F, 0.3F});
            const bool isSolid = model.GetComponentBelow<MeshRenderer>(); // particles have wide margins
            const float distance = reach * (isSolid ? 2.4F : 1.5F);
            camera.Near = distance / 4;
            camera.Far = distance * 2;
            camera.GetTransform().SetPosition(whole->Center + ToCamera.Unit() * distance);
            camera.GetTransform().LookAt(whole->Center);
            return Sprite::Whole(model.Name, camera.Take(PhotoSide, PhotoSide));
        }

        Ref<Sprite> PictureOfWidget(const Object& widget)
        {
            const auto* image = widget.GetComponentBelow<Image>(true);
            return image ? image->Sprite : Theme::Current().FrameOf("Button");
        }
    }

    void Gallery::OnStart()
    {
        // A tab's index is cast to its page, so Tabs must follow the order of EGalleryPage.
        for (size_t i = 0; i < Tabs.size(); ++i)
            Tabs[i]->OnClick.Add(this, [this, i] { ShowPage(static_cast<EGalleryPage>(i)); });
        ShowPage(EGalleryPage::Pictures);
        I = this;
    }

    void Gallery::ShowPage(EGalleryPage page)
    {
        ClearStage();
        for (size_t i = 0; i < Tabs.size(); ++i)
            Tabs[i]->SetSelected(static_cast<EGalleryPage>(i) == page);
        // The sounds page has no shelves here, so shelves_ becomes empty and ShownShelves() with
        // it.
        shelves_ = ShelvesOf(page);
        Sounds->SetActive(page == EGalleryPage::Sounds);
        Shelves->SetActive(page != EGalleryPage::Sounds);
        if (page == EGalleryPage::Sounds)
            return Sounds->Show();

        Summary->Content = SummaryOf(shelves_);
        auto& list = ShelfList->Content->GetObject();
        // The old buttons must be gone at once: ShowShelf numbers the buttons it finds below the
        // list, and leftovers would shift the count.
        list.DestroyChildrenNow();
        for (size_t i = 0; i < shelves_.size(); ++i)
        {
            auto& button = *Clone(ShelfButton.Get(), {.Parent = &list});
            button.SetActive(true);
            button.SetCaption(
                fmt::format("{}  <color=Quiet>{}</color>", shelves_[i].Name, shelves_[i].Exhibits.size()));
            // The index stays valid because shelves_ and these buttons are replaced together.
            button.OnClick.Add(this, [this, i] { ShowShelf(i); });
        }
        ShelfList->SetVerticalPosition(1);
        ShowShelf(0);
    }

    // The index must be below the number of shelves, otherwise at() throws.
    void Gallery::ShowShelf(size_t index)
    {
        ClearStage();
        for (size_t i = 0; auto* button : ShelfList->Content->GetComponentsBelow<Button>())
            button->SetSelected(i++ == index);

        Grid->Content->GetObject().DestroyChildrenNow();
        std::vector<Sitting> sittings;
        for (const auto& exhibit : shelves_.at(index).Exhibits)
        {
            auto& frame = AddCell(exhibit);
            if (!exhibit.Template.empty())
                sittings.push_back({exhibit.Template, &frame});
        }
        // One exhibit with a template is enough to give the whole shelf large cells.
        Grid->Content->GetComponent<LayoutGroup>()->CellSize = sittings.empty() ? SmallCell : LargeCell;
        Grid->Content->SetPosition({});
        photographing_ = Run(Photograph(std::move(sittings)));
    }

    Image& Gallery::AddCell(const Exhibit& exhibit)
    {
        auto& cell = *Clone(Cell.Get(), {.Parent = &Grid->Content->GetObject()});
        cell.SetActive(true);
        auto name = exhibit.Name;
        // Only the first dot splits: "Icons.Map.Big" becomes a quiet "Icons" above "Map.Big".
        if (const auto dot = name.find('.'); dot != std::string::npos)
            name = fmt::format("<color=Quiet>{}</color>\n{}", name.substr(0, dot), name.substr(dot + 1));
        cell.GetComponentBelow<Text>()->Content = name;

        auto& frame = *cell.Child("Picture")->GetComponent<Image>();
        frame.Sprite = exhibit.Picture;
        frame.Color = exhibit.IsMissing() ? Theme::Current().ColorOf("Danger") : exhibit.Color.value_or(frame.Color);
        // A cell that waits for its photo is hidden until Photograph has a sprite for it.
        frame.SetEnabled(exhibit.Template.empty());
        return frame;
    }

    // A few at a time and far apart; they live for a moment first, so that effects have something to show.
    Routine Gallery::Photograph(std::vector<Sitting> sittings)
    {
        constexpr size_t AtOnce = 24;
        constexpr float Gap = 300, Moment = 0.3F;
        for (size_t first = 0; first < sittings.size(); first += AtOnce)
        {
            // Groups of 50 sittings are 24, 24 and 2. The span stays valid across the waits
            // because the routine owns the vector as its parameter.
            const auto group = std::span(sittings).subspan(first, std::min(AtOnce, sittings.size() - first));
            stage_ = &Object::Create("Stage");
            std::vector<Link<Object>> models;
            for (const auto& [path, frame] : group)
            {
                const auto* original = Templates::Find(path);
                const bool isWidget = original && original->GetComponent<Rectangle>();
                // The cross product is level, square to the view and of length 1 (0.8 and 0.6), so
                // neighbours stand 300 apart beside the picture and not behind the model.
                const auto place = Vector3::Cross(ToCamera, Vector3::Up) * (Gap * static_cast<float>(models.size()));
                // A widget adds an empty link, which keeps models[i] in step with group[i].
                models.emplace_back(isWidget ? nullptr : Clone(original, {.Parent = stage_.Get(), .Position = place}));
                frame->Sprite = isWidget ? PictureOfWidget(*original) : nullptr;
            }
            co_await NextFrame{}; // that one was long
            co_await Seconds{Moment};
            for (size_t i = 0; i < group.size(); ++i)
            {
                auto& frame = *group[i].Frame;
                // Widgets skip this and keep the picture they got above.
                if (models[i])
                    frame.Sprite = PhotoOf(*models[i], *Photographer);
                frame.SetEnabled(frame.Sprite != nullptr);
            }
            // The models are children of the stage and go with it before the next group is cloned.
            stage_->DestroyNow();
            co_await NextFrame{};
        }
    }

    void Gallery::ClearStage()
    {
        // The routine stops first, or it could go on with models that are destroyed below. The
        // stage may be gone already, when the routine has ended by itself.
        photographing_.Stop();
        if (stage_)
            stage_->DestroyNow();
    }
}
