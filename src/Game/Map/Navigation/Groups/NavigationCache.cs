using BrindleCove.Game.Map.Cells;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>The areas that are known. A set is refilled, not replaced: while its map is there, who holds it sees what changes.</summary>
internal sealed class NavigationCache
{
    private readonly Dictionary<string, Dictionary<NavigationGroupType, CellSet>> _cachedMaps = new(StringComparer.Ordinal);

    public bool HasCache(string mapIndex, NavigationGroupType type) => _cachedMaps.GetValueOrDefault(mapIndex)?.ContainsKey(type) ?? false;

    /// <summary>An empty one if nothing is known.</summary>
    public CellSet GetCachedPositions(string mapIndex, NavigationGroupType type)
    {
        var groups = _cachedMaps.GetOrCreate(mapIndex);
        if (!groups.TryGetValue(type, out var cells)) groups.Add(type, cells = new(default));
        return cells;
    }

    public void ClearCache(string mapIndex, NavigationGroupType type) => _cachedMaps.GetValueOrDefault(mapIndex)?.Remove(type);
    public void ClearAllCache() => _cachedMaps.Clear();
}
