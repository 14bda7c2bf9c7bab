using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>Tells whoever was away for long where the story waits for them. Nothing, once it is told.</summary>
public sealed class StoryReminder : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    public Label Text { get; set; } = null!; // set by the template

    protected override void OnEnable()
    {
        // What Odda's table asks for goes on beside the story for weeks.
        var next = _storyQuestsArea.GetSortedActiveQuests()
            .FirstOrDefault(quest => !_storyQuestManager.DoesQuestModelHaveTaskType(quest, TaskType.CompleteMergeOrder));
        Text.Object.SetActive(next != null);
        if (next?.GetQuestInfo().TranslationKey is not { } key) return;
        Text.Text = _localizationManager.GetLocalizedString(
            "comeback.popup.story", "quest", _localizationManager.GetLocalizedString(key), "story",
            _localizationManager.GetLocalizedString(key + ".story"));
    }
}
