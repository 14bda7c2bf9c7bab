using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Buildings.Restoration.Ruins;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed class FurnacesInstaller : FeatureInstaller
{
    /// <summary>A furnace that begins as a ruin; see <see cref="RestorableTemplates.Restorable"/>.</summary>
    public const string Furnace = "MapItem.Furnace";

    /// <summary>The same, for a furnace whose "Theme" is a window with a picture.</summary>
    public const string WindowedFurnace = "MapItem.WindowedFurnace";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Furnace, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            item.AddBehaviour<ZoomedSpriteFurnaceBuildingItemBehaviour>().IngredientConsumedEffect = ClearingEffects.AddTo(
                builder, item.StageRoots[^1].Transform, ClearingEffects.SparkleEffect, "particle-sparkle", "particle-star");
            return item;
        });
        Templates.AddKind(WindowedFurnace, (builder, row) =>
        {
            var item = builder.NewRestorable(row);
            item.AddBehaviour<WindowedSpriteFurnaceBuildingItemBehaviour>();
            return item;
        });
        FurnacePopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<FurnaceManager>();
        BindService<FurnaceCaps>();
        Container.BindSelf<FurnacePrizes>().AsObject().Single();
        Container.BindSelfAndInterfaces<FurnaceTimers>().AsObject().Single();
        Container.BindSelf<FurnaceReminder>().AsObject().Single();
    }
}
