using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>Knows what a player can find with their eyes: much stands behind a bigger neighbour, or under the edge of the fog.</summary>
public sealed class ItemsInSight
{
    /// <summary>In quarters of its size, from the middle of the item.</summary>
    private static readonly Vector2[] Looks = [new(0, 0), new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;

    /// <summary>The first that is seen. If none is, the first. Ornaments only where there is nothing else.</summary>
    public MapItemDefinition? Choose(IEnumerable<MapItemDefinition> items)
    {
        var all = items.ToList();
        var plain = all.FindAll(item => Standing(item) is not { } standing || !_ornaments.Contains(standing));
        if (plain.Count > 0) all = plain;
        return all.Find(item => Standing(item) is { } standing && Sees(standing)) ?? all.FirstOrDefault();
    }

    private MapItem? Standing(MapItemDefinition item) => _mapLoadManager.GetActiveMap()?.MapItemsController.Find(item);

    /// <summary>Most of it shows. It needn't be on the screen.</summary>
    public bool Sees(MapItem item) => CountSeen(item) > Looks.Length / 2;

    /// <summary>Enough of it shows to know what it is.</summary>
    public bool Peeps(MapItem item) => CountSeen(item) > 1;

    private int CountSeen(MapItem item)
    {
        if (!item.Object.ActiveInHierarchy || item.GetActiveMapItemCollider() is not { } shape) return 0;
        var (camera, seen) = (_cameraController.GetCamera(), 0);
        var box = shape.GetScreenBox(camera);
        foreach (var look in Looks)
        {
            if (camera.ItemAt(box.Center + (look * box.Size / 4)) == item) seen++;
        }

        return seen;
    }
}
