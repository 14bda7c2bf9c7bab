using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What the player has answered in dialogues, or found out by themselves. People come back to it long after.</summary>
public sealed class GivenAnswers
{
    private const string Prefix = "Answer";

    [Inject] private readonly UnlockManager _unlockManager = null!;

    /// <summary>Whoever has left the game before the end of a scene is asked once more, and then the new answer holds.</summary>
    /// <param name="answer">The player has chosen it.</param>
    /// <param name="choices">All that they could answer.</param>
    public void Note(ChoiceInfo answer, IEnumerable<ChoiceInfo> choices)
    {
        foreach (var other in choices.Where(choice => choice != answer)) _unlockManager.SetLocked(Prefix, other.TranslationKey);
        Note(answer.TranslationKey);
    }

    /// <param name="find">The key of what was said of it.</param>
    public void Note(string find) => _unlockManager.SetUnlocked(Prefix, find);

    /// <param name="key">Of the answer's text, or of what was said of a find.</param>
    public bool Has(string key) => _unlockManager.IsUnlocked(Prefix, key);
}
