using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Remembers which things the player has seen on the board, free or in a bubble.</summary>
public sealed class MergeDiscoverManager : MiniGameBaseManager<MergeDiscoverManager>
{
    private List<int> _discoverList = [];

    public void LoadData(IReadOnlyList<int>? loadedList) => _discoverList = [.. loadedList ?? []];

    public void TryAddToDiscoveries(int id)
    {
        if (!_discoverList.Contains(id)) _discoverList.Add(id);
    }

    /// <summary>In the order in which they were discovered.</summary>
    public IReadOnlyList<int> GetDiscoveries() => _discoverList;
    public bool IsDiscovered(int definitionId) => _discoverList.Contains(definitionId);
}
