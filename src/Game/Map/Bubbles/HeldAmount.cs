using System.Globalization;

namespace BrindleCove.Game.Map.Bubbles;

/// <summary>How much the player holds of a price, as bubbles write it: there is little room in them.</summary>
internal static class HeldAmount
{
    private const int Most = 99;

    public static void Write(int held, Label heldText, int needed, Label neededText)
    {
        heldText.Text = held > Most ? "99+" : held.ToString(CultureInfo.InvariantCulture);
        neededText.Text = "/" + needed.ToString(CultureInfo.InvariantCulture);
    }
}
