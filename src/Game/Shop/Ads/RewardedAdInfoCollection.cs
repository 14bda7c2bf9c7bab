using System.Globalization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Shop.Ads;

/// <summary>Who is offered a film where, and what it pays.</summary>
[ContentTable("RewardedAds")]
public sealed class RewardedAdInfoCollection : ISerializationHooks
{
    public List<RewardedAdInfo> RewardedAds = [];

    public Dictionary<string, RewardedAdInfo> InfosByType { get; } = [];

    public void OnAfterDeserialize()
    {
        InfosByType.Clear();
        foreach (var info in RewardedAds) InfosByType[info.AdType] = info;
    }
}

public sealed class RewardedAdInfo
{
    /// <summary>One of <see cref="AdKeys"/>.</summary>
    public string AdType = "";
    public int MinLevel;

    /// <summary>Whole dollars that the player has paid so far.</summary>
    public int MinPayment;
    public int MaxPayment;

    /// <summary>How long the place stays closed after it has paid.</summary>
    public int TimeBetweenInSeconds;

    /// <summary>The story quest that must be finished; 0 for none.</summary>
    public int QuestRequirement;
    public List<ExchangeData> AdRewards = [];

    /// <summary>How much it pays, as it stands on a card: "+20".</summary>
    public string DescribeAmount() => string.Create(CultureInfo.InvariantCulture, $"+{AdRewards.FirstOrDefault()?.Value}");
}
