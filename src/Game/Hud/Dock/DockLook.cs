namespace BrindleCove.Game.Hud.Dock;

/// <summary>What a button of the <see cref="ScreenDock"/> shows. A button that is off has no look at all.</summary>
public sealed record DockLook
{
    /// <summary>When it ends, or begins where it is locked, in server seconds. The player reads "till Sunday".</summary>
    public long? Until { get; init; }

    /// <summary>What stands below its name instead.</summary>
    public string? Text { get; init; }

    /// <summary>Why it can't be opened, as a tap on it says. Only locked ones have that.</summary>
    public string? Remark { get; init; }

    /// <summary>So many things lie there for the player to take. Nothing else is worth a red badge.</summary>
    public int Gifts { get; init; }

    /// <summary>A gift is in reach.</summary>
    public bool Glows { get; init; }

    /// <summary>What they can spend there, such as tokens; none: nobody counts it.</summary>
    public int? Stock { get; init; }

    /// <summary>The bell doesn't come for it. It only lies there beside others.</summary>
    public bool IsAside { get; init; }

    public bool IsLocked => Remark != null;

    /// <summary>The feature runs.</summary>
    /// <param name="until">0 for what has no end.</param>
    /// <param name="gifts">See <see cref="Gifts"/>.</param>
    public static DockLook Now(long until = 0, int gifts = 0) => new() { Until = until > 0 ? until : null, Gifts = gifts };

    /// <summary>The feature begins at that time.</summary>
    public static DockLook Soon(long begin, string remark) => new() { Until = begin, Remark = remark };

    /// <summary>
    /// Locked, and nobody can say until when: the player's level is too low, or a result isn't there yet. The text says what they wait for,
    /// or is empty.
    /// </summary>
    public static DockLook Waiting(string text, string remark) => new() { Text = text, Remark = remark };
}
