using System.Text.Json.Serialization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Live.Season;

/// <summary>One season and its steps. Dates are server seconds; in the content they count from the beginning of its turn.</summary>
public sealed class GoldPassEventData : ILiveRow
{
    public int Id;

    /// <summary>The package that sells the pass. Without it there is no season.</summary>
    public string PackageAppRefId = "";
    public long StartDate;
    public long EndDate;

    /// <summary>In their order, the first one reached from the start.</summary>
    public List<Stage> Stages = [];
    public int LevelRequirement;

    /// <summary>The game doesn't read it.</summary>
    public List<ExchangeData> CompensationReward = [];

    /// <summary>The price of a whole step, which nothing in the game sells yet.</summary>
    public int SkipTierGemAmount;

    /// <summary>For whoever has the pass, as long as the season runs.</summary>
    public List<BuffInfo> GoldPassActivatedBuffs = [];
    public int ThemeId;

    /// <summary>Everything that can be had, each kind with its sum.</summary>
    [JsonIgnore] public Dictionary<ExchangeData, int> AllRewards { get; } = new(new ExchangeDataTypeComparer());

    /// <summary>Those of the steps first, then those of the pass.</summary>
    [JsonIgnore] public List<BuffInfo> AllBuffs { get; } = [];

    [JsonIgnore] public long Start => StartDate;
    [JsonIgnore] public long End => EndDate;
    [JsonIgnore] public int LastStage => Stages.Count - 1;

    /// <summary>The last step has gifts for the pass alone: they stand for themselves at the end of the way.</summary>
    [JsonIgnore] public bool HasGrandPrize => Stages is [_, .., { FreeRewards.Count: 0, FreeBuffs.Count: 0, GoldPassRewards.Count: > 0 }];

    /// <summary>The last step that can be seen. Nobody goes for the grand prize whose window doesn't show it.</summary>
    public int GetEndOfWay(bool showsPass) => HasGrandPrize && !showsPass ? LastStage - 1 : LastStage;

    /// <summary>The furthest step that this score reaches; -1 for none.</summary>
    public int CalculateStage(int score) => Stages.FindLast(stage => stage.CumulativeTarget <= score)?.Order ?? -1;

    /// <summary>From this step to the next one; at the end, what the last one asked for.</summary>
    public int GetTargetForStage(int stage) => Stages[Math.Clamp(stage + 1, 0, LastStage)].Target;

    public int GetCumulativeTarget(int stageOrder) => stageOrder < 0 ? 0 : Stages[stageOrder].CumulativeTarget;

    /// <summary>Call it when all else is filled.</summary>
    public void Prepare()
    {
        Stages.Sort((one, other) => one.Order.CompareTo(other.Order));
        AllRewards.Clear();
        AllBuffs.Clear();
        var sum = 0;
        foreach (var stage in Stages)
        {
            stage.CumulativeTarget = sum += stage.Target;
            foreach (var reward in stage.FreeRewards.Concat(stage.GoldPassRewards))
                if (!AllRewards.TryAdd(reward.Clone(), reward.Value)) AllRewards[reward] += reward.Value;
            AllBuffs.AddRange(stage.FreeBuffs);
            AllBuffs.AddRange(stage.GoldPassBuffs);
        }
        AllBuffs.AddRange(GoldPassActivatedBuffs);
    }
}

/// <summary>One step of the way through a season.</summary>
public sealed class Stage
{
    /// <summary>0 for the first one, without gaps.</summary>
    public int Order;

    /// <summary>The score from the step before to this one.</summary>
    public int Target;
    public List<ExchangeData> FreeRewards = [];
    public List<BuffInfo> FreeBuffs = [];

    /// <summary>Stands for several gifts.</summary>
    public string FreeThumbnailName = "";
    public List<ExchangeData> GoldPassRewards = [];
    public List<BuffInfo> GoldPassBuffs = [];

    /// <inheritdoc cref="FreeThumbnailName"/>
    public string GoldPassThumbnailName = "";

    /// <summary>The score from the start of the season.</summary>
    [JsonIgnore] public int CumulativeTarget { get; internal set; }
    [JsonIgnore] public RewardData AllFreeRewards => new(FreeRewards, FreeBuffs);
    [JsonIgnore] public RewardData AllGoldPassRewards => new(GoldPassRewards, GoldPassBuffs);

    public RewardData GetGift(bool isGoldPassGift) => isGoldPassGift ? AllGoldPassRewards : AllFreeRewards;

    internal Stage WithFreeGift(ExchangeData gift) => new()
    {
        Order = Order,
        Target = Target,
        FreeRewards = [gift],
        GoldPassRewards = GoldPassRewards,
        GoldPassBuffs = GoldPassBuffs,
        GoldPassThumbnailName = GoldPassThumbnailName,
    };
}
