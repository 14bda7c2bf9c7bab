/*
 * Registers what leads the player, each as a single instance, so that all who inject one work on
 * the same state.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Whoever leads the player.</summary>
public sealed class GuidesInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<StationaryGuideManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<GuideManager>().AsComponent().Single().Eager();
        // Bound by its interfaces too, so those who collect marked items or interrupt the map
        // reach the very instance that holds the arrows.
        Container.BindSelfAndInterfaces<GuidePictures>().AsComponent().Single();
        Container.BindSelf<GuideEnd>().AsComponent().Single().Eager();
        Container.BindSelf<GuidePath>().AsComponent().Single();
        Container.BindSelf<FogAnswers>().AsComponent().Single().Eager();
        Container.BindSelf<ThicketAnswers>().AsComponent().Single().Eager();
        Container.BindSelf<GoalView>().AsObject().Single();
        Container.BindSelf<ChangesToSee>().AsObject().Single();
        // Must stay single: Change only spares a purpose if it sees the flag that Lead has set on
        // the same object.
        Container.BindSelf<GuidePurpose>().AsObject().Single();
        Container.BindSelf<LandInView>().AsObject().Single();
        Container.BindSelf<RestingPlayer>().AsComponent().Single();
    }
}
