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
        static inline Platform::Link<Gallery> I; // once its first page is shown

        std::vector<Platform::Link<Platform::Button>> Tabs; // in the order of the pages
        Platform::Link<Platform::Text> Summary;
        Platform::Link<ScrollView> ShelfList, Grid;
        Platform::Link<Platform::Button> ShelfButton; // copied for each shelf
        Platform::Link<Platform::Object> Cell;        // copied for each exhibit
        Platform::Link<Platform::Object> Shelves;     // or else the sounds are seen
        Platform::Link<SoundGallery> Sounds;
        Platform::Link<Platform::Camera> Photographer;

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
            Platform::Link<Platform::Image> Frame;
        };

        Platform::Image& AddCell(const Exhibit& exhibit);
        Routine Photograph(std::vector<Sitting> sittings);
        void ClearStage();

        std::vector<Shelf> shelves_;
        RoutineLink photographing_;
        Platform::Link<Platform::Object> stage_;
    };
}
