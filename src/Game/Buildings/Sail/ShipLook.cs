using System.Globalization;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>The pictures of the ship, from the first stage on: before that she is a wreck.</summary>
public static class ShipLook
{
    /// <summary>What the names of all of them begin with.</summary>
    public const string Name = "ship";

    /// <summary>Later stages keep it.</summary>
    private const int Last = 5;

    public static string At(int stage) =>
        stage <= 1 ? Name : string.Create(CultureInfo.InvariantCulture, $"{Name}-{Math.Min(stage, Last)}");
}
