/*
 * Describes the prize table of furnaces: how much progress each prize takes, how long the rest
 * after it lasts and what it pays. The collection hands its list to `InfoTable`, whose lookup by
 * type it offers under a name of its own.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>What furnaces give.</summary>
[BuildingTable(FURNACE_PRIZE_INFO_COLLECTION_PATH)]
public sealed class FurnacePrizeInfoCollection : InfoTable<FurnacePrizeInfo>
{
    public const string FURNACE_PRIZE_INFO_COLLECTION_PATH = "FurnacePrizes";

    public List<FurnacePrizeInfo> FurnacePrizes { get; set; } = [];
    public IReadOnlyDictionary<string, FurnacePrizeInfo> FurnacePrizeInfosByType => InfosByType;
    protected override List<FurnacePrizeInfo> Infos => FurnacePrizes;
}

/// <summary>
/// `FurnacePrizes.GetFurnaceTutorialPrizeInfo` copies these properties one by one, so one added
/// here keeps its default during the lesson unless it is copied there too.
/// </summary>
public sealed class FurnacePrizeInfo : ITypedInfo
{
    public int Id { get; set; }

    /// <summary>The name of its picture, too.</summary>
    public string Type { get; set; } = "";
    public string TranslationKey { get; set; } = "";
    public int TargetProgress { get; set; }

    /// <summary>For so many seconds the furnace rests after it.</summary>
    public int Cooldown { get; set; }
    public List<ExchangeData> BaseRewards { get; set; } = [];
    public List<PercentageRandomRewards> RandomRewards { get; set; } = [];
}
