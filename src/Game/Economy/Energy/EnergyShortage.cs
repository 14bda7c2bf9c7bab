namespace BrindleCove.Game.Economy.Energy;

/// <summary>Energy grows back while players walk about, so they only hear of it when it runs short.</summary>
public static class EnergyShortage
{
    /// <summary>Of all that the player can have.</summary>
    private const float Little = 1 / 3f;

    public static bool IsNear(float energy, int capacity) => energy < capacity * Little;

    /// <summary>Whoever pays this has little left, or can't pay it.</summary>
    public static bool Follows(int price, int energy, int capacity) => IsNear(energy - price, capacity);
}
