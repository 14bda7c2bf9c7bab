using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

public sealed class PowerUpExchangeHandler : InventoryExchangeHandler
{
    public override int Type => ExchangeType.PowerUp;

    // The larger dynamites are logged without a number of their own.
    public override int GetDiffType(int subType) => subType switch
    {
        PowerUpType.DynamiteSmall => DiffConstants.Dynamite,
        PowerUpType.EncounterPotion => DiffConstants.EncounterPotion,
        _ => DiffConstants.None,
    };
}
