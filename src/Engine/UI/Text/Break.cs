namespace BrindleCove.Engine.UI.Text;

/// <summary>Whether a line may end before a character.</summary>
internal enum Break : byte
{
    /// <summary>Not even in need: the character belongs to the one before.</summary>
    Never,

    /// <summary>Inside a word: only when the word alone is longer than a line.</summary>
    InNeed,
    Allowed,
    Forced,
}
