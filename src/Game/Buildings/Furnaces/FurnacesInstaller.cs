/*
 * Registers the map item templates for furnaces and binds the services behind them. Each template
 * starts from a restorable item and adds the behaviour that suits its look, with sleep letters for
 * the time it rests. The templates of the popup are registered along with them.
 */
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed class FurnacesInstaller : FeatureInstaller
{
    /// <summary>A furnace that begins as a ruin; see <see cref="RestorableTemplates.Restorable"/>.</summary>
    public const string Furnace = "MapItem.Furnace";

    /// <summary>The same, for a furnace whose "Theme" is "Fishing": its window shows a picture of it.</summary>
    public const string WindowedFurnace = "MapItem.WindowedFurnace";

    /// <summary>The same, for a furnace whose row has a "figure" that can be "Producing".</summary>
    public const string SkeletonFurnace = "MapItem.SkeletonFurnace";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Furnace, (builder, row) =>
        {
            // The item has to come first, since the sparkles and the sleep letters are attached to
            // it.
            var item = builder.NewRestorable(row);
            NewBehaviour<ZoomedSpriteFurnaceBuildingItemBehaviour>(builder, item).IngredientConsumedEffect = NewSparkles(builder, item);
            return item;
        });
        Templates.AddKind(SkeletonFurnace, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            var animated = item.AddBehaviour<SkeletonAnimatedItemBehaviour>();
            // The figure goes to the last stage root, found from the end so that the number of
            // stages doesn't matter; there must be at least one.
            animated.AnimationRoots.Add(item.AddFigure(builder, item.StageRoots[^1], row));
            // `NewBehaviour` isn't used here: this behaviour takes its sleep letters as
            // `SleepObject`, not `CooldownStage`, and also needs the animated behaviour made
            // above.
            var furnace = item.AddBehaviour<SkeletonFurnaceBuildingItemBehaviour>();
            (furnace.SkeletonAnimatedItemBehaviour, furnace.SleepObject) = (animated, builder.SleepLetters(item));
            furnace.IngredientConsumedEffect = NewSparkles(builder, item);
            return item;
        });
        Templates.AddKind(WindowedFurnace, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            NewBehaviour<WindowedSpriteFurnaceBuildingItemBehaviour>(builder, item);
            return item;
        });
        FurnacePopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<FurnaceManager>();
        BindService<FurnaceCaps>();
        // Bound with its interfaces as well, so that users can ask for `IZoomedFurnaceController`
        // and get the same single object.
        Container.BindSelfAndInterfaces<MainZoomedFurnaceController>().AsObject().Single();
        Container.BindSelf<FurnacePrizes>().AsObject().Single();
        Container.BindSelf<FurnaceTimers>().AsObject().Single();
        Container.BindSelf<FurnaceReminder>().AsObject().Single();
    }

    /// <summary>
    /// Like the skeleton's figure, the sparkles hang on the last stage root, so they belong to that
    /// stage and not to the item as a whole.
    /// </summary>
    private static ParticleEmitter NewSparkles(Builder builder, MapItem item) => ClearingEffects.AddTo(
        builder, item.StageRoots[^1].Transform, ClearingEffects.SparkleEffect, "particle-sparkle", "particle-star");

    /// <summary>While it rests, it sleeps.</summary>
    private static T NewBehaviour<T>(Builder builder, MapItem item) where T : SpriteFurnaceBuildingItemBehaviour
    {
        var furnace = item.AddBehaviour<T>();
        furnace.CooldownStage = builder.SleepLetters(item);
        return furnace;
    }
}
