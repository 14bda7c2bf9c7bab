using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Program.Device;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>How fast the game takes this machine to be.</summary>
public sealed class CheatDeviceCategory : BaseCheat
{
    [Inject] private readonly FPSLimitManager _FPSLimitManager = null!;

    public CheatDeviceCategory() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "speed";

    public override void Prepare()
    {
        var (cpu, gpu, ram) = (DeviceCategorizationHelper.CPU, DeviceCategorizationHelper.GPU, DeviceCategorizationHelper.Memory);
        this.SetCheatInfo(" - Displays the device category.");
        this.SetInfo("CPU", cpu.Level.ToString());
        this.SetInfo("GPU", gpu.Level.ToString());
        this.SetInfo("RAM", ram.Level.ToString());
        this.SetInfo("Recommended FPS", _FPSLimitManager.GetFPSLimit());
        this.SetInfo("CPU Value", cpu.Value);
        this.SetInfo("GPU Value", gpu.Value);
        this.SetInfo("RAM Value", ram.Value);
    }

    public override void ApplyCheat() { }
}
