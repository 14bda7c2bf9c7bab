using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>The numbers of goods don't clash with others, and lessons can't be passed by shopping.</summary>
public sealed class GoodsRule : IContentRule
{
    /// <summary>From this number on, the log would take goods for decorations.</summary>
    private const int Limit = DiffConstants.DecorationItem - DiffConstants.FirstResourceItem;

    /// <summary>The first customers ask for them before the lessons about them have come.</summary>
    private static readonly int[] NeverForGems = [GoodsIds.Stone, GoodsIds.Corn, GoodsIds.Carrot, GoodsIds.Egg];

    public IEnumerable<Mistake> Check(GameContent content)
    {
        foreach (var item in content.Goods.Values)
        {
            if (item.Type is <= 0 or >= Limit) yield return item.Wrong($"goods are numbered from 1 to {Limit - 1}.");
            if (item.GemValue > 0 && NeverForGems.Contains(item.Type)) yield return item.Wrong(
                "\"GemValue\" must be 0, or players buy what the lessons want to show.");
        }
    }
}
