using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Play;

/// <summary>Remembers which things the player has seen on the board, free or in a bubble.</summary>
public sealed class MergeDiscoverManager : MiniGameBaseManager<MergeDiscoverManager>
{
    /// <summary>In the order in which they were discovered.</summary>
    public List<int> DiscoverList { get; private set; } = [];

    public void LoadData(IReadOnlyList<int>? loadedList) => DiscoverList = [.. loadedList ?? []];

    public void TryAddToDiscoveries(int id)
    {
        if (!DiscoverList.Contains(id)) DiscoverList.Add(id);
    }

    public IReadOnlyList<int> GetDiscoveries() => DiscoverList;
    public bool IsDiscovered(int definitionId) => DiscoverList.Contains(definitionId);
}
