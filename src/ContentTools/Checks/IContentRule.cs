namespace BrindleCove.ContentTools.Checks;

/// <summary>
/// Something that must hold for the content, so that the game neither breaks nor leaves a player stuck. Every class that
/// implements it takes part; it needs a constructor without parameters.
/// </summary>
public interface IContentRule
{
    IEnumerable<Mistake> Check(GameContent content);
}

/// <summary>
/// Plays through the story, once on each opening path, which takes tables in which all names lead somewhere: it comes after the other
/// rules.
/// </summary>
public interface IPlayedRule : IContentRule;
