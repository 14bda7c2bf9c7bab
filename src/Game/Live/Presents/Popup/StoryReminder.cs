using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>Tells whoever was away for long where the story waits for them. Nothing, once it is told.</summary>
public sealed class StoryReminder : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    public Label Text { get; set; } = null!; // set by the template

    protected override void OnEnable()
    {
        var next = _storyQuestsArea.GetSortedActiveQuests().FirstOrDefault(_storyAhead.Leads);
        Text.Object.SetActive(next != null);
        if (next?.GetQuestInfo() is not { } quest) return;
        Text.Text = _localizationManager.GetLocalizedString(
            "comeback.popup.story", "quest", _localizationManager.GetLocalizedString(quest.TranslationKey),
            "story", _localizationManager.GetLocalizedString(quest.GetStoryKey()));
    }
}
