using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>On the map the hand taps the first quest, up to a level that the settings name.</summary>
public sealed class IdleGuideMainSceneHandler : IIdleGuideHandler
{
    private const string MaxLevelKey = "idle.guide.quests.max.level";

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;
    [Inject] private readonly QuestStage _stage = null!;
    [Inject] private readonly IdleGuideHandController _idleGuideHandController = null!;

    private bool _isCanceled;

    public IdleGuideType IdleGuideType => IdleGuideType.Main;

    /// <summary>
    /// While a quest lies open, another tap would only close it. Whoever is led by an arrow has followed the hand already.
    /// </summary>
    public bool CanActivate() =>
        _levelManager.GetLevel() <= _configurationManager.GetIntConfiguration(MaxLevelKey, 999)
        && _stage.IsFreeForNews && !_guideManager.IsAnyGuideActive() && _storyQuestsArea.IsShown()
        && !_storyQuestsArea.Details.Panel.IsShown()
        && _storyQuestsArea.GetSortedActiveQuests().Count > 0;

    public void StartGuide()
    {
        _isCanceled = false;
        _storyQuestsArea.GoTopOfTheQuests(ShowGuideOnQuests);
    }

    public void EndGuide() => _isCanceled = true;

    private void ShowGuideOnQuests()
    {
        if (_isCanceled || !CanActivate() || _storyQuestsArea.GetSortedActiveQuests() is not [var first, ..]) return;
        if (_storyQuestsArea.GetQuestAreaItem(first.GetQuestInfo().QuestId) is { } row) _idleGuideHandController.AnimateTap(row.Transform);
    }
}
