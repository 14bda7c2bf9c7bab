namespace BrindleCove.Backend.Api;

/// <summary>Who may call.</summary>
internal enum Access
{
    Anybody,

    /// <summary>The game itself, before it has a player.</summary>
    Game,

    Player,

    /// <summary>The player whom the path names under "me".</summary>
    Owner,
}

/// <param name="Pattern">Segments in braces take any text and are handed on by their names.</param>
internal sealed record ApiRoute(string Method, string Pattern, Access Access, Func<Call, Outcome> Answer)
{
    private readonly string[] _segments = Pattern[1..].Split('/');

    /// <summary>False for calls that only make sense alone.</summary>
    public bool MayBeBatched { get; init; } = true;

    /// <summary>
    /// Repeated requests get the first answer again, if the call writes. False where that holds what mustn't be kept; such a call may as
    /// well run again.
    /// </summary>
    public bool IsRemembered { get; init; } = true;

    public bool Writes => Method != "GET";

    /// <summary>The named segments, or none if this isn't the route.</summary>
    public Dictionary<string, string>? Match(string method, string[] segments)
    {
        if (method != Method || segments.Length != _segments.Length) return null;
        var names = new Dictionary<string, string>();
        for (var i = 0; i < segments.Length; i++)
        {
            if (_segments[i].StartsWith('{')) names.Add(_segments[i][1..^1], segments[i]);
            else if (_segments[i] != segments[i]) return null;
        }
        return names;
    }
}
