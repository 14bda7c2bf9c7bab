using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Economy.Items;

/// <summary>All goods of the game.</summary>
[ContentTable("ResourceItems")]
public sealed class ResourceItemCollection : ISerializationHooks
{
    public List<ResourceItemInfo> ResourceItemInfos = [];

    public Dictionary<int, ResourceItemInfo> InfosByType { get; private set; } = [];
    public Dictionary<ResourceItemCategory, List<ResourceItemInfo>> InfosByCategory { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        InfosByType = [];
        InfosByCategory = Enum.GetValues<ResourceItemCategory>().ToDictionary(category => category, _ => new List<ResourceItemInfo>());
        foreach (var info in ResourceItemInfos)
        {
            InfosByType[info.Type] = info;
            InfosByCategory[info.Category].Add(info);
        }
    }
}

public sealed class ResourceItemInfo
{
    public int Type;
    public ResourceItemCategory Category;

    /// <summary>The coins for one, sold or left over from an event. 0: it is sold for a share of what it is worth.</summary>
    public int CoinValue;

    /// <summary>Before the remote factor. 0: gems don't buy it.</summary>
    public float GemValue;
    public string TranslationKey = "";
    public string InfoTranslationKey = "";
    public bool IsExpeditionItem;
    public bool IsSellable;
}

public enum ResourceItemCategory
{
    None = 0,
    Raw = 1,
    Crafted = 2,
    Farm = 3,
    Special = 4,
    Hidden = 5,
    Event = 6,
    SuperProduct = 7,
}

public static class ResourceItemCategories
{
    /// <summary>Such goods fill the storage.</summary>
    public static bool TakesRoom(this ResourceItemCategory category) =>
        category is ResourceItemCategory.Crafted or ResourceItemCategory.Farm;
}
