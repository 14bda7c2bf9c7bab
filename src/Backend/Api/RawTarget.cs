namespace BrindleCove.Backend.Api;

/// <summary>
/// A path cut into its segments before they are decoded, each once: names may hold "/" and "+", which the usual readers
/// of addresses confuse.
/// </summary>
internal sealed class RawTarget
{
    private readonly Dictionary<string, string> _query = [];

    public RawTarget(string target)
    {
        var parts = target.Split('?', 2);
        Segments = parts[0].StartsWith('/') ? [.. parts[0][1..].Split('/').Select(Uri.UnescapeDataString)] : [];
        if (parts.Length == 1) return;
        foreach (var pair in parts[1].Split('&'))
        {
            var sides = pair.Split('=', 2);
            _query[Uri.UnescapeDataString(sides[0])] = sides.Length == 1 ? "" : Uri.UnescapeDataString(sides[1]);
        }
    }

    public string[] Segments { get; }

    public string? Query(string name) => _query.GetValueOrDefault(name);
}
