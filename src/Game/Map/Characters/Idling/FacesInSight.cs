using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>
/// Knows where the player would see somebody from the waist up, and not a crown, a roof, a sail or a call before their face. It looks at
/// the outlines of what stands there, and only of what stands before that place.
/// </summary>
public sealed class FacesInSight
{
    /// <summary>Steps from cell to cell down the screen: beyond them no crown or roof reaches up to a face.</summary>
    private const int HighestThing = 16;
    private const int WidestCrown = 3;
    private const float FarAway = 1000;

    /// <summary>What must be seen, in halves of a cell's width to the right of their feet and up.</summary>
    private static readonly Vector2[] UpperBody = [new(-0.4f, 1), new(0.4f, 1), new(-0.45f, 2), new(0.45f, 2), new(0, 2.7f)];

    /// <summary>The same from where a ship is moored, and from where a call hangs over a thing.</summary>
    private static readonly Rect Ship = new(-2.8f, 0.6f, 6.1f, 8.3f);
    private static readonly Rect Call = new(-1.2f, 0, 2.4f, 2.6f);

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject(Optional = true)] private readonly MapInfoManager? _mapInfoManager = null;
    [Inject(Optional = true)] private readonly CallsOverItems? _callsOverItems = null;
    [Inject(Optional = true)] private readonly ClearedRemains? _clearedRemains = null;

    /// <summary>Nothing hides the face of somebody who stands there.</summary>
    public bool IsSeenAt(Vector2I cell)
    {
        var feet = IsometricHelper.WorldToIsometric(CellPlaces.CenterOf(cell));
        if (IsBehindShip(feet)) return false;
        var items = _mapLoadManager.GetActiveMap()!.MapItemsController;
        MapItem? last = null;
        for (var down = 1; down <= HighestThing; down++)
        {
            for (var aside = -WidestCrown; aside <= WidestCrown; aside++)
            {
                if ((down + aside) % 2 != 0) continue; // between two cells
                var place = cell - new Vector2I((down + aside) / 2, (down - aside) / 2);
                if (_clearedRemains?.OutlineAt(place) is { } remains && Covers(remains, feet)) return false;
                var item = items.GetMapItemAtCell(place);
                if (item == null || item == last) continue;
                last = item;
                if (IsBehind(item, feet)) return false;
            }
        }

        return true;
    }

    /// <summary>At home she is an item like any other.</summary>
    private bool IsBehindShip(Vector2 feet) =>
        !_mapLoadManager.IsActiveMapBase() && _mapInfoManager?.GetMapInfo(_mapLoadManager.GetActiveMapIndex()!)?.Mooring is { } mooring
            && Covers(Ship, IsometricHelper.WorldToIsometric(new(mooring.X, 0, mooring.Y)), feet);

    private bool IsBehind(MapItem item, Vector2 feet)
    {
        if (!item.IsThere) return false;
        if (item.GetActiveMapItemCollider() is { } shape && shape.IsAlive() && Covers(shape.MeshCollider, feet)) return true;
        return _callsOverItems?.HeightOver(item) > 0 && Covers(Call, PlaceOfCall(item), feet);
    }

    private static bool Covers(PolygonCollider outline, Vector2 feet)
    {
        var look = MapConstants.MapItemNormal;
        foreach (var part in UpperBody)
        {
            var behind = IsometricHelper.IsometricToWorld(feet + part);
            if (outline.IsSeenAlong(behind - (look * FarAway), look)) return true;
        }

        return false;
    }

    private static bool Covers(Rect thing, Vector2 place, Vector2 feet)
    {
        foreach (var part in UpperBody)
        {
            if (thing.Contains(feet + part - place)) return true;
        }

        return false;
    }

    /// <summary>What is up there seems to lie on the ground behind the item.</summary>
    private static Vector2 PlaceOfCall(MapItem item)
    {
        var (anchor, look) = (item.GetUIAnchorPosition(), MapConstants.MapItemNormal);
        return IsometricHelper.WorldToIsometric(anchor - (look * (anchor.Y / look.Y)));
    }
}
