/*
 * Tells whether the player meets the conditions for clearing an item. Each question looks up the
 * item's info and compares it with the player's energy, level, goods or quests; nothing is paid or
 * changed by asking. A numeric requirement below 1 counts as none. Where an item has no info, the
 * answers differ: the combined checks say no, while those for a single condition say yes.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// Any energy at all will do: too little of it clears an item in part. And none is needed where a lower price has been paid already.
/// </summary>
public sealed class MainMapItemRequirementChecker : IMapItemRequirementChecker
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly ClearingPrices _prices = null!;

    /// <summary>
    /// One condition is enough. Needed goods count as soon as they are set, whatever their amount,
    /// and an item without info has no requirement.
    /// </summary>
    public bool HasRequirement(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition) is { } info
        && (info.EnergyRequirement >= 1 || info.LevelRequirement >= 1 || info.NeededGoods != null || info.QuestIdRequirement >= 1
            || info.GemRequirement >= 1 || info.AdRequirement);

    /// <summary>
    /// Energy, level, goods and quest must all be met, and the first that fails ends the check.
    /// Gems and adverts are not part of this answer, and an item without info is not ready.
    /// </summary>
    public bool IsRequirementReady(MapItemDefinition mapItemDefinition) =>
        InfoOf(mapItemDefinition) is { } info && HasEnergy(info, mapItemDefinition) && HasLevel(info) && HasItem(info)
            && IsQuestReached(info, mapItemDefinition);

    public bool IsEnergyRequirementReady(MapItemDefinition mapItemDefinition) =>
        InfoOf(mapItemDefinition) is not { } info || HasEnergy(info, mapItemDefinition);

    /// <summary>It costs no gems. How many the player has isn't asked.</summary>
    public bool IsGemRequirementReady(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition) is not { GemRequirement: >= 1 };

    public bool IsInventoryItemRequirementReady(MapItemDefinition mapItemDefinition) =>
        InfoOf(mapItemDefinition) is not { } info || HasItem(info);

    /// <summary>
    /// Asks only for level and quest, so an item can pass here while energy or goods are still
    /// lacking. Without info the answer is no, unlike in IsLevelRequirementReady.
    /// </summary>
    public bool IsSearchItemRequirementReady(MapItemDefinition mapItemDefinition) =>
        InfoOf(mapItemDefinition) is { } info && HasLevel(info) && IsQuestReached(info, mapItemDefinition);

    public bool IsLevelRequirementReady(MapItemDefinition mapItemDefinition) => InfoOf(mapItemDefinition) is not { } info || HasLevel(info);

    private MapItemInfo? InfoOf(MapItemDefinition definition) => _mapItemInfoManager.GetInfo(definition);
    /// <summary>
    /// The info's requirement only tells whether energy matters; the current price is asked for
    /// last, when the player has none. With a requirement of 10, a single point of energy is
    /// enough, and with 0 energy the item is ready only if GetRequiredEnergy returns 0.
    /// </summary>
    private bool HasEnergy(MapItemInfo info, MapItemDefinition definition) =>
        info.EnergyRequirement < 1 || _energyManager.GetEnergy(ScoreType.Energy) != 0 || _prices.GetRequiredEnergy(definition) == 0;
    /// <summary>
    /// The required level itself is enough: a requirement of 5 is met at level 5.
    /// </summary>
    private bool HasLevel(MapItemInfo info) => info.LevelRequirement < 1 || _levelManager.GetLevel() >= info.LevelRequirement;

    /// <summary>
    /// Goods are matched by type and subtype together. Holding 3 where 3 are needed passes, and
    /// they stay in the inventory.
    /// </summary>
    private bool HasItem(MapItemInfo info) => info.NeededGoods is not { } needed
        || _inventoryManager.GetValue(needed.Type, needed.SubType) >= needed.Value;

    /// <summary>
    /// The quest id is looked up together with the item's own map index, not that of the map being
    /// shown.
    /// </summary>
    private bool IsQuestReached(MapItemInfo info, MapItemDefinition definition) =>
        info.QuestIdRequirement < 1 || _metaManager.IsQuestReached(definition.MapIndex, info.QuestIdRequirement);
}
