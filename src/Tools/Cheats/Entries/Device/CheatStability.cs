using BrindleCove.Framework.Core.Stability;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>What happened between the last start and this one.</summary>
public sealed class CheatStability : BaseCheat
{
    public CheatStability() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "warning";

    public override void Prepare()
    {
        this.SetInfo("App Updated", StabilityService.IsAppUpdated);
        this.SetInfo("OS Updated", StabilityService.IsOsUpdated);
        this.SetInfo("Unexpected Shutdown", StabilityService.IsUnexpectedShutdownDetected);
    }

    public override void ApplyCheat() { }
}
