using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Game.Analytics.Sinks;

namespace BrindleCove.Tools.Cheats.Entries.Logs;

/// <summary>Log records by the thousand.</summary>
public sealed class CheatLogGenarator : BaseCheat
{
    private static readonly (string Name, int UsualCount, Action<int, Dictionary<string, object?>> Write)[] Kinds =
    [
        ("ActionLog", 1000, (i, extra) => LogManager.LogAction(1, i, extra, "Fake Log", 0, LogPriority.HIGH)),
        ("DiffLog", 0, (i, extra) => LogManager.LogDiff(1, 0, 0, 0, 0, i, extra, 0, LogPriority.HIGH)),
        ("StateLog", 0, (_, extra) => LogManager.LogState(1, extra, 0, LogPriority.HIGH)),
        ("AccessLog", 0, (_, extra) => LogManager.LogAccess(extra)),
        ("DevLog", 0, (_, extra) => LogManager.LogDev(DevLogLevel.DEBUG, "Log Generation Cheat", LogPriority.HIGH, "CheatLogGenerator",
            nameof(ApplyCheat), -1, extra)),
    ];

    /// <summary>None where the backend takes no records.</summary>
    [Inject(Optional = true)] private readonly FirehoseLogger? firehoseLogger = null;

    public CheatLogGenarator() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "pencil";

    public override void Prepare()
    {
        foreach (var (kind, usualCount, _) in Kinds) this.SetIntArgument(kind, usualCount);
        this.SetButtonArgument("Save", () => firehoseLogger?.Save());
        this.SetButtonArgument("Enable Appsflyer Logs", () => Preferences.Set(AppsFlyerLogger.CheatKey, 0));
        this.SetButtonArgument("Disable Appsflyer Logs", () => Preferences.Delete(AppsFlyerLogger.CheatKey));
    }

    public override void ApplyCheat()
    {
        foreach (var (kind, _, write) in Kinds)
            for (var i = 0; i < (this.GetIntArgument(kind) ?? 0); i++) write(i, new() { ["fakelogNo"] = i });
    }
}
