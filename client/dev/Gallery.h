#pragma once

#include <vector>

#include "client/dev/Exhibits.h"
#include "client/dev/SoundGallery.h"
#include "platform/interface/Button.h"
#include "platform/interface/ScrollView.h"
#include "platform/time/Routine.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    ENUM(EGalleryPage, int, Pictures, Objects, Colors, Sounds)

    // All pictures, objects, colours and sounds of the game, what is missing on top. For developers: ./play --gallery
    struct Gallery : Component
    {
        static inline Link<Gallery> I; // once its first page is shown

        std::vector<Link<Button>> Tabs; // in the order of the pages
        Link<Text> Summary;
        Link<ScrollView> ShelfList, Grid;
        Link<Button> ShelfButton; // copied for each shelf
        Link<Object> Cell;        // copied for each exhibit
        Link<Object> Shelves;     // or else the sounds are seen
        Link<SoundGallery> Sounds;
        Link<Camera> Photographer;

        FIELDS_AFTER(Component, Tabs, Summary, ShelfList, Grid, ShelfButton, Cell, Shelves, Sounds, Photographer)

        void OnStart() override;

        void ShowPage(EGalleryPage page);
        void ShowShelf(size_t index);

        const std::vector<Shelf>& ShownShelves() const { return shelves_; }
        bool IsPhotographing() const
        {
            return photographing_.IsRunning();
        } // objects fill their cells one after another

    private:
        struct Sitting
        {
            std::string Template;
            Link<Image> Frame;
        };

        Image& AddCell(const Exhibit& exhibit);
        Routine Photograph(std::vector<Sitting> sittings);
        void ClearStage();

        std::vector<Shelf> shelves_;
        RoutineLink photographing_;
        Link<Object> stage_;
    };
}
