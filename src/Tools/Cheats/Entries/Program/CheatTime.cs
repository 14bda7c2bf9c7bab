/*
 * Shifts the game's clock by an offset in seconds, typed directly or worked out from a date. Both
 * ways end in ApplyOffset, which stores the offset, fills the fields again through Prepare and
 * then restarts the timers. The offset replaces the former one and isn't added to it: applying 60
 * twice leaves 60.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Moves the clock by which the game lives. What is due by then is finished at once.</summary>
public sealed class CheatTime : BaseCheat
{
    private const string Offset = "CheatTimeOffset";
    private const string Year = "Year";
    private const string Month = "Month";
    private const string Day = "Day";
    private const string Hour = "Hour";
    private const string Minute = "Minute";
    private const string Second = "Second";

    [Inject] private readonly TimerManager _timerManager = null!;

    public CheatTime() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "clock";

    public override void Prepare()
    {
        UpdateInfos();
        this.SetIntArgument(Offset, Timestamp.CheatTimeOffset);
        this.SetButtonArgument("Apply Offset", () => ApplyOffset(this.GetNumber(Offset)));
        var now = TimeUtils.SecondsToLocalDateTime(Timestamp.GetServerTimeInSeconds());
        this.SetIntArgument(Year, now.Year);
        this.SetIntArgument(Month, now.Month);
        this.SetIntArgument(Day, now.Day);
        this.SetIntArgument(Hour, now.Hour);
        this.SetIntArgument(Minute, now.Minute);
        this.SetIntArgument(Second, now.Second);
    }

    /// <exception cref="ArgumentException">There is no such date, or it is too far away.</exception>
    public override void ApplyCheat()
    {
        // The constructor throws for a date such as 30 February, before anything has been changed.
        var wanted = new DateTime(this.GetNumber(Year), this.GetNumber(Month), this.GetNumber(Day), this.GetNumber(Hour),
            this.GetNumber(Minute), this.GetNumber(Second));
        // The server time already contains the present offset, so that is added back. With an
        // offset of 100, a server time of 1000 and a wanted 1500, it gives 1500 + 100 - 1000 =
        // 600: the bare clock of 900 plus 600 is 1500.
        var offset = TimeUtils.DateTimeToSeconds(TimeZoneInfo.ConvertTimeToUtc(wanted, GameLoop.Current.Host.Clock.LocalZone))
            + Timestamp.CheatTimeOffset - Timestamp.GetServerTimeInSeconds();
        // Checked before the cast, which could otherwise wrap round to a wrong offset. The range
        // reaches about 68 years either way.
        if (offset is < int.MinValue or > int.MaxValue) throw new ArgumentException("The clock can't be moved so far");
        ApplyOffset((int)offset);
    }

    public void UpdateInfos()
    {
        this.SetInfo("Local Time", Show(Timestamp.GetLocalTime()));
        this.SetInfo("Server Time", Show(Timestamp.GetServerTimeInSeconds()));
        this.SetInfo("LocalTimeOffset", Timestamp.LocalTimeOffset);
        this.SetInfo("ServerTimeOffset", Timestamp.ServerTimeOffset);
    }

    public void ApplyOffset(int timeOffset)
    {
        Timestamp.CheatTimeOffset = timeOffset;
        Prepare(); // with the old date in its fields, the next "Apply" would bring back the old time
        this.RefreshView();
        // Only after the offset is stored, so that the timers resume by the new time.
        _timerManager.Pause();
        _timerManager.Resume();
    }

    private static string Show(long seconds) => TimeUtils.SecondsToLocalDateTime(seconds).ToString("G", CultureInfo.CurrentCulture);
}
