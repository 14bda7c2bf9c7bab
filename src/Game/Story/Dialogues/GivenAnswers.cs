using System.Collections;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>
/// What the player has answered in dialogues, or found out by themselves. People come back to it long after: where a text has [[boat]], it
/// says what the player has called her.
/// </summary>
public sealed class GivenAnswers : Service
{
    private const string Prefix = "Answer";
    private const string Boat = "boat";

    private static readonly string[] BoatNames = ["dlg.1145_sail.answer.1", "dlg.1145_sail.answer.2", "dlg.1145_sail.answer.3"];

    [Inject] private readonly UnlockManager _unlockManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_unlockManager];

    /// <summary>Whoever has left the game before the end of a scene is asked once more, and then the new answer holds.</summary>
    /// <param name="answer">The player has chosen it.</param>
    /// <param name="choices">All that they could answer.</param>
    public void Note(ChoiceInfo answer, IEnumerable<ChoiceInfo> choices)
    {
        foreach (var other in choices.Where(choice => choice != answer)) _unlockManager.SetLocked(Prefix, other.TranslationKey);
        Note(answer.TranslationKey);
    }

    /// <param name="find">The key of what was said of it.</param>
    public void Note(string find)
    {
        _unlockManager.SetUnlocked(Prefix, find);
        NameBoat();
    }

    /// <param name="key">Of the answer's text, or of what was said of a find.</param>
    public bool Has(string key) => _unlockManager.IsUnlocked(Prefix, key);

    protected override IEnumerator InitializeManager()
    {
        NameBoat();
        SetManagerReady();
        yield break;
    }

    private void NameBoat() => _localizationManager.AddOrUpdateGlobalReplacement(Boat, BoatNames.FirstOrDefault(Has) ?? "told.boat");
}
