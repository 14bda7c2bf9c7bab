/*
 * Carries the bodies of score calls: points to add go out, and a flag or a list of scores comes
 * back.
 */
namespace BrindleCove.Framework.Backend.Services.ScoreService;

public sealed class LeaderboardScoreRequest
{
    /// <summary>Added to what they have.</summary>
    public int score { get; set; }
    public string? tag { get; set; }
}

public sealed class ScoreUpdateResponse
{
    public bool updated { get; set; }
}

public sealed class ScoresResponse
{
    public List<Score>? scores { get; set; }
}

public sealed class Score
{
    public string? lid { get; set; }
    /// <summary>
    /// Null if the answer names none, which differs from 0 points.
    /// </summary>
    public int? score { get; set; }
    public string? tag { get; set; }
    public string? uid { get; set; }
}
