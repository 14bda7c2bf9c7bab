using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>What the player has called the little boat. Lines say it where they have [[boat]].</summary>
public sealed class BoatName
{
    private const string Place = "boat";

    private static readonly string[] Answers = ["dlg.1145_sail.answer.1", "dlg.1145_sail.answer.2", "dlg.1145_sail.answer.3"];

    [Inject] private readonly GivenAnswers _givenAnswers = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>What is said there, with her name in it.</summary>
    public string FillIn(string key) => _localizationManager.GetLocalizedString(key, Place, Current);

    private string Current => _localizationManager.GetLocalizedString(Answers.FirstOrDefault(_givenAnswers.Has) ?? "told.boat");
}
