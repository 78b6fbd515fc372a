#include "client/ui/floats/UIImages.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/toolkit/looks/ImageExt.h"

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

    void UIImages::OnEnable()
    {
        NOT_BUILT;
    }

    void UIImages::OnFrame()
    {
        NOT_BUILT;
    }

    void UIImages::CloseAll(bool)
    {
        NOT_BUILT;
    }

    void UIImages::OpenAll()
    {
        NOT_BUILT;
    }

    void UIImages::ShowFloatInfo(BuildingFrontController&, bool, bool)
    {
        NOT_BUILT;
    }

    InfoImagesControllerUniversal* UIImages::GetFloatImage(const BuildingFrontController&) const
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::RemoveFloatImage(const BuildingFrontController&)
    {
        NOT_BUILT;
    }

    void UIImages::Remove(InfoImagesControllerUniversal&)
    {
        NOT_BUILT;
    }

    Image* UIImages::ShowFloatImage(const Transform&, const Picture&, const std::string&, Action, bool)
    {
        NOT_BUILT_VALUE;
    }

    Image* UIImages::GetImage(const Transform&) const
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::RemoveFloatImage(const Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowBad(const Transform&, const PetrolTimer&)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveBad(const Transform&)
    {
        NOT_BUILT;
    }

    FloatButtonController* UIImages::CreateFloatButton(const Transform&)
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::ShowFloatButton(const Transform&, const Picture&, const std::string&, Action)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveFloatButton(const Transform&)
    {
        NOT_BUILT;
    }

    FloatSelectionController* UIImages::CreateFloatSelection(const Transform&)
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::RemoveFloatSelection(const Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowProgress(const Transform&, float)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveProgress(const Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowFloatTime(const Transform&, float)
    {
        NOT_BUILT;
    }

    void UIImages::ShowStaticImages(Vector3, const Picture&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowTerraRewards()
    {
        NOT_BUILT;
    }

    void UIImages::ShowTerraRewards(TerraDataBehaviour&)
    {
        NOT_BUILT;
    }

    void UIImages::HideTerraRewards()
    {
        NOT_BUILT;
    }

    InfoImagesControllerGold* UIImages::PreInitFloatImage(TerraTriggerController&)
    {
        NOT_BUILT_VALUE;
    }

    InfoImagesControllerGold* UIImages::ShowFloatImageGold(TerraTriggerController&, const Transform*)
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::RemoveFloatImageGold(TerraTriggerController&, bool)
    {
        NOT_BUILT;
    }

    void UIImages::ShowReplika(const Transform&, const std::string&, Color, float)
    {
        NOT_BUILT;
    }

    void UIImages::ShowReplikaInVisibleCentre(const Transform&, const std::string&, Color, float)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveReplika(const Transform&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowRandomReplikas()
    {
        NOT_BUILT;
    }

    void UIImages::ShowBossMessage()
    {
        NOT_BUILT;
    }

    void UIImages::ShowQuestImages()
    {
        NOT_BUILT;
    }

    void UIImages::ShowQuestImages(QuestPersonProfile&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowQuestImagesDelay(float)
    {
        NOT_BUILT;
    }

    void UIImages::ShowTaskInformer(const Transform&, const Ref<Daylik>&)
    {
        NOT_BUILT;
    }

    void UIImages::RemoveTaskInformer(const Transform&)
    {
        NOT_BUILT;
    }

    Vector2 UIImages::LeftCorner()
    {
        NOT_BUILT_VALUE;
    }

    Vector2 UIImages::RightCorner()
    {
        NOT_BUILT_VALUE;
    }

    Vector2 UIImages::ScreenCentr()
    {
        NOT_BUILT_VALUE;
    }

    Quaternion UIImages::GetRotation()
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::NoCurrenciesFor(float)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(ECurrency, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(const Ref<PlayerAlly>&, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(EAchiverPersons, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(EBonus, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(ETrigger, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(ECollection, int)
    {
        NOT_BUILT;
    }

    void UIImages::OnUpdate(ECollection, int, Vector2)
    {
        NOT_BUILT;
    }

    void UIImages::ShowCurrencyFly(ECurrency, int)
    {
        NOT_BUILT;
    }

    void UIImages::FlyMany(const Picture&, int)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Picture&, int, Vector2, Vector2)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const Picture&, int, Vector2)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const AnyItem&)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const TerraMusor&)
    {
        NOT_BUILT;
    }

    void UIImages::Fly(const std::string&, Vector2, Vector2, float, float, float)
    {
        NOT_BUILT;
    }

    void UIImages::ShowLootAnimashka(const std::string&, int, Vector2)
    {
        NOT_BUILT;
    }

    void UIImages::ShowLootAnimashka(Vector2, float, float, const std::string&, int, Vector2)
    {
        NOT_BUILT;
    }

    void UIImages::ShowLootAnimashka(Vector2, float, float, const Burst&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowLoot(const Lootbox&, Vector2, float, float, int)
    {
        NOT_BUILT;
    }

    FlyerController* UIImages::FlyVertical(const Picture&, int, Vector2, float)
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::FlyVertical(const Picture&, int, Vector2, float, Color, float)
    {
        NOT_BUILT;
    }

    void UIImages::FlyVertical(const std::string&, Vector2, float)
    {
        NOT_BUILT;
    }

    Image* UIImages::ShowFlyImage(const Picture&, Vector2, Vector2)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpAnimation(Vector2, const std::string&)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimation(Vector2, Vector3)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimation(const Component&)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpTakeAnimationForTree(Vector2, Vector3)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIAnimationGexaedr(Vector2)
    {
        NOT_BUILT_VALUE;
    }

    SimpleAnimator* UIImages::ShowUIFloatUpAnimationBlack(Vector2)
    {
        NOT_BUILT_VALUE;
    }

    Vector2 UIImages::PixelOf(const Component&)
    {
        NOT_BUILT_VALUE;
    }

    void UIImages::OnChangeBuilding(const Ref<Building>&, EBuildingAction)
    {
        NOT_BUILT;
    }

    void UIImages::ShowTrails()
    {
        NOT_BUILT;
    }

    void UIImages::ShowLines(const EnergyLinks&)
    {
        NOT_BUILT;
    }

    void UIImages::ShowTrails(const EnergyLinks&)
    {
        NOT_BUILT;
    }

    Object* UIImages::DrawPathPoint(const Transform&, const Transform&, const Transform*, Object&, const Object&, int,
                                    float, float, int, float, float)
    {
        NOT_BUILT_VALUE;
    }
}
