using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What the player has answered in dialogues. People come back to it long after.</summary>
public sealed class GivenAnswers
{
    private const string Prefix = "Answer";

    [Inject] private readonly UnlockManager _unlockManager = null!;

    public void Note(ChoiceInfo answer) => _unlockManager.SetUnlocked(Prefix, answer.TranslationKey);

    /// <param name="key">Of the answer's text.</param>
    public bool Has(string key) => _unlockManager.IsUnlocked(Prefix, key);
}
