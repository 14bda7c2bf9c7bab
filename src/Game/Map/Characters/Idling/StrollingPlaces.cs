using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Idling;

/// <summary>Where somebody with time to spare may stand: in nobody's way, and not before what the player looks for.</summary>
public sealed class StrollingPlaces
{
    /// <summary>Whoever stands there covers what is behind him: upwards on the screen both coordinates grow.</summary>
    private static readonly Vector2I[] Behind = [new(1, 0), new(0, 1), new(1, 1), new(2, 1), new(1, 2), new(2, 2)];

    /// <summary>So far a ship or a house covers what is behind it.</summary>
    private const int HouseHeight = 3;
    private const float CompanyCells = 2;

    /// <summary>On the screen, in halves of a cell's width and height.</summary>
    private const int WidthOfPeople = 2;
    private const int HeightOfPeople = 6;

    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly Dictionary<string, Vector2I> _destinations = new(StringComparer.Ordinal);

    /// <param name="character">Who strolls.</param>
    /// <param name="min">At least so many cells away.</param>
    /// <param name="max">At most.</param>
    /// <param name="canGetAway">False: he is shut in, and it is no use to look again.</param>
    public Vector2I? Find(CharacterModel character, int min, int max, out bool canGetAway)
    {
        _destinations.Remove(character.TemplateName);
        var reachable = FindReachable(character.CellPosition, min, max);
        canGetAway = reachable.Count > 0;
        if (!canGetAway) return null;

        var map = _mapPlacementDataManager.GetActiveMapDataModel();
        var ground = _mapLoadManager.GetActiveMap()!.GroundCollidersController;
        var places = reachable.FindAll(cell =>
            !IsCrowded(cell, character.CellPosition, IsNear) && !HidesGoal(cell, map!) && !IsHidden(cell, map!) && !IsInFog(cell) && ground.CanStopAt(cell));
        if (places.Count == 0) return null;
        if (places.FindAll(cell => !IsCrowded(cell, character.CellPosition, IsInLine)) is { Count: > 0 } best) places = best;
        return _destinations[character.TemplateName] = places[Chance.Life.Next(0, places.Count)];
    }

    /// <summary>False: he had to stop there for his work, in a creek or on a painted tree, and looks odd.</summary>
    public bool CanStay(CharacterModel character) => _mapLoadManager.GetActiveMap()?.GroundCollidersController.CanStopAt(character.CellPosition) != false;

    private List<Vector2I> FindReachable(Vector2I from, int min, int max)
    {
        var found = new List<Vector2I>();
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return found;
        var reachable = _navigationManager.GetNavigationPositions(map.MapDefinitionsRawData.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        for (var x = from.X - max; x < from.X + max; x++)
        {
            for (var y = from.Y - max; y < from.Y + max; y++)
            {
                var cell = new Vector2I(x, y);
                var distance = (cell - from).ToVector2().Length();
                if (distance >= min && distance <= max && map.MapDefinitionsRawData.MapRect.Contains(cell) && reachable.Contains(cell)) found.Add(cell);
            }
        }

        return found;
    }

    /// <summary>Somebody is there, or will be.</summary>
    private bool IsCrowded(Vector2I cell, Vector2I from, Func<Vector2I, Vector2I, bool> isTooNear)
    {
        foreach (var destination in _destinations.Values)
        {
            if (isTooNear(destination, cell)) return true;
        }

        for (var i = 0; i < _characterManager.Present.Count; i++) // asked for hundreds of cells
        {
            var other = _characterManager.Present[i].GetModel().CellPosition;
            if (other != from && isTooNear(other, cell)) return true;
        }

        return false;
    }

    private static bool IsNear(Vector2I a, Vector2I b) => (a - b).ToVector2().Length() < CompanyCells;

    /// <summary>On the screen one stands before the other.</summary>
    private static bool IsInLine(Vector2I a, Vector2I b)
    {
        var (x, y) = a - b;
        return Math.Abs(x - y) < WidthOfPeople && Math.Abs(x + y) < HeightOfPeople;
    }

    /// <summary>Nobody would see him.</summary>
    private static bool IsHidden(Vector2I cell, UnifiedMapDataModel map)
    {
        for (var i = 1; i <= HouseHeight; i++)
        {
            if (map.MapItemDefinitionsByRectPositions.TryGetValue(cell - new Vector2I(i, i), out var item) && item.ItemType.IsBuilding()) return true;
        }

        return false;
    }

    /// <summary>From head to foot, or only his head.</summary>
    private bool IsInFog(Vector2I cell) => _cloudManager.IsCovered(cell) || _cloudManager.IsCovered(cell + Vector2I.One);

    private static bool HidesGoal(Vector2I cell, UnifiedMapDataModel map)
    {
        foreach (var offset in Behind)
        {
            if (map.MapItemDefinitionsByRectPositions.TryGetValue(cell + offset, out var item) && (item.IsEssential || item.ItemType.IsBuilding())) return true;
        }

        return false;
    }
}
