using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>A requirement that is paid in parts. Entry by entry, what was given counts towards its cap.</summary>
public sealed class PartialProgressModel
{
    public PartialProgressModel() { }

    public PartialProgressModel(IReadOnlyList<ExchangeData>? requirements) => Reset(requirements);

    public PartialProgressModel(WispPartialProgressData? record)
    {
        GivenExchanges = record?.PartiallyGivenExchanges.CloneExchangeList() ?? [];
        Caps = record?.PartialExchangeCaps.CloneExchangeList() ?? [];
    }

    public List<ExchangeData> GivenExchanges { get; private set; } = [];
    public List<ExchangeData> Caps { get; private set; } = [];

    public WispPartialProgressData ConvertToWisp() => new()
    {
        PartiallyGivenExchanges = GivenExchanges.CloneExchangeList(),
        PartialExchangeCaps = Caps.CloneExchangeList(),
    };

    /// <summary>Begins with a new requirement of which nothing is paid.</summary>
    public void Reset(IReadOnlyList<ExchangeData>? requirements)
    {
        Caps = requirements?.CloneExchangeList() ?? [];
        GivenExchanges = Caps.ConvertAll(cap => new ExchangeData(cap.Type, cap.SubType, 0));
    }

    /// <summary>Asks for as much energy as it costs now, if none was paid yet. A wind lowers that for a few days.</summary>
    public void FollowPriceInEnergy(IReadOnlyList<ExchangeData>? requirements)
    {
        var energy = new ExchangeTypeTuple(ExchangeType.Score, ScoreType.Energy);
        if (Caps.Find(energy.IsSameType) is { } cap && requirements?.FirstOrDefault(energy.IsSameType) is { } price
            && GetPartialExchangeData(cap) is { Value: 0 }) cap.Value = price.Value;
    }

    /// <summary>It was made for this requirement, in whatever order that stands now.</summary>
    public bool Counts(IReadOnlyList<ExchangeData>? requirements) => (requirements?.Count ?? 0) == Caps.Count
        && Caps.TrueForAll(cap => requirements!.Any(part => cap.GetTuple().IsSameType(part) && cap.Value == part.Value));

    /// <summary>The whole amount asked for.</summary>
    public int GetCap(int type, int subType) => ValueIn(Caps, type, subType, "Partial progress caps is null");

    /// <summary>What was given of it.</summary>
    public int GetFilledValue(int type, int subType) => ValueIn(GivenExchanges, type, subType, "Partial progress given exchange is null");

    public int GetRemainingRequiredData(ExchangeData exchange) =>
        GetCap(exchange.Type, exchange.SubType) - GetFilledValue(exchange.Type, exchange.SubType);

    /// <summary>Leads from one thing to the next, until the building has all it still needs.</summary>
    public ChainResourceHintData GetHintChain(int firstGoods, MapItemDefinition building)
    {
        var chain = new ChainResourceHintData(firstGoods,
            Caps.ConvertAll(cap => new ExchangeData(cap.Type, cap.SubType, GetRemainingRequiredData(cap))), building);
        foreach (var cap in Caps) chain.AddRequirementChecker(cap.GetTuple(), () => GetRemainingRequiredData(cap) <= 0);
        return chain;
    }

    /// <summary>The live entry of what was given.</summary>
    public ExchangeData? GetPartialExchangeData(ExchangeData givenIngredient) => GivenExchanges.Find(givenIngredient.GetTuple().IsSameType);

    /// <summary>The live entries, in a list of their own.</summary>
    public List<ExchangeData> GetGivenExchanges() => [.. GivenExchanges];

    public bool IsScoreTypeRequirement() =>
        HasEntries("Partial progress given exchanges null in IsScoreTypeRequirement()")
            && GivenExchanges.Exists(given => given.Type == ExchangeType.Score);

    /// <summary>All goods are paid. Coins and other scores may still be due. False where nothing is asked for.</summary>
    public bool IsCompleted() => HasEntries("Partial progress given exchanges null in IsCompleted()")
        && GivenExchanges.Zip(Caps).All(entry => entry.First.Type != ExchangeType.ResourceItem || entry.First.Value >= entry.Second.Value);

    /// <summary>The share of the entries that are paid in full.</summary>
    public float GetFillRatio() =>
        Caps.Count == 0 ? 0 : (float)GivenExchanges.Zip(Caps).Count(entry => entry.First.Value >= entry.Second.Value) / Caps.Count;

    private bool HasEntries(string emptyMessage)
    {
        if (GivenExchanges.Count == 0) LogManager.sendLogErrorEvent(emptyMessage, LogPriority.NORMAL, nameof(PartialProgressModel));
        return GivenExchanges.Count > 0;
    }

    private static int ValueIn(List<ExchangeData> exchanges, int type, int subType, string emptyMessage)
    {
        if (exchanges.Count == 0)
            LogManager.sendLogErrorEvent(
                emptyMessage, LogPriority.NORMAL, nameof(PartialProgressModel), null,
                new Dictionary<string, object?> { ["Type"] = type, ["SubType"] = subType });
        return exchanges.Find(new ExchangeTypeTuple(type, subType).IsSameType)?.Value ?? 0;
    }
}
