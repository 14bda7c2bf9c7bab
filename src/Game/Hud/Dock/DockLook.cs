namespace BrindleCove.Game.Hud.Dock;

/// <summary>What a button of the <see cref="ScreenDock"/> shows. A button that is off has no look at all.</summary>
public sealed record DockLook
{
    /// <summary>Until when the capsule below it counts down, in server seconds.</summary>
    public long? Until { get; init; }

    /// <summary>What stands on the capsule instead. Without either there is no capsule.</summary>
    public string? Text { get; init; }

    /// <summary>Why it can't be opened, as a tap on it says. Only locked ones have that.</summary>
    public string? Remark { get; init; }

    /// <summary>On the red badge; 0 for none.</summary>
    public int News { get; init; }

    /// <summary>Something can be taken.</summary>
    public bool Glows { get; init; }

    public bool IsLocked => Remark != null;

    /// <summary>It runs.</summary>
    /// <param name="until">0 for what has no clock.</param>
    /// <param name="news">On the badge.</param>
    /// <param name="glows">See <see cref="Glows"/>.</param>
    public static DockLook Now(long until = 0, int news = 0, bool glows = false) =>
        new() { Until = until > 0 ? until : null, News = news, Glows = glows };

    /// <summary>It begins then.</summary>
    public static DockLook Soon(long begin, string remark) => new() { Until = begin, Remark = remark };

    /// <summary>The player's level is too low, or results are being counted: a text says what he waits for.</summary>
    public static DockLook Waiting(string text, string remark) => new() { Text = text, Remark = remark };
}
