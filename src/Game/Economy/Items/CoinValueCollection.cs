using BrindleCove.Game.Buildings;

namespace BrindleCove.Game.Economy.Items;

/// <summary>What goods are worth in coins, where that isn't worked out.</summary>
[BuildingTable(COIN_VALUE_COLLECTION_PATH)]
public sealed class CoinValueCollection : ISerializationHooks
{
    public const string COIN_VALUE_COLLECTION_PATH = "CoinValues";

    public List<CoinValueInfo> CoinValues = [];

    public Dictionary<int, int> CoinValuesByType { get; private set; } = [];

    public void OnAfterDeserialize()
    {
        CoinValuesByType = [];
        foreach (var info in CoinValues) CoinValuesByType[info.SubType] = info.CoinValue;
    }

    /// <summary>-1 for goods that aren't listed.</summary>
    public int GetCoinValueByType(int subType) => CoinValuesByType.GetValueOrDefault(subType, -1);
}

public sealed class CoinValueInfo
{
    public int CoinValue;
    public int SubType;
}
