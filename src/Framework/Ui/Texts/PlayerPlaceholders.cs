namespace BrindleCove.Framework.Ui.Texts;

/// <summary>
/// The placeholders for what players write themselves. What they type is never filled and never markup, or a name could show what it
/// shouldn't.
/// </summary>
public static class PlayerPlaceholders
{
    /// <summary>Of whoever plays here. Any text can use it.</summary>
    public const string OwnName = "PlayerName";
    public const string Name = "Player";
    public const string BannedName = "bannedName";

    internal static readonly string[] All = [OwnName, Name, BannedName];
}
