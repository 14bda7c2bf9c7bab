namespace BrindleCove.Game.Common.Hints;

/// <summary>Knows what lies about on the islands.</summary>
public interface IGoodsFinder
{
    /// <summary>The player could clear something for them, and nothing that the story holds back stands before it.</summary>
    bool LiesInReach(int goods);
}
