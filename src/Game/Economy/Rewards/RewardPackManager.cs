/*
 * Looks up reward packs by name or id, draws rewards from them and, for the capped variants, cuts
 * resources down to the room the player has left. PreloadAssets puts the table in the place of an
 * empty collection; until then, as for an unknown pack, Get yields an empty pack and so no
 * rewards. Each call of GetRewards draws anew, so a caller that needs the same result twice must
 * keep the list.
 */
using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Rewards;

public sealed class RewardPackManager : Manager, IRewardPackManager
{
    private static readonly RewardPack emptyReward = new();

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManager _promises = null!;
    [Inject(Optional = true)] private readonly IResourceCaps? _resourceCaps = null;

    private RewardPackCollection _rewardPackCollection = new();

    public override IReadOnlyList<IService?> GetDependencies() =>
        _resourceCaps == null ? [_inventoryManager, _promises] : [_inventoryManager, _promises, _resourceCaps];

    public RewardPack Get(string packName) => GetRewardPack(packName) ?? emptyReward;
    public RewardPack Get(int id) => _rewardPackCollection.PacksById.GetValueOrDefault(id, emptyReward);

    public List<ExchangeData> GetRewards(string packName) => Get(packName).GetRewards(Chance.Play);
    public List<ExchangeData> GetRewards(int id) => Get(id).GetRewards(Chance.Play);

    public List<ExchangeData> GetCappedRewards(string packName) => FilterCappedResources(GetRewards(packName));
    public List<ExchangeData> GetCappedRewards(int id) => FilterCappedResources(GetRewards(id));

    /// <summary>0 if there is no such pack.</summary>
    public int GetRewardPackId(string packName) => Get(packName).Id;

    public RewardPack? GetRewardPack(string packName) => _rewardPackCollection.PacksByName.GetValueOrDefault(packName);

    /// <summary>
    /// Gives new items in the number and order of the input; a resource without room stays in with
    /// the value 0.
    /// </summary>
    public List<ExchangeData> FilterCappedResources(IReadOnlyList<ExchangeData> resources)
    {
        var resourceCapList = _resourceCaps?.GetResourceCaps();
        var room = new Dictionary<int, int>();
        return [.. resources.Select(resource =>
        {
            if (resource.Type != ExchangeType.ResourceItem || resourceCapList == null
                || !resourceCapList.TryGetValue(resource.SubType, out var cap))
                return resource.Clone();
            // Storage is counted at the first reward of a subtype, and later ones share what is
            // left. With a cap of 100, 70 stored and 20 promised, two rewards of 8 become 8 and 2.
            if (!room.TryGetValue(resource.SubType, out var left))
                left = Math.Max(0, cap - CountWithPromised(resource));
            // Math.Clamp throws if its upper bound is below 0, hence the Math.Max above for a
            // storage that is over its cap.
            var value = Math.Clamp(resource.Value, 0, left);
            room[resource.SubType] = left - value;
            return new ExchangeData(resource.Type, resource.SubType, value);
        })];
    }

    protected override IEnumerator PreloadAssets() =>
        ReadNeededTable<RewardPackCollection>(collection => _rewardPackCollection = collection);

    /// <summary>What is still on its way to the storage is as good as there.</summary>
    private int CountWithPromised(ExchangeData resource) =>
        _inventoryManager.GetValue(resource.Type, resource.SubType) + _promises.GetPromised(resource.Type, resource.SubType);
}
