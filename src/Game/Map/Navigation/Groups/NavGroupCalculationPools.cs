/*
 * Keeps used fills and item groups on two stacks, so a calculation takes one back, or gets a new
 * one if the stack is empty, and returns it when done.
 */
namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>What calculations need while they run, kept for the next one.</summary>
public sealed class NavGroupCalculationPools
{
    private readonly Stack<FloodFill> _fills = [];
    private readonly Stack<ItemGroups> _itemGroups = [];

    public ItemGroups GetItemGroups() => _itemGroups.TryPop(out var groups) ? groups : new();

    public void ReleaseItemGroups(ItemGroups groups)
    {
        // Cleared before it goes back, so the next user starts without old groups.
        groups.Clear();
        _itemGroups.Push(groups);
    }

    internal FloodFill GetFill() => _fills.TryPop(out var fill) ? fill : new();
    internal void ReleaseFill(FloodFill fill) => _fills.Push(fill);
}
