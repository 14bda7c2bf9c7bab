using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Maps;

/// <summary>Lets plants and stones of a kind differ: some are mirrored, some a little smaller or larger.</summary>
internal static class FillerLook
{
    private static readonly float[] Sizes = [0, -0.08f, 0.05f, -0.04f];

    public static void Vary(MapItemDefinition item)
    {
        if (!item.ItemType.IsPlantOrRock()) return;
        var mixed = (((uint)item.Rect.X * 2654435761u) ^ ((uint)item.Rect.Y * 2246822519u)) * 3266489917u;
        var size = Sizes[(mixed >> 20) % Sizes.Length];
        item.Flipped = ((mixed >> 16) & 1) == 1;
        item.ScaleOffset = new(item.Flipped ? -size : size, size, 0);
    }
}
