using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>One thing after the other that the quest asks for: clear this, mend that.</summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quest">What it is about.</param>
/// <param name="words">Said beside what is to be cleared.</param>
/// <param name="buildingWords">Said in the window of a ruin.</param>
/// <param name="speaker">Who says it.</param>
public abstract class ErrandLesson(
    string lockName, int quest, string? words = null, string? buildingWords = null, BubbleCharacter speaker = BubbleCharacter.Arlen)
        : GuidedLesson(lockName, quest)
{
    /// <summary>What people say about it comes before its rewards, and so before the end of its celebration.</summary>
    protected override bool IsOver => base.IsOver || (Quest == null && IsSceneNext);

    /// <summary>Without a word it only says where, and the quest does that, too.</summary>
    protected override bool IsUnderstood => words == null && buildingWords == null;

    protected override Prompt? Next()
    {
        if (Goal is not { } item) return null;
        var isRuin = IsRuin(item);
        var prompt = isRuin ? Mend(item) : Clear(item);
        return (isRuin ? (prompt?.Window == null ? null : buildingWords) : words) is { } said ? prompt?.Says(speaker, said) : prompt;
    }
}
