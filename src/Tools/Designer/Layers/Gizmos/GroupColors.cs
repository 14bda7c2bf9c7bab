/*
 * Gives group numbers from 0 up one of eight colours by remainder, so group 8 gets the colour of
 * group 0 again.
 */
namespace BrindleCove.Tools.Designer.Layers.Gizmos;

internal static class GroupColors
{
    private static readonly Color[] Colors =
        [.. new[] { "#e6447a", "#2f9e44", "#3b6fe0", "#f08c00", "#9c36b5", "#0ca5a5", "#8a5a2b", "#c2255c" }.Select(Color.FromHex)];

    /// <summary>Neighbouring numbers get different ones.</summary>
    public static Color Of(int group) => Colors[group % Colors.Length];
}
