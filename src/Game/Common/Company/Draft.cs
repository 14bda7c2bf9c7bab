namespace BrindleCove.Game.Common.Company;

/// <summary>
/// What the player has written and nobody has got yet. What couldn't be sent stands before what they have written since, one after the
/// other.
/// </summary>
/// <param name="separator">Between two of them.</param>
public sealed class Draft(string separator)
{
    /// <summary>How the text begins since something couldn't be sent, until the player sends or changes that.</summary>
    private string _takenBack = "";

    public string Text
    {
        get;
        set
        {
            field = value;
            if (!value.StartsWith(_takenBack, StringComparison.Ordinal)) _takenBack = "";
        }
    } = "";

    public void TakeBack(string words)
    {
        var since = Text[_takenBack.Length..].TrimStart();
        _takenBack = Join(_takenBack, words);
        Text = Join(_takenBack, since);
    }

    public string Join(params IEnumerable<string?> parts) => string.Join(separator, parts.Where(part => !string.IsNullOrEmpty(part)));
}
