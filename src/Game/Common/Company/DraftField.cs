namespace BrindleCove.Game.Common.Company;

/// <summary>
/// A field for drafts that may be longer than it takes. What it has no room for comes as soon as the player has sent or taken out what
/// stands before it.
/// </summary>
public sealed class DraftField(InputField input)
{
    private string _rest = "";

    /// <summary>What isn't seen yet.</summary>
    public string Rest => _rest.TrimStart();

    /// <summary>All of it, with what the player has changed.</summary>
    public string Text => (input.Text + _rest).TrimStart();

    public void Show(string draft)
    {
        input.SetQuietly(draft);
        _rest = draft[input.Text.Length..];
    }
}
