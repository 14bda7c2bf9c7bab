using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Items.Infos;

/// <summary>What clearing a kind of item costs, demands and gives. All items of the kind share it.</summary>
public sealed class MapItemInfo
{
    public MapItemType Type { get; set; }
    public string SubType { get; set; } = "";
    public int EnergyRequirement { get; set; }

    /// <summary>Must be reached on the item's map.</summary>
    public int QuestIdRequirement { get; set; }
    public int LevelRequirement { get; set; }
    public int GemRequirement { get; set; }
    public bool AdRequirement { get; set; }

    /// <summary>As its row says it. Whoever wants to know what it asks for takes <see cref="NeededGoods"/>.</summary>
    public ExchangeData InventoryRequirement { get; set; } = new();

    /// <summary>Must be held, and are taken. None: it asks for no goods.</summary>
    public ExchangeData? NeededGoods => InventoryRequirement is { Type: not ExchangeType.None, Value: > 0 } ? InventoryRequirement : null;
    public GemSpendReasonType GemSpendReason { get; set; }
    public List<ExchangeData> BaseRewards { get; set; } = [];

    /// <summary>Its rewards come on top.</summary>
    public int RewardPackId { get; set; }

    /// <summary>
    /// What stands there afterwards, for good or until it comes back: a tree whose fruit was picked, a flower that was under the snow.
    /// Each place has one of them.
    /// </summary>
    public List<string> PickedPictures { get; set; } = [];

    /// <summary>
    /// Those of its pictures that one might want to keep: who clicks on them is asked first, unless one of the
    /// <see cref="PickedPictures"/> stays there.
    /// </summary>
    public List<string> Ornaments { get; set; } = [];

    /// <summary>
    /// Those of its pictures with something on them that one would click only to see it better. The first click brings a word about that,
    /// until the player has cleared one all the same, since the game began.
    /// </summary>
    public List<string> Curiosities { get; set; } = [];

    /// <summary>People have spoken of it, and it may cost more than other things.</summary>
    public bool IsTreasure { get; set; }

    /// <summary>
    /// The share of the rewards for a part of the price. Rounding down leaves the rest to the last payment, so that all
    /// payments together give exactly the base rewards.
    /// </summary>
    /// <param name="remainingEnergy">Still owed before this payment. 0: everything that is left is due.</param>
    /// <param name="spentEnergy">Paid now.</param>
    /// <param name="partiallyClearedPosition">What was paid and given before.</param>
    public List<ExchangeData> GetPartialBaseRewards(int remainingEnergy, int spentEnergy,
        PartiallyClearedPosition? partiallyClearedPosition)
    {
        var left = BaseRewards.CloneExchangeList();
        if (partiallyClearedPosition is { SpentEnergy: > 0 })
        {
            foreach (var given in partiallyClearedPosition.PartiallyGivenBaseRewards)
            {
                if (left.Find(reward => reward.Type == given.Type && reward.SubType == given.SubType) is { } reward)
                    reward.Value -= given.Value;
            }
        }

        var share = remainingEnergy > 0 ? spentEnergy / (float)remainingEnergy : 1;
        foreach (var reward in left) reward.Value = (int)MathF.Floor(share * reward.Value);
        left.RemoveAll(reward => reward.Value < 1);
        return left;
    }

    public bool HasRewardInBaseRewards(int type, int subType) =>
        BaseRewards.Exists(reward => reward.Type == type && reward.SubType == subType);
    public bool HasResourceInBaseRewards(int resourceItemType) => HasRewardInBaseRewards(ExchangeType.ResourceItem, resourceItemType);

    /// <summary>Says in the log which item it was.</summary>
    public LogExtra GetLogExtra(MapItem mapItem) => new(SubType, mapItem.Definition.Rect.X, mapItem.Definition.Rect.Y);

    /// <remarks>The names are those of the log.</remarks>
    public sealed record LogExtra(string subtype, int X, int Y);
}
