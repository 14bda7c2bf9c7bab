using BrindleCove.ContentTools.Checks.Islands;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>Clears an island for what it yields, and no more than that.</summary>
internal sealed class Forager(GameContent content, MapLayout island, ThriftyPlayer player)
{
    /// <summary>Looking for it, walking there, clearing it.</summary>
    private const int SecondsPerItem = 9;

    private readonly Dictionary<(MapItemType, string), MapItemInfo> _infos = content.MapItems.ToDictionary(info => (info.Type, info.SubType));

    public IslandWalk Walk { get; } = new(island);

    /// <summary>Pieces of the story and gates wait for their quest.</summary>
    public IEnumerable<MapItemDefinition> PiecesOf(int quest) =>
        Walk.InReach.Where(item => island.Pieces.GetValueOrDefault(item.Id!)?.Quest == quest);

    public void Clear(MapItemDefinition item)
    {
        player.Spend(SecondsPerItem);
        if (_infos.GetValueOrDefault((item.ItemType, item.ItemSubType)) is { } info)
        {
            player.PayEnergy(info.EnergyRequirement);
            info.BaseRewards.ForEach(player.Take);
        }

        Walk.Remove(item);
    }

    /// <summary>Takes the cheapest source in reach until he has enough. False: the island can't yield that much.</summary>
    public bool Gather(ExchangeData wanted)
    {
        while (player.Lacks(wanted) > 0)
        {
            var fillers = Walk.InReach.Where(item => !island.Pieces.ContainsKey(item.Id!)).ToList();
            // What he wants may stand behind something else.
            var next = fillers.Where(item => YieldOf(item, wanted) > 0).MinBy(item => EnergyOf(item) / (double)YieldOf(item, wanted)) ?? fillers
                .MinBy(EnergyOf);
            if (next == null) return false;
            Clear(next);
        }

        return true;
    }

    private int EnergyOf(MapItemDefinition item) => _infos[(item.ItemType, item.ItemSubType)].EnergyRequirement;

    private int YieldOf(MapItemDefinition item, ExchangeData wanted) =>
        _infos[(item.ItemType, item.ItemSubType)].BaseRewards.Where(reward => reward.Type == wanted.Type && reward.SubType == wanted.SubType)
            .Sum(reward => reward.Value);
}
