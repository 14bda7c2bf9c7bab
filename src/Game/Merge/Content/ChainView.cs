using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Content;

/// <summary>What players see of the chain of a thing, below the board and in the window that opens from there.</summary>
internal static class ChainView
{
    /// <summary>From the first to the last. What belongs to no chain stands alone.</summary>
    public static IReadOnlyList<int> StepsOf(int definitionId) =>
        TileDefinitionManager.Instance.GetRecipeForTileDefinition(definitionId)?.TileEvolveStepIds ?? [definitionId];

    /// <summary>What nobody has seen yet stays a surprise.</summary>
    public static bool IsKnown(int step, bool isSelected) => isSelected || MergeDiscoverManager.Instance.IsDiscovered(step);
}
