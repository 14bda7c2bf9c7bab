/*
 * Tells power-ups apart within their exchange type; the numbers serve as inventory sub-types.
 */
namespace BrindleCove.Game.Economy.Exchange;

/// <summary>The sub-types of power-ups.</summary>
public static class PowerUpType
{
    public const int None = 0;
    public const int DynamiteSmall = 1;
    public const int EncounterPotion = 2;
    public const int DynamiteMedium = 3;
    public const int DynamiteBig = 4;
}
