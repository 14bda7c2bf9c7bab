using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>Shows how smoothly the game runs, as long as the scene lasts in which it was switched on.</summary>
public sealed class CheatFrameRateMonitor : BaseCheat
{
    private const string Enabled = "Enabled";

    [Inject] private readonly PopupManager _popupManager = null!;

    private FrameRateMonitor? _monitor;

    public CheatFrameRateMonitor() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "speed";

    public override void Prepare()
    {
        if (!_monitor.IsAlive() && _popupManager.DefaultCanvas is { } canvas)
        {
            _monitor = FrameRateMonitor.Template.Create(canvas);
            _monitor.Object.SetActive(false);
        }

        this.SetBoolArgument(Enabled, _monitor.Alive()?.Object.ActiveSelf == true);
    }

    public override void ApplyCheat() => _monitor.Alive()?.Object.SetActive(this.GetBoolArgument(Enabled) == true);
}
