/*
 * Keeps decorations as inventory counts that exchanges can only raise; unlike avatars, several of
 * one sub-type can be held.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

public sealed class DecorationItemExchangeHandler : KeepsakeExchangeHandler
{
    public override int Type => ExchangeType.DecorationItem;

    protected override string PluralName => "DecorationItems";

    public override int GetDiffType(int subType) => subType + DiffConstants.DecorationItem;
}
