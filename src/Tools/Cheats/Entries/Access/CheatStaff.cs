/*
 * Ties one checkbox to CheatAccessController: Prepare shows whether the staff view is on, and
 * ApplyCheat switches it to match, or off if the box can't be read.
 */
using BrindleCove.Game.Common.Access;

namespace BrindleCove.Tools.Cheats.Entries.Access;

/// <summary>Shows what only the makers see in windows and dialogues.</summary>
public sealed class CheatStaff : BaseCheat
{
    private const string EnableStaffView = "EnableStaffView";

    [Inject] private readonly CheatAccessController _accessController = null!;

    public override string Icon => "support";
    public override void Prepare() => this.SetBoolArgument(EnableStaffView, _accessController.IsStaffViewEnabled());
    public override void ApplyCheat() => _accessController.EnableStaffView(this.GetBoolArgument(EnableStaffView) ?? false);
}
