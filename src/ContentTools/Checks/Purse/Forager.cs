using BrindleCove.ContentTools.Checks.Islands;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>Clears an island for what it yields, and no more than that.</summary>
internal sealed class Forager(GameContent content, MapLayout island, ThriftyPlayer player)
{
    /// <summary>Looking for it, walking there, clearing it.</summary>
    private const int SecondsPerItem = 8;

    private readonly Dictionary<MapItemTypeTuple, MapItemInfo> _infos =
        content.MapItems.ToDictionary(info => new MapItemTypeTuple(info.Type, info.SubType));
    private readonly List<MapItemDefinition> _cleared = [];
    private readonly IslandWalk _walk = new(island);

    /// <summary>Everything that they have cleared here, layer by layer.</summary>
    public int Touches { get; private set; }

    /// <summary>What of that they cleared for goods alone, as it stood in nobody's way.</summary>
    public int Gathered { get; private set; }

    /// <summary>How much of each good they had to look for.</summary>
    public Dictionary<int, int> Found { get; } = [];

    /// <summary>Pieces of the story and gates wait for their quest. Those of a path that they don't take wait for nobody.</summary>
    public IEnumerable<MapItemDefinition> PiecesOf(int quest) =>
        _walk.InReach.Where(item => content.QuestOf(island.Pieces.GetValueOrDefault(item.Id!)) is var own
            && (own == quest || content.Passed.Contains(own)));

    /// <summary>What they could touch by now, but for the story.</summary>
    /// <param name="begun">Quests that are open or done.</param>
    public IEnumerable<string> ShutBut(IReadOnlySet<int> begun) =>
        _walk.InReach.Where(item => IsShut(item, begun)).Select(item => item.ItemSubType);

    public void Clear(MapItemDefinition item)
    {
        foreach (var kind in island.Layers.GetValueOrDefault(item.Id!) ?? [item.GetTypeTuple()])
        {
            player.Spend(SecondsPerItem);
            Touches++;
            if (_infos.GetValueOrDefault(kind) is not { } info) continue;
            player.PayEnergy(info.EnergyRequirement);
            info.BaseRewards.ForEach(player.Take);
        }

        if (!_walk.IsGone(item) && !island.Pieces.ContainsKey(item.Id!)) _cleared.Add(item);
        _walk.Remove(item);
    }

    /// <summary>Nobody passes by a chest, unless it waits for a quest.</summary>
    /// <param name="begun">Quests that are open or done.</param>
    public void OpenChests(IReadOnlySet<int> begun)
    {
        while (_walk.InReach.FirstOrDefault(item => item.ItemType == MapItemType.Chest && !IsShut(item, begun)) is { } chest) Clear(chest);
    }

    /// <summary>Something here gives it, though maybe only later.</summary>
    public bool Yields(ExchangeData wanted) => island.Items.Exists(item =>
        !island.Pieces.ContainsKey(item.Id!) && YieldOf(item, wanted) > 0 && (GrowsAgain(wanted) || !_walk.IsGone(item)));

    /// <summary>It lies here, but only where the story leads: there is no more of it than that.</summary>
    public bool IsOfStory(ExchangeData wanted) => !Yields(wanted) && island.Items.Exists(item =>
        island.Pieces.ContainsKey(item.Id!) && _infos.ContainsKey(item.GetTypeTuple()) && YieldOf(item, wanted) > 0);

    /// <summary>
    /// Takes the cheapest source in reach until they have enough. Where no goods are left, some of what they have cleared grows again.
    /// False: the island can't yield that much.
    /// </summary>
    public bool Gather(ExchangeData wanted)
    {
        if (wanted.Type == ExchangeType.ResourceItem)
            Found[wanted.SubType] = Found.GetValueOrDefault(wanted.SubType) + player.Lacks(wanted);
        while (player.Lacks(wanted) > 0)
        {
            if (!Yields(wanted)) return false;
            var fillers = _walk.InReach.Where(item => !island.Pieces.ContainsKey(item.Id!)).ToList();
            // What they want may stand behind something else.
            var next = Cheapest(fillers, wanted) ?? Cheapest(GrowsAgain(wanted) ? _cleared : [], wanted) ?? fillers.MinBy(EnergyOf);
            if (next == null) return false;
            Clear(next);
            Gathered++;
        }

        return true;
    }

    /// <summary>The same, however much of it they have already.</summary>
    public bool GatherMore(ExchangeData wanted) =>
        Gather(new(wanted.Type, wanted.SubType, player.Has(wanted.Type, wanted.SubType) + wanted.Value));

    private bool IsShut(MapItemDefinition item, IReadOnlySet<int> begun) =>
        island.Pieces.GetValueOrDefault(item.Id!) is { Quest: > 0, IsFree: false } piece && !begun.Contains(content.QuestOf(piece));

    /// <summary>An empty chest stays empty.</summary>
    private static bool GrowsAgain(ExchangeData wanted) => wanted.Type == ExchangeType.ResourceItem;

    private MapItemDefinition? Cheapest(IEnumerable<MapItemDefinition> items, ExchangeData wanted) =>
        items.Where(item => YieldOf(item, wanted) > 0).MinBy(item => EnergyOf(item) / (double)YieldOf(item, wanted));

    private int EnergyOf(MapItemDefinition item) => _infos[item.GetTypeTuple()].EnergyRequirement;

    private int YieldOf(MapItemDefinition item, ExchangeData wanted) =>
        _infos[item.GetTypeTuple()].BaseRewards.Where(reward => reward.Type == wanted.Type && reward.SubType == wanted.SubType)
            .Sum(reward => reward.Value);
}
