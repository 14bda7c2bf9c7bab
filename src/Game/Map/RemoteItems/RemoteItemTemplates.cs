using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.RemoteItems;

/// <summary>See <see cref="MapItemBuilder"/>.</summary>
public static class RemoteItemTemplates
{
    /// <summary>
    /// It has a picture for each of its "stages", and "key" names the kind that changes it; equal numbers belong together.
    /// </summary>
    public const string Altered = "MapItem.Altered";

    public static void Register() => Templates.AddKind(Altered, (b, row) =>
    {
        var item = b.NewMapItem(row);
        foreach (var look in item.StageRoots) StageChangeClips.AddTo(look);
        item.AddBehaviour<AlteredMapItemBehaviour>();
        return item;
    });
}
