/*
 * Names an item by type and sub-type alone, so exchanges with different amounts match the same
 * tuple; record equality compares both numbers.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>Names an item without an amount.</summary>
public readonly record struct ExchangeTypeTuple(int Type, int SubType)
{
    public ExchangeTypeTuple(ExchangeData exchange) : this(exchange.Type, exchange.SubType) { }

    public bool IsSameType(ExchangeData exchange) => exchange.Type == Type && exchange.SubType == SubType;
}
