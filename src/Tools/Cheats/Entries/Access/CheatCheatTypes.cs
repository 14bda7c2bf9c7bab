/*
 * Ties one checkbox to InGameOverlayCheatAccessHandler: Prepare shows its present state, and
 * ApplyCheat writes the box back, or keeps the state if the box can't be read.
 */
using BrindleCove.Game.Common.Access;

namespace BrindleCove.Tools.Cheats.Entries.Access;

/// <summary>Shows the game as players see it, until the next start.</summary>
public sealed class CheatCheatTypes : BaseCheat
{
    [Inject] private readonly InGameOverlayCheatAccessHandler _handler = null!;

    public override string Icon => "lock";
    public override string GetCheatName() => "Cheat Types";
    public override void Prepare() => this.SetBoolArgument(CheatTypes.IN_GAME_OVERLAY, _handler.Enabled);
    public override void ApplyCheat() => _handler.Enabled = this.GetBoolArgument(CheatTypes.IN_GAME_OVERLAY) ?? _handler.Enabled;
}
