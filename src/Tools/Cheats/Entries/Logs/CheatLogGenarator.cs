using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Game.Analytics.Sinks;

namespace BrindleCove.Tools.Cheats.Entries.Logs;

/// <summary>Log records by the thousand.</summary>
public sealed class CheatLogGenarator : BaseCheat
{
    /// <summary>None where the backend takes no records.</summary>
    [Inject(Optional = true)] private readonly FirehoseLogger? firehoseLogger = null;

    public CheatLogGenarator() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "pencil";

    public override void Prepare()
    {
        this.SetIntArgument("ActionLog", 1000);
        foreach (var kind in (string[])["DiffLog", "StateLog", "AccessLog", "DevLog"]) this.SetIntArgument(kind, 0);
        this.SetButtonArgument("Save", () => firehoseLogger?.Save());
        this.SetButtonArgument("Enable Appsflyer Logs", () => Preferences.Set(AppsFlyerLogger.CheatKey, 0));
        this.SetButtonArgument("Disable Appsflyer Logs", () => Preferences.Delete(AppsFlyerLogger.CheatKey));
    }

    public override void ApplyCheat()
    {
        Repeat("ActionLog", (i, extra) => LogManager.LogAction(1, i, extra, "Fake Log", 0, LogPriority.HIGH));
        Repeat("DiffLog", (i, extra) => LogManager.LogDiff(1, 0, 0, 0, 0, i, extra, 0, LogPriority.HIGH));
        Repeat("StateLog", (_, extra) => LogManager.LogState(1, extra, 0, LogPriority.HIGH));
        Repeat("AccessLog", (_, extra) => LogManager.LogAccess(extra));
        Repeat("DevLog", (_, extra) => LogManager.LogDev(DevLogLevel.DEBUG, "Log Generation Cheat", LogPriority.HIGH, "CheatLogGenerator",
            nameof(ApplyCheat), -1, extra));
    }

    private void Repeat(string kind, Action<int, Dictionary<string, object?>> write)
    {
        for (var i = 0; i < (this.GetIntArgument(kind) ?? 0); i++) write(i, new() { ["fakelogNo"] = i });
    }
}
