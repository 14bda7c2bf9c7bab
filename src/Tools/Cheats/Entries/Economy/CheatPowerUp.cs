using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>Dynamite, and potions for those who need help.</summary>
public sealed class CheatPowerUp : CountsCheat
{
    public CheatPowerUp()
        : base(ExchangeType.PowerUp, [("DynamiteSmall", PowerUpType.DynamiteSmall), ("EncounterPotion", PowerUpType.EncounterPotion)]) =>
            this.MarkAsStarred();

    public override string Icon => "dynamite-small";
}
