/*
 * Shows goods in a fixed set of places that are built once. Make creates them up front, and Show
 * fills them from the first on, so the same row can be shown again with other goods.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>A few things side by side, each with its amount.</summary>
public sealed class GoodsRow : Component
{
    private const float Spacing = 16;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private IReadOnlyList<AmountParts> _places = [];

    /// <param name="most">More things than this aren't shown.</param>
    public static GoodsRow Make(Builder b, Component parent, float size, int most)
    {
        var row = b.Row(parent, Spacing).Object.Add<GoodsRow>();
        row._places = [.. Enumerable.Range(0, most).Select(_ => b.CountedGift(row, size))];
        return row;
    }

    public void Show(IReadOnlyList<ExchangeData> goods)
    {
        // An empty list hides the whole row, and a later call with goods brings it back.
        Object.SetActive(goods.Count > 0);
        for (var i = 0; i < _places.Count; i++)
        {
            // With 4 places, 2 goods leave places 2 and 3 hidden, and of 6 goods the last 2 are
            // dropped silently.
            _places[i].Root.Object.SetActive(i < goods.Count);
            if (i >= goods.Count) continue;
            _inventoryInfoProvider.SetNamedIcon(_places[i].Icon, goods[i]);
            _places[i].Text.Text = _tweenManager.GetTweenAmountText(goods[i]);
        }
    }
}
