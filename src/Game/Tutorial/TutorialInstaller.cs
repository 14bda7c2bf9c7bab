/*
 * Registers the tutorial's services with the container and turns a fixed, ordered table of lesson
 * types into TutorialStep bindings. InstallBindings binds the services first and then walks the
 * table, giving each lesson the same base type as its contract, so TutorialManager can take them
 * together as a list. That manager searches its list from the front, so the order of the table
 * decides which of several due lessons starts.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Tutorial.Lessons;
using BrindleCove.Game.Tutorial.Lessons.FirstIsland;
using BrindleCove.Game.Tutorial.Lessons.Home;
using BrindleCove.Game.Tutorial.Lessons.Later;
using BrindleCove.Game.Tutorial.Lessons.OtherPath;

namespace BrindleCove.Game.Tutorial;

/// <summary>The lessons and the choice of the opening path.</summary>
public sealed class TutorialInstaller : FeatureInstaller
{
    /// <summary>The first one whose time has come is given.</summary>
    private static readonly Type[] Lessons =
    [
        typeof(ClearBushTutorial), typeof(ClaimSwordTutorial), typeof(MapItemTapTutorial), typeof(MapItemDoubleTapTutorial),
        typeof(CrocodileRestorationTutorial), typeof(WakeUpMarenTutorial), typeof(OpenChestTutorial), typeof(ClearCrystalTutorial),
        typeof(QuestHintTutorial), typeof(QuestSecondHintTutorial), typeof(MonkeyStatueRestorationTutorial),
        typeof(LeverRestorationTutorial), typeof(EscapeTutorial), typeof(BaseFirstClearTutorial), typeof(FarmCollectTutorial),
        typeof(FarmPlantTutorial), typeof(FindMerchantTutorial), typeof(MerchantDeliverTutorial), typeof(MerchantEggTutorial),
        typeof(WatermillRestorationTutorial), typeof(SailUpgradeTutorial), typeof(GoToExpeditionTutorial), typeof(TavernTutorial),
        typeof(ProductionTutorial), typeof(DynamiteTutorial), typeof(FurnaceTutorial), typeof(AnimalRestoreChickenTutorial),
        typeof(AnimalPurchaseTutorial), typeof(AnimalFeedTutorial), typeof(CargoPortTutorial), typeof(AnimalFeedSpecialCollectTutorial),
        typeof(PlaceDecorationTutorial), typeof(AlternativeBaseTutorial_1), typeof(AlternativeBaseTutorial_2),
        typeof(AlternativeBaseTutorial_MerchantFirst_3), typeof(AlternativeBaseTutorial_4), typeof(AlternativeBaseTutorial_Plant_5),
        typeof(AlternativeBaseTutorial_Harvest_6), typeof(AlternativeBaseTutorial_7), typeof(AlternativeBaseTutorial_Restore_8),
        typeof(AlternativeBaseTutorial_Chicken_9), typeof(AlternativeBaseTutorial_CompleteOrder_10),
        typeof(AlternativeBaseTutorial_Production_11), typeof(AlternativeBaseTutorial_Ship_12_Pre), typeof(AlternativeBaseTutorial_Ship_12),
    ];

    public override void InstallBindings()
    {
        // Bound under its interfaces too, so whoever asks for ITutorialManager gets the same
        // manager as whoever asks for the class. A second one would keep its own active lesson.
        Container.BindSelfAndInterfaces<TutorialManager>().AsComponent().Single().Eager();
        Container.BindSelf<FirstIslandCounters>().AsComponent().Single().Eager();
        Container.BindSelf<WorkAtHand>().AsObject().Single();
        Container.BindSelf<Bustle>().AsObject().Single();
        Container.BindSelf<Detours>().AsComponent().Single().Eager();
        Container.BindSelf<LessonPointers>().AsObject().Single();
        Container.BindSelf<LessonTouches>().AsObject().PerUse(); // each lesson has its own, and its own patience
        Container.BindSelf<LessonPatience>().AsObject().PerUse();
        Container.BindSelf<HeldLocksKey>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<EarlyGameAbTestManager>().AsComponent().Single().Eager();
        // The container makes each lesson from its Type, so its injected fields are filled. The
        // cast runs only when the lesson is made, so a wrong type in the table fails then and not
        // here. Single matters: the manager tells lessons apart by reference when it remembers the
        // active and the failed ones.
        foreach (var lesson in Lessons) Container.Bind<TutorialStep>().AsMethod(container => (TutorialStep)container.New(lesson)).Single();
    }
}
