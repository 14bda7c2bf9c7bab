using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Common.PowerUps;

/// <summary>The sizes in which the player holds dynamite.</summary>
public static class Dynamites
{
    /// <summary>The smallest first.</summary>
    public static IReadOnlyList<int> Kinds { get; } = [PowerUpType.DynamiteSmall, PowerUpType.DynamiteMedium, PowerUpType.DynamiteBig];

    /// <summary>On the island and on buttons.</summary>
    public static string PictureOf(int kind) => kind switch
    {
        PowerUpType.DynamiteMedium => "dynamite-medium",
        PowerUpType.DynamiteBig => "dynamite-big",
        _ => "dynamite-small",
    };
}
