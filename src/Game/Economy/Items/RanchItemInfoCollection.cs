using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Trees. Animals stand in the table of their buildings.</summary>
[ContentTable("RanchItems")]
public sealed class RanchItemInfoCollection : ISerializationHooks
{
    public List<RanchItemInfo> RanchItemInfos = [];

    public Dictionary<int, RanchItemInfo> InfosBySubtype { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        InfosBySubtype = [];
        foreach (var info in RanchItemInfos) InfosBySubtype[info.SubType] = info;
    }
}

public sealed class RanchItemInfo
{
    public RanchItemType Type;
    public string TranslationKey = "";
    public int SubType;
    public int UnlockLevel;

    /// <summary>What it is watered with.</summary>
    public int Ingredient;
    public int Product;

    /// <summary>Per collection.</summary>
    public int ProductAmount;

    /// <summary>Over its whole life.</summary>
    public int ProductTotalAmount;
    public int TimeInSeconds;

    /// <summary>Its price.</summary>
    public ExchangeData Requirement = new();

    /// <summary>Paid when it has given everything.</summary>
    public List<ExchangeData> ExpirationRewards = [];
}

public enum RanchItemType
{
    Animal = 10,
    Tree = 20,
}
