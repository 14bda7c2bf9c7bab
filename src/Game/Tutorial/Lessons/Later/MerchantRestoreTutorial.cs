using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tutorial.Lessons.Later;

/// <summary>
/// Mend the market; whatever is missing is given. It waits for a story in which the market lies in ruins, so nobody installs it yet.
/// </summary>
public sealed class MerchantRestoreTutorial() : MerchantLesson(nameof(MerchantRestoreTutorial), 16)
{
    protected override bool CanHelp => Ruin is { } ruin && IsInReach(ruin) && Mend(ruin) == null;

    protected override Prompt? Next() => Quest != null && Ruin is { } ruin ? Mend(ruin) : null;

    protected override void Help() => Ruins.AddNeededResourceToRestore(Ruin!.Definition, Ruins.GetPartialProgressModel(Ruin.Definition), 0);

    private MapItem? Ruin =>
        Find(MapItemType.MerchantBuilding) is { } market && IsRuin(market)
            && Model(market) is not { TotalCompletedCount: > 0 } ? market : null;
}
