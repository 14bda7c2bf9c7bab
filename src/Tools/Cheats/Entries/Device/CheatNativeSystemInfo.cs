using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Tools.Cheats.Entries.Device;

/// <summary>Which build runs where, and since when.</summary>
public sealed class CheatNativeSystemInfo : BaseCheat
{
    public CheatNativeSystemInfo() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "info";

    public override void Prepare()
    {
        var info = VelSystemInfoHelper.GetSystemInfo();
        this.SetInfo("ApplicationBuildNumber", info.ApplicationBuildNumber);
        this.SetInfo("ApplicationInstallDate", DateOf(info.ApplicationInstallDate));
        this.SetInfo("ApplicationUpdateDate", DateOf(info.ApplicationUpdateDate));
        this.SetInfo("DeviceModel", info.DeviceModel);
        this.SetInfo("DeviceLocale", info.DeviceLocale);
        this.SetInfo("OSVersionCode", info.OSVersionCode);
        this.SetInfo("OSBuildNumber", info.OSBuildNumber);
        this.SetInfo("Since Install", TimeSpan.FromSeconds(Timestamp.GetSystemLocalTime() - info.ApplicationInstallDate));
    }

    public override void ApplyCheat() { }

    private static string DateOf(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).ToString("u", CultureInfo.InvariantCulture);
}
