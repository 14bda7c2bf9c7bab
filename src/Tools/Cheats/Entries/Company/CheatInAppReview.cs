/*
 * ApplyCheat only passes the request on to IRateAppHandler; there is nothing to choose, so Prepare
 * writes no arguments.
 */
using BrindleCove.Game.Reviews;

namespace BrindleCove.Tools.Cheats.Entries.Company;

/// <summary>Asks for an opinion of the game.</summary>
public sealed class CheatInAppReview : BaseCheat
{
    [Inject] private readonly IRateAppHandler _rateAppHandler = null!;

    public override string Icon => "star";
    public override void Prepare() { }
    public override void ApplyCheat() => _rateAppHandler.ShowInAppReview();
}
