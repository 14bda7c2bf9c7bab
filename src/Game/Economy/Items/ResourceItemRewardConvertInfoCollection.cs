/*
 * Holds the list of goods that convert when claimed and, once loaded, indexes it by SubType for
 * the lookups of ResourceItemManager.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Products of workshops that turn into something else when the player claims them.</summary>
[ContentTable("ResourceItemRewardConvertInfos")]
public sealed class ResourceItemRewardConvertInfoCollection : ISerializationHooks
{
    public List<ResourceItemRewardConvertInfo> ResourceItemInfos = [];

    public Dictionary<int, ResourceItemRewardConvertInfo> InfosBySubType { get; private set; } = [];

    /// <summary>
    /// ToDictionary throws on a repeated SubType, so each product may have one entry only; several
    /// results belong in its Rewards.
    /// </summary>
    public void OnAfterDeserialize() => InfosBySubType = ResourceItemInfos.ToDictionary(info => info.SubType);
}

public sealed class ResourceItemRewardConvertInfo
{
    public int SubType;
    public List<ExchangeData> Rewards = [];
}
