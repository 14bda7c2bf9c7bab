using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.PowerUps;

/// <summary>
/// What the button on the map gives: small dynamite. For players who want no offers a bigger one takes the place of the last small one,
/// or they would have to look for it in the shop.
/// </summary>
public sealed class DynamiteAtHand
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    public int Kind => _gemOffers.AreOn
        ? PowerUpType.DynamiteSmall : Dynamites.Kinds.FirstOrDefault(kind => Count(kind) > 0, PowerUpType.DynamiteSmall);
    public int Amount => Count(Kind);

    private int Count(int kind) => _inventoryManager.GetValue(ExchangeType.PowerUp, kind);
}
