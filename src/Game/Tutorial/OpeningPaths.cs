using BrindleCove.Game.Buildings.Merchant;

namespace BrindleCove.Game.Tutorial;

/// <summary>
/// The quests of the two ways in which the home island can be opened. A player plays one, and the other counts as finished.
/// </summary>
public static class OpeningPaths
{
    /// <summary>The group of everybody who takes the first path. The name of any other group leads to the second.</summary>
    public const string DefaultGroup = "default";

    public static IReadOnlyList<int> DefaultPathQuests { get; } =
        [1135, 12, 17, 15, 14, 21, 23, 13, 24, 25, 927, EggOrders.ForPella, 41, 854];

    public static IReadOnlyList<int> AlternativePathQuests { get; } =
        [1123, 1124, 1125, 1126, 1127, 1128, 1129, EggOrders.OnOtherPath, 1131, 1132, 1147, 1148, 1150, 1151, 1136, 1152];
}
