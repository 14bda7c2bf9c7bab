/*
 * Reads the current count, adds the signed amount, limits the sum and stores it; subclasses supply
 * the type, the log number and, if needed, another limit.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>The common part of all types whose holdings are counts in the inventory.</summary>
public abstract class InventoryExchangeHandler : BaseExchangeHandler
{
    public const int MaxAmount = 50_000;

    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public override bool IsReady() => _inventoryManager.IsReady();

    /// <summary>
    /// Spending more than is held fails: 3 held and -5 gives -2.
    /// </summary>
    public override bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId) => Sum(exchange) >= 0;

    public override int GetValue(int subType) => _inventoryManager.GetValue(Type, subType);

    public override int SetValue(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        // Holding 49,990 and getting 20 stores 50,000, not 50,010.
        var value = Clamp(exchange.SubType, (int)Math.Min(Sum(exchange), int.MaxValue));
        _inventoryManager.SetValue(Type, exchange.SubType, value);
        return value;
    }

    /// <summary>
    /// Sets the old count itself, since subtracting the amount would go wrong after clamping.
    /// </summary>
    public override void Restore(int subType, int holding) => _inventoryManager.SetValue(Type, subType, holding);

    /// <summary>How much of the item a player can hold.</summary>
    public virtual int Clamp(int subType, int newValue) => Math.Clamp(newValue, 0, MaxAmount);

    /// <summary>
    /// Added as long, because an int sum could wrap to a negative number.
    /// </summary>
    private long Sum(ExchangeData exchange) => (long)GetValue(exchange.SubType) + exchange.Value;
}
