using System.Globalization;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>The stage that the ship gets next, in the same words wherever it is told. She begins at level 1.</summary>
public static class ShipLevel
{
    /// <param name="texts">Of the player's language.</param>
    /// <param name="built">How many stages she has got since.</param>
    /// <param name="ship">Knows how many there are.</param>
    public static string Write(LocalizationManager texts, int built, SailBuildingInfo ship) =>
        texts.GetLocalizedString("ship.step", "stage", Number(built + 2), "all", Number(ship.ActiveUpgradeRequirements.Count + 1));

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);
}
