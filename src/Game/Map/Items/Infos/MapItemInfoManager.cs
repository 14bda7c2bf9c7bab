/*
 * Answers what clearing a map item costs and pays, by combining its content row with remote
 * multipliers, buffs and the player's state. PreloadAssets stores the table and InitializeManager
 * the multipliers and the balance of dynamic chests; the queries need both. Costs go through
 * GetEnergyRequirement, which works with the map named in the definition. Chest rewards go through
 * GetChestRewards, which works with the map that is active at the moment, and dynamic chests
 * depend on the energy the player has now. So results can change between calls and shouldn't be
 * kept for long.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Infos;

/// <summary>What it costs to clear an item here and now, and what it gives.</summary>
public sealed class MapItemInfoManager : Manager
{
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    private MapItemInfoCollection _collection = null!; // set by PreloadAssets
    private DynamicChestBalance _dynamicChest = null!; // this and the following: set by InitializeManager
    private Dictionary<string, float> _mapEnergyMultipliers = [];
    private Dictionary<string, float> _mapChestEnergyMultipliers = [];
    private float _eventChestEnergyMultiplier;

    /// <summary>
    /// InitializeManager reads its values from these two.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_remoteConfig, _configurationManager];

    public MapItemInfo? GetInfo(MapItemDefinition definition) => GetInfo(definition.ItemType, definition.ItemSubType);

    /// <summary>None for a kind that can't be cleared. Kinds that are only places for something else need no content.</summary>
    public MapItemInfo? GetInfo(MapItemType type, string subType)
    {
        // Once a type has any row, an unknown subtype gives null here and never reaches the
        // defaults below. Those are only for types without a single row.
        if (_collection.InfosByType.TryGetValue(type, out var infos)) return infos.GetValueOrDefault(subType);
        return type switch
        {
            MapItemType.DecorationSlot => new() { Type = type, SubType = "Main" },
            MapItemType.RemoteAltered or MapItemType.MultipleItems => new() { Type = type, SubType = subType },
            _ => null,
        };
    }

    /// <summary>For the whole item, whatever was paid before.</summary>
    public int GetItemEnergyRequirement(MapItemDefinition definition) =>
        GetEnergyRequirement(definition, _buffManager.ShareToPay(BuffType.EnergyRequirement));

    /// <summary>What it would cost without the player's advantages.</summary>
    public int GetItemEnergyRequirementNonBuffed(MapItemDefinition definition) => GetEnergyRequirement(definition, 1);

    /// <summary>What clearing it pays now. May be the info's own list: don't change it.</summary>
    public List<ExchangeData> GetItemFilteredRewards(MapItemInfo info) => info.Type switch
    {
        MapItemType.Chest => GetChestRewards(info.BaseRewards.CloneExchangeList()),
        MapItemType.DynamicChest when info.BaseRewards.Count > 0 =>
            [new(ExchangeType.Score, ScoreType.Energy, GetDynamicChestEnergyValue(info.BaseRewards[0].Value))],
        _ => info.BaseRewards,
    };

    /// <inheritdoc cref="GetItemFilteredRewards(MapItemInfo)"/>
    public List<ExchangeData> GetItemFilteredRewards(MapItemDefinition definition) => GetItemFilteredRewards(GetKnownInfo(definition));

    /// <summary>
    /// How much energy lies in chests of these kinds on an island of the calendar, without any advantage: each amount once, the smallest
    /// first. The chest pays it rounded up.
    /// </summary>
    /// <param name="kinds">Of chests.</param>
    /// <param name="island">None between two of them: then it is what they usually hold.</param>
    public IEnumerable<float> GetEnergyOfEventChests(IEnumerable<string> kinds, string? island) => kinds
        .Select(kind => GetEnergyReward(GetInfo(MapItemType.Chest, kind)?.BaseRewards ?? [])?.Value ?? 0)
        .Select(energy => GetChestEnergyRewardMultiplier(MapType.Event, island) * energy)
        .Where(energy => energy > 0).Distinct().Order();

    /// <summary>
    /// The amounts as the content has them, without multipliers or buffs. This is the info's own
    /// list, so a change to it would alter the table for everyone.
    /// </summary>
    public List<ExchangeData> GetItemBaseRewards(MapItemInfo info) => info.BaseRewards;
    public List<ExchangeData> GetItemBaseRewards(MapItemDefinition definition) => GetKnownInfo(definition).BaseRewards;

    protected override IEnumerator PreloadAssets() => ReadNeededTable<MapItemInfoCollection>(collection => _collection = collection);

    protected override IEnumerator InitializeManager()
    {
        // GetDynamicChestEnergyValue asks this balance for the amount. The second argument of each
        // call is the value used when the configuration has none.
        _dynamicChest = new(
            _configurationManager.GetIntConfiguration("dynamic.balance.target.energy", 1000),
            _configurationManager.GetIntConfiguration("dynamic.balance.top.energy", 10000),
            _configurationManager.GetIntConfiguration("dynamic.balance.reward.min.energy", 50),
            _configurationManager.GetIntConfiguration("dynamic.balance.reward.max.energy", 300));
        // Both dictionaries have map indexes as keys. A map missing from the first one takes its
        // multiplier from its map info; one missing from the second counts as 1.
        _mapEnergyMultipliers = _remoteConfig.GetObject<Dictionary<string, float>>("map_energy_multipliers", []);
        _mapChestEnergyMultipliers = _remoteConfig.GetObject<Dictionary<string, float>>("map_chest_energy_reward_multipliers", []);
        _eventChestEnergyMultiplier = (float)_remoteConfig.GetDouble("event_chest_energy_reward_multiplier", 1);
        // Comes last, so that the manager isn't reported ready before its multipliers are set.
        SetManagerReady();
        yield break;
    }

    /// <summary>
    /// For callers that can't go on without an info: a missing row becomes an exception that names
    /// the item. The kinds for which GetInfo makes up an info pass without a row.
    /// </summary>
    private MapItemInfo GetKnownInfo(MapItemDefinition definition) =>
        GetInfo(definition) ?? throw new InvalidOperationException($"No info in \"MapItems\" for {definition}");

    /// <summary>
    /// The share is the part of the cost left to pay after buffs; 1 means the full price.
    /// </summary>
    private int GetEnergyRequirement(MapItemDefinition definition, float share)
    {
        // The remote value wins over the one in the map info, and if there is neither, the
        // multiplier is 1.
        if (!_mapEnergyMultipliers.TryGetValue(definition.MapIndex, out var multiplier))
            multiplier = _mapInfoManager.GetMapInfo(definition.MapIndex)?.EnergyMultiplier ?? 1;
        // Zero counts as not set, from either source. Otherwise everything on that map would cost
        // nothing to clear.
        if (multiplier == 0) multiplier = 1;
        // Rounded up, so a fraction still costs a whole point: a requirement of 5 with a share of
        // 0.9 and a multiplier of 1.5 gives 6.75, so 7.
        return (int)MathF.Ceiling(multiplier * (share * GetKnownInfo(definition).EnergyRequirement));
    }

    /// <summary>
    /// Writes the new amount into the entry it is given, so the caller must pass a copy. With the
    /// content's own list, each call would multiply the amount again.
    /// </summary>
    private List<ExchangeData> GetChestRewards(List<ExchangeData> rewards)
    {
        // A chest without energy pays exactly what its row says.
        if (GetEnergyReward(rewards) is not { } energy) return rewards;
        var map = _mapLoadManager.GetActiveMapIndex();
        var type = MapTypeHelper.GetMapType(map);
        var usual = GetChestEnergyRewardMultiplier(type, map) * energy.Value;
        // Only on event maps does the gift box buff enlarge the amount. Elsewhere it is just
        // rounded up: 7 energy with a multiplier of 1.2 gives 8.4, so 9.
        energy.Value = type == MapType.Event
            ? _buffManager.Enlarge(BuffType.GiftBoxRewards, usual)
            : (int)MathF.Ceiling(usual);
        return rewards;
    }

    /// <summary>
    /// Finds the first energy entry only; further ones in the same list would keep their amounts.
    /// </summary>
    private static ExchangeData? GetEnergyReward(List<ExchangeData> rewards) =>
        rewards.Find(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.Energy });

    /// <summary>
    /// The two factors multiply: an event factor of 1.5 and a map factor of 2 triple the energy.
    /// Outside events only the map's own factor counts.
    /// </summary>
    private float GetChestEnergyRewardMultiplier(MapType type, string? map) =>
        (type == MapType.Event ? _eventChestEnergyMultiplier : 1) * _mapChestEnergyMultipliers.GetValueOrDefault(map ?? "", 1);

    private int GetDynamicChestEnergyValue(int baseReward) =>
        _dynamicChest.GetEnergy(baseReward, _energyManager.GetEnergy(ScoreType.Energy));
}
