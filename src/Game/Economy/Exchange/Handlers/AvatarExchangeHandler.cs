/*
 * Keeps avatars as inventory counts of 0 or 1: a second copy sums to 2, is clamped back to 1 and
 * leaves no difference to log.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

public sealed class AvatarExchangeHandler : KeepsakeExchangeHandler
{
    public override int Type => ExchangeType.Avatar;

    protected override string PluralName => "Avatars";

    /// <summary>An avatar is owned or not.</summary>
    public override int Clamp(int subType, int newValue) => Math.Clamp(newValue, 0, 1);

    public override int GetDiffType(int subType) => subType + DiffConstants.Avatar;
}
