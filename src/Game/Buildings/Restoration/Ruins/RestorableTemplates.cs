using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>The objects of buildings that begin as ruins.</summary>
public static class RestorableTemplates
{
    /// <summary>
    /// A building whose row lists its pictures as "stages", the ruin first; see <see cref="MapItemBuilder"/>. Buildings that do
    /// more add their own behaviours to <see cref="NewRestorable"/>.
    /// </summary>
    public const string Restorable = "MapItem.Restorable";

    public static void Register() => Templates.AddKind(Restorable, NewRestorable);

    public static MapItem NewRestorable(this Builder builder, AssetRow row)
    {
        var item = builder.NewMapItem(row);
        foreach (var stage in item.StageRoots)
        {
            stage.Add<StatePlayer>().Graph = RestorableClips.CreateGraph();
            stage.Add<StageChangeItemAnimationBehaviour>();
        }
        item.AddBehaviour<RestorableItemBehaviour>().ReadyRestoreArrowTemplate = ArrowTemplates.WorldArrow;
        return item;
    }
}
