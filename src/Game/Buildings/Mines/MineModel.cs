/*
 * Turns saved mine records into running models and back again. The constructors read a record and
 * ConvertToWisp writes a new one; the reward lists go through CloneExchangeList in both
 * directions. MapMinesModel does this for a whole map, holding its mines in ModelDataById under
 * the id of their map item definition.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Mines;

/// <summary>One mine while the game runs.</summary>
public sealed class MineModel(string mapItemDefinitionId, Vector2I mainPosition, string mineBuildingType)
{
    /// <summary>
    /// A missing id or building type becomes an empty string, so both properties hold text whatever
    /// the record lacked. The finds keep their saved sequence.
    /// </summary>
    public MineModel(WispMineData record)
        : this(record.MapItemDefinitionId ?? "", new(record.X, record.Y), record.MineBuildingType ?? "") =>
        WaitingClaimsRewards.AddRange(
            record.WaitingClaimsRewards.Select(slot => new MineSlotReward(slot.Order, slot.Rewards.CloneExchangeList())));

    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public Vector2I MainPosition { get; } = mainPosition;
    public string MineBuildingType { get; } = mineBuildingType;

    /// <summary>What was found and isn't fetched yet.</summary>
    public List<MineSlotReward> WaitingClaimsRewards { get; } = [];

    public WispMineData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        MineBuildingType = MineBuildingType,
        WaitingClaimsRewards =
            WaitingClaimsRewards.ConvertAll(slot =>
                new WispMineEquipmentSlotData { Order = slot.Order, Rewards = slot.Rewards.CloneExchangeList() }),
    };
}

/// <summary>One find.</summary>
/// <param name="order">Its place among the finds of a tool.</param>
/// <param name="rewards">What it is.</param>
public sealed class MineSlotReward(int order, List<ExchangeData> rewards)
{
    public int Order { get; } = order;
    public List<ExchangeData> Rewards { get; } = rewards;
    /// <summary>
    /// Filtered once, on construction: an entry added to Rewards later appears neither here nor in
    /// ScoreRewards. With two resource items and one score, the lists hold two and one; a reward of
    /// another type is found in Rewards alone.
    /// </summary>
    public List<ExchangeData> ResourceItemRewards { get; } = rewards.FindAll(reward => reward.Type == ExchangeType.ResourceItem);
    public List<ExchangeData> ScoreRewards { get; } = rewards.FindAll(reward => reward.Type == ExchangeType.Score);
}

/// <summary>The mines of one map.</summary>
public sealed class MapMinesModel(string mapIndex) : MapItemModels<MineModel>(mapIndex)
{
    public MapMinesModel(string mapIndex, WispMinesOfMapData record) : this(mapIndex)
    {
        // Writing through the indexer means that of two records with the same id the later one
        // wins, where Add would throw. Records without an id share the empty key.
        foreach (var saved in record.Mines) ModelDataById[saved.MapItemDefinitionId ?? ""] = new(saved);
    }

    public WispMinesOfMapData ConvertToWisp() =>
        new() { MapIndex = MapIndex, Mines = [.. ModelDataById.Values.Select(mine => mine.ConvertToWisp())] };
}
