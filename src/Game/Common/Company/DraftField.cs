namespace BrindleCove.Game.Common.Company;

/// <summary>
/// A field for drafts that may be longer than it takes. What it has no room for comes as soon as the player has sent or taken out what
/// stands before it.
/// </summary>
public sealed class DraftField(InputField input)
{
    private string _rest = "";

    /// <summary>All of it, with what the player has changed.</summary>
    public string Text => (input.Text + _rest).TrimStart();

    /// <summary>What follows these words. All of it, if it no longer begins with them.</summary>
    public string After(string? words) =>
        words != null && input.Text.StartsWith(words, StringComparison.Ordinal) ? (input.Text[words.Length..] + _rest).TrimStart() : Text;

    public void Show(string draft)
    {
        input.SetQuietly(draft);
        _rest = draft[input.Text.Length..];
    }
}
