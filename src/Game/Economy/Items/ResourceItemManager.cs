using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Items;

/// <summary>What there is to know about goods: their names, what they are worth and what they turn into.</summary>
public sealed class ResourceItemManager : Manager
{
    private const string RESOURCE_ITEMS_TO_GEMS_KEY = "gem_value_resource_item_coefficient";
    private const string COINS_TO_GEMS_KEY = "gem_value_coin_coefficient";

    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private ResourceItemCollection _resourceItems = null!; // both set by PreloadAssets
    private ResourceItemRewardConvertInfoCollection _convertInfos = null!;
    private float _resourcesToGemsCoefficient;
    private float _coinsToGemsCoefficient;

    public override IReadOnlyList<IService?> GetDependencies() => [_remoteConfig];

    /// <exception cref="KeyNotFoundException">There are no such goods.</exception>
    public ResourceItemInfo GetResourceItemInfo(int resourceItemType) =>
        _resourceItems.InfosByType.TryGetValue(resourceItemType, out var info)
            ? info
            : throw new KeyNotFoundException($"No resource item {resourceItemType} in \"ResourceItems\"");

    /// <summary>None for goods that the content doesn't know, such as a save may hold from another version.</summary>
    public ResourceItemInfo? FindResourceItemInfo(int resourceItemType) => _resourceItems.InfosByType.GetValueOrDefault(resourceItemType);

    /// <summary>None for goods that stay what they are.</summary>
    public ResourceItemRewardConvertInfo? GetResourceItemRewardConvertInfo(int resourceItemType) =>
        _convertInfos.InfosBySubType.GetValueOrDefault(resourceItemType);

    /// <summary>Never while the player wants no <see cref="GemOffers"/>.</summary>
    public bool IsResourceItemBuyableWithGem(int resourceItemType) =>
        _gemOffers.AreOn && GetResourceItemInfo(resourceItemType).GemValue > 0;

    /// <inheritdoc cref="IsResourceItemBuyableWithGem"/>
    public bool IsItemBuyableWithGem(int exchangeType, int exchangeSubtype) => exchangeType switch
    {
        ExchangeType.ResourceItem => IsResourceItemBuyableWithGem(exchangeSubtype),
        ExchangeType.Score => _gemOffers.AreOn && exchangeSubtype == ScoreType.Coin,
        _ => false,
    };

    public bool IsAllItemsGemPurchasable(IEnumerable<ExchangeData> requirements) =>
        requirements.All(requirement => IsItemBuyableWithGem(requirement.Type, requirement.SubType));

    /// <summary>What one piece is worth in gems, whether they can buy it or not.</summary>
    public float GetGemValue(int resourceItemType) => GetResourceItemInfo(resourceItemType).GemValue * _resourcesToGemsCoefficient;

    /// <inheritdoc cref="GetGemValue(int)"/>
    public float GetGemValue(int exchangeType, int exchangeSubtype) => exchangeType switch
    {
        ExchangeType.ResourceItem => GetGemValue(exchangeSubtype),
        ExchangeType.Score when exchangeSubtype == ScoreType.Coin => _coinsToGemsCoefficient,
        _ => 0,
    };

    /// <summary>Whole gems for so many of them. What single precision adds to a value must not cost one more.</summary>
    public int GetGemPrice(ExchangeData goods) => (int)Math.Ceiling((decimal)GetGemValue(goods.Type, goods.SubType) * goods.Value);

    public IReadOnlyList<ResourceItemInfo> GetResourceItemInfoByCategory(ResourceItemCategory category) =>
        _resourceItems.InfosByCategory[category];

    public IReadOnlyList<ResourceItemInfo> GetAllResourceItemInfos() => _resourceItems.ResourceItemInfos;

    /// <summary>The raw, crafted and farm goods that the player holds, for the log.</summary>
    public string GetLogExtraForLevelUp()
    {
        var entries = _inventoryManager.GetInventoryOfType(ExchangeType.ResourceItem)!
            .Where(entry => entry.Value != 0 && IsGoods(entry.Key, entry.Value))
            .Select(entry => string.Create(CultureInfo.InvariantCulture, $"\"{entry.Key}\": {entry.Value}"));
        return "{" + string.Join(',', entries) + "}";
    }

    protected override IEnumerator PreloadAssets()
    {
        ReadCollection<ResourceItemRewardConvertInfoCollection>(collection => _convertInfos = collection ?? new());
        return ReadNeededTable<ResourceItemCollection>(collection => _resourceItems = collection);
    }

    protected override IEnumerator InitializeManager()
    {
        _resourcesToGemsCoefficient = (float)_remoteConfig.GetDouble(RESOURCE_ITEMS_TO_GEMS_KEY, 1.2);
        _coinsToGemsCoefficient = (float)_remoteConfig.GetDouble(COINS_TO_GEMS_KEY, 0.01);
        SetManagerReady();
        yield break;
    }

    private bool IsGoods(string key, int count)
    {
        if (int.TryParse(key, CultureInfo.InvariantCulture, out var type) && _resourceItems.InfosByType.TryGetValue(type, out var info))
            return info.Category is ResourceItemCategory.Raw or ResourceItemCategory.Crafted or ResourceItemCategory.Farm;
        LogManager.sendLogErrorEvent(
            "Error while creating log extra", LogPriority.HIGH, nameof(ResourceItemManager), nameof(GetLogExtraForLevelUp),
            new Dictionary<string, object?> { ["Key"] = key, ["Value"] = count });
        return false;
    }
}
