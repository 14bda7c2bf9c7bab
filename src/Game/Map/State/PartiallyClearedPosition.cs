using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Map.State;

/// <summary>An item that was paid for in part, or that has shown some of the things it consists of.</summary>
public sealed class PartiallyClearedPosition(string mapItemDefinitionId)
{
    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public int SpentEnergy { get; set; }

    /// <summary>How many of its things are cleared; 0 for an ordinary item.</summary>
    public int ClearCount { get; set; }

    /// <summary>What the payments so far have given, together.</summary>
    public List<ExchangeData> PartiallyGivenBaseRewards { get; init; } = [];

    public static PartiallyClearedPosition FromWispData(WispPartiallyClearedPositionData saved) => new(saved.MapItemDefinitionId ?? "")
    {
        SpentEnergy = saved.SpentEnergy,
        ClearCount = saved.ClearCount,
        PartiallyGivenBaseRewards = saved.PartiallyGivenBaseRewards.CloneExchangeList(),
    };

    public void AddRewards(IEnumerable<ExchangeData> rewards)
    {
        foreach (var reward in rewards)
        {
            var given = PartiallyGivenBaseRewards.Find(known => known.Type == reward.Type && known.SubType == reward.SubType);
            if (given == null) PartiallyGivenBaseRewards.Add(reward.Clone());
            else given.Value += reward.Value;
        }
    }

    public WispPartiallyClearedPositionData ToWispData() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        MapItemType = "",
        MapItemSubType = "",
        SpentEnergy = SpentEnergy,
        ClearCount = ClearCount,
        PartiallyGivenBaseRewards = PartiallyGivenBaseRewards.CloneExchangeList(),
    };
}
