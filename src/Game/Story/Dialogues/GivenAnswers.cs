using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What the player has answered in dialogues, or found out by themselves. People come back to it long after.</summary>
public sealed class GivenAnswers
{
    private const string Prefix = "Answer";

    [Inject] private readonly UnlockManager _unlockManager = null!;

    public void Note(ChoiceInfo answer) => Note(answer.TranslationKey);

    /// <param name="find">The key of what was said of it.</param>
    public void Note(string find) => _unlockManager.SetUnlocked(Prefix, find);

    /// <param name="key">Of the answer's text, or of what was said of a find.</param>
    public bool Has(string key) => _unlockManager.IsUnlocked(Prefix, key);
}
