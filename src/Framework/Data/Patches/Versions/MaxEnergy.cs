namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>How much energy a level had room for in versions 0.40 to 0.45.</summary>
internal static class MaxEnergy
{
    /// <summary>Among the scores of a save.</summary>
    public const string Key = "4";

    private static readonly (int AboveLevel, int Energy)[] _maxEnergyByLevel =
        [(1, 51), (3, 53), (4, 55), (6, 56), (7, 57), (8, 58), (9, 60)];

    /// <summary>None at level 1.</summary>
    public static int? OfLevel(int level) => Find(_maxEnergyByLevel, level);

    /// <summary>The same by the numbers of another time, the lowest level first.</summary>
    public static int? Find((int AboveLevel, int Energy)[] energyByLevel, int level) =>
        Array.FindLast(energyByLevel, row => row.AboveLevel < level) is { Energy: > 0 } row ? row.Energy : null;
}
