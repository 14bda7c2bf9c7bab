using System.Globalization;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>How much the player holds, as bubbles write it: there is little room in them.</summary>
internal static class HeldAmount
{
    private const int Most = 99;

    public static string Text(int held) => held > Most ? "99+" : held.ToString(CultureInfo.InvariantCulture);
}
