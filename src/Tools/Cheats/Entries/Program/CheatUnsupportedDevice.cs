/*
 * Stores whether this device is to be treated as unsupported and restarts the game with it.
 * Prepare shows the stored choice as a toggle, and ApplyCheat compares against it.
 */
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Start.OldSystems;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Takes this machine for one that is too old.</summary>
public sealed class CheatUnsupportedDevice : BaseCheat
{
    private const string Force = "Force Unsupported";

    [Inject] private readonly QuitHelper _quitHelper = null!;

    public override string Icon => "warning";
    public override void Prepare() => this.SetBoolArgument(Force, UnsupportedDeviceManager.IsForcedToUnsupport());

    public override void ApplyCheat()
    {
        var isForced = this.GetBoolArgument(Force) == true;
        // An unchanged toggle costs no restart. A missing value was read as false above.
        if (isForced == UnsupportedDeviceManager.IsForcedToUnsupport()) return;
        UnsupportedDeviceManager.SetForceUnsupported(isForced);
        _quitHelper.RestartGame(nameof(CheatUnsupportedDevice));
    }
}
