using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Checks.Islands;

/// <summary>
/// Somebody who walks over an island and clears their way. People get from cell to cell over its sides, and whatever stands
/// there bars the way until it is gone.
/// </summary>
internal sealed class IslandWalk
{
    private readonly MapLayout _island;
    private readonly HashSet<MapItemDefinition> _gone = [];
    private readonly HashSet<Vector2I> _reached = [];

    public IslandWalk(MapLayout island)
    {
        _island = island;
        Enter(island.Source.Pivot);
    }

    public IReadOnlySet<Vector2I> Reached => _reached;

    /// <summary>Everything that stands and can be tapped.</summary>
    public IEnumerable<MapItemDefinition> InReach => _island.Items.Where(item => !_gone.Contains(item) && IsInReach(item));

    public bool IsGone(MapItemDefinition item) => _gone.Contains(item);

    public bool IsInReach(MapItemDefinition item)
    {
        foreach (var cell in item.Rect)
            if (MapConstants.NeighbourOffsetstFour.Any(side => _reached.Contains(cell + side))) return true;
        return false;
    }

    /// <summary>It is cleared, beaten, or mended to a crossing.</summary>
    public void Remove(MapItemDefinition item)
    {
        _gone.Add(item);
        foreach (var cell in item.Rect)
            if (MapConstants.NeighbourOffsetstFour.Any(side => _reached.Contains(cell + side))) Enter(cell);
    }

    /// <summary>Clears all that may go by now, until nothing more of it is in reach.</summary>
    /// <param name="content">As it is on the path that they have taken.</param>
    /// <param name="begun">Quests that are open or done.</param>
    public void ClearFor(GameContent content, IReadOnlySet<int> begun)
    {
        while (InReach.Where(item => item.IsNavigatable && MayGo(content, item, begun)).ToList() is { Count: > 0 } found)
            found.ForEach(Remove);
    }

    /// <summary>
    /// What hangs on a key opens with it. Pieces of the story wait for their quest, unless they are free; a building without one stays.
    /// </summary>
    private bool MayGo(GameContent content, MapItemDefinition item, IReadOnlySet<int> begun)
    {
        if (_island.Keys.GetValueOrDefault(item.Id!) is { } key) return IsGone(key);
        var piece = _island.Pieces.GetValueOrDefault(item.Id!);
        if (piece is { IsFree: true }) return true;
        return content.QuestOf(piece) is > 0 and var quest ? begun.Contains(quest) : !item.ItemType.IsBuilding();
    }

    private void Enter(Vector2I start)
    {
        var next = new Stack<Vector2I>([start]);
        while (next.TryPop(out var cell))
        {
            if (!IsFree(cell) || !_reached.Add(cell)) continue;
            foreach (var side in MapConstants.NeighbourOffsetstFour) next.Push(cell + side);
        }
    }

    private bool IsFree(Vector2I cell) => _island.ItemAt(cell) is { } item ? _gone.Contains(item) : _island.Ground.Contains(cell);
}
