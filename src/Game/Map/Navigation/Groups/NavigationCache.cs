using BrindleCove.Game.Map.Cells;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>The areas that are known. A set is refilled, not replaced: while its map is there, who holds it sees what changes.</summary>
internal sealed class NavigationCache
{
    private readonly Dictionary<string, MapNavigationCache> _cachedMaps = new(StringComparer.Ordinal);

    public bool HasCache(string mapIndex, NavigationGroupType type) => _cachedMaps.GetValueOrDefault(mapIndex)?.Has(type) ?? false;

    /// <summary>An empty one if nothing is known.</summary>
    public CellSet GetCachedPositions(string mapIndex, NavigationGroupType type) => _cachedMaps.GetOrCreate(mapIndex).Get(type);

    public void ClearCache(string mapIndex, NavigationGroupType type) => _cachedMaps.GetValueOrDefault(mapIndex)?.Forget(type);
    public void ClearAllCache() => _cachedMaps.Clear();

    private sealed class MapNavigationCache
    {
        private readonly Dictionary<NavigationGroupType, CellSet> _cachedPositions = [];

        public bool Has(NavigationGroupType type) => _cachedPositions.ContainsKey(type);

        public CellSet Get(NavigationGroupType type)
        {
            if (!_cachedPositions.TryGetValue(type, out var cells)) _cachedPositions.Add(type, cells = new(default));
            return cells;
        }

        public void Forget(NavigationGroupType type) => _cachedPositions.Remove(type);
    }
}
