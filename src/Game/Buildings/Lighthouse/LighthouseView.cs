using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Lighthouse;

/// <summary>What one sees from above. It changes as the story goes on.</summary>
public sealed class LighthouseView
{
    /// <summary>After these quests there is something new to see, the latest first.</summary>
    private static readonly (int Quest, string Text)[] Sights =
    [
        (QuestOfBook, "lighthouse.view.lent"),
        (2041, "lighthouse.view.lights"),
        (2030, "lighthouse.view.keeper"),
    ];

    /// <summary>With it the keepers' book comes home.</summary>
    private const int QuestOfBook = 2046;

    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public string Describe() => _localizationManager.GetLocalizedString(
        Array.Find(Sights, sight => _storyQuestManager.IsFinished(sight.Quest)).Text ?? "lighthouse.view.fog");

    /// <summary>Nothing before it is there.</summary>
    public string ReadBook() =>
        _storyQuestManager.IsFinished(QuestOfBook) ? _localizationManager.GetLocalizedString("lighthouse.book") : "";
}
