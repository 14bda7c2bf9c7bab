namespace BrindleCove.Support.Headless;

/// <summary>A window that nobody sees. What it reports comes from the test, what it is asked for is kept.</summary>
public sealed class FakeWindow : IPlatform
{
    private readonly List<PlatformEvent> _events = [];

    public Vector2I Size { get; private set; } = new(1280, 720);
    public float Dpi { get; set; } = 96;

    /// <summary>Some desktops leave it as it is.</summary>
    public bool CanFillScreen { get; set; } = true;

    public bool FullScreen
    {
        get;
        set => field = value && CanFillScreen;
    }

    /// <summary>Of the system that games begin on.</summary>
    public static string Language { get; set; } = "en";

    public DeviceFacts Device { get; set; } = new("Test bench", "Headless", 8192, 4, "Raster", Language);

    public string Clipboard { get; set; } = "";
    public List<string> OpenedUrls { get; } = [];
    public bool IsMinimized { get; private set; }
    public bool TakesText { get; private set; }
    public bool ShowsHand { get; private set; }
    public bool StaysAwake { get; private set; }
    public bool CanRemind { get; set; } = true;

    /// <summary>What the desktop is to show beside the game.</summary>
    public IReadOnlyList<PlannedReminder> PlannedReminders { get; private set; } = [];

    public void Report(PlatformEvent happened) => _events.Add(happened);

    public void Resize(Vector2I size) => Size = size;

    public void CollectEvents(List<PlatformEvent> into)
    {
        into.AddRange(_events);
        _events.Clear();
    }

    public void Minimize()
    {
        IsMinimized = true;
        Report(new PlatformEvent.Paused(true));
    }

    public void Restore()
    {
        IsMinimized = false;
        Report(new PlatformEvent.Paused(false));
    }

    public void ComeForward()
    {
        if (IsMinimized) Restore();
    }

    public void PointWithHand(bool on) => ShowsHand = on;
    public void KeepAwake() => StaysAwake = true;
    public void OpenUrl(string url) => OpenedUrls.Add(url);
    public void Copy(string text) => Clipboard = text;
    public string? Paste() => Clipboard;
    public void TypeText(bool on, Rect field) => TakesText = on;
    public void PlanReminders(IReadOnlyList<PlannedReminder> reminders) => PlannedReminders = reminders;
}
