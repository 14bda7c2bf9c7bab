using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>
/// What an island gives at its end. It is promised when the next one opens. Whoever ends the game before they see it is told at the next
/// start.
/// </summary>
public sealed class IslandRewards
{
    internal const string Title = "map.finish.reward.popup.title";

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;

    private readonly Dictionary<string, IReadOnlyList<PromisedReward>> _promises = [];

    /// <summary>The island that ends when this one opens. None for the first one after home, and for what is no expedition.</summary>
    public MapInfo? FindCompleted(string openedMapIndex) =>
        MapTypeHelper.IsExpeditionMap(openedMapIndex) && !MapTypeHelper.IsFirstExpedition(openedMapIndex)
            ? _mapInfoManager.FindMapInfoBefore(openedMapIndex) : null;

    /// <summary>Names the island: whoever reads that at the next start has sailed on.</summary>
    public static string TitleOf(MapInfo island) => Title + "." + island.TemplateName;

    public void Book(string openedMapIndex)
    {
        if (FindCompleted(openedMapIndex) is not { } island) return;
        _promises[openedMapIndex] =
            _exchangeManagerWrapper.Commit(island.Rewards, LogConstants.EXPEDITION_COMPLETE, title: TitleOf(island));
    }

    /// <summary>For whoever shows them. Empty if there are none, or if they have been shown.</summary>
    public IReadOnlyList<PromisedReward> Take(string openedMapIndex) => _promises.Remove(openedMapIndex, out var promises) ? promises : [];
}
