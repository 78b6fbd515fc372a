#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/interface/Image.h"
#include "platform/interface/Rectangle.h"

namespace Trelvane::Common
{
    enum class EBonus : int;
    enum class EBuildingComand : int;
    enum class EPicType : int;
    enum class EServerCommand : int;

    struct Building;
    struct Player;
    struct TerrainDataDescription;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct ImageInformerController;

    // The panel over one of the player's buildings: what waits on it, and for a while after a tap its figures too.
    // Its template is "UI/Base/BuildingInfo".
    struct InfoImagesControllerUniversal : Component
    {
        static constexpr int Size = 90, Height = 110; // of an item

        Required<Image> ThisImage;
        Required<Rectangle> ThisRect;
        std::vector<Link<ImageInformerController>> Images;
        Required<ImageInformerController> Health; // the first item, and the original of the others
        Link<BuildingFrontController> Building;
        int ImagesCount = 0;
        bool ShowAll = false;
        bool IsActive = true; // the building stands on the hero's terra
        float CloseTime = 0;  // engine time

        FIELDS_AFTER(Component, ThisImage, ThisRect, Health)

        void Init(BuildingFrontController& bfc, bool showAll);
        void Show();
        void Move();
        void Close();

        static void TakeLoot(const Ref<Common::Building>& b, EBuildingComand comand);
        static int GetCountInDay(float period);

        void OnWake() override;

    private:
        using Action = std::function<void()>;
        using Model = const Ref<Common::Building>&;
        using Item = ImageInformerController;

        bool Fill(Model b);
        void Arrange();
        void AddImages(int count);
        void RemoveImagesAfter(int count);
        Item& Show(const std::string& val, const Ref<Sprite>& sprite, Action onClick = nullptr);
        Item& Show(const std::string& val, EPicType pic, Action onClick = nullptr);
        Item& Show(const std::string& val, Color color, const Ref<Sprite>& sprite, Action onClick = nullptr);
        void Show(float val, bool isUpped, EPicType pic, bool procent);
        Action SendAndClose(Model b, EBuildingComand comand);
        Action SendAndWait(Model b, EBuildingComand comand); // for the item that is shown next
        Action UseAndWait(Action use);                       // so, too, for one that uses a bonus

        void ShowButtons();
        void ShowUpgrade(Model b);
        void ShowRepair(Model b, const Player& p);
        void ShowGold(Model b, EPicType pic);
        void ShowAddAlly();
        void ShowAddDron();
        void ShowResourceAdd(int add, int nextAdd, EPicType pic, EServerCommand cmd);
        bool ShowUse(Model b);
        bool ShowReload(Model b);

        // The figures of the full form (BuildingFigures.cpp).
        void ShowMainInfo();
        void ShowSynergy(Model b);
        void ShowKind(Model b);
        void ShowLandingInfo(Model b);
        void ShowTacticInfo(Model b);
        void ShowCapsuleInfo(Model b, int main, int max, const std::string& add, const std::string& alt);
        void ShowOnOff(Model b, EPicType pic);
        void ShowSpeedup(Model b, const std::string& title, EBonus bonus);
        void ShowFlagInfo(Model b);
        void ShowSpecialTerraInfo(Model b, const TerrainDataDescription& terra);
        void ShowTeleportInfo(Model b);
        void ShowSphereInfo(Model b);
        void ShowSelectCollection(Model b, int cost);
        void ShowBochkaInfo(Model b);
        void ShowLevel(Model b);
        void ShowNextForm(Model b);
        void ShowDailyExperience(Model b);
    };
}
