using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Idle;

/// <summary>On the map the hand taps the first quest.</summary>
public sealed class IdleGuideMainSceneHandler : IIdleGuideHandler
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;
    [Inject] private readonly QuestStage _stage = null!;
    [Inject(Id = IdleGuideManager.Hand)] private readonly TutorialHandController _hand = null!;

    private bool _isCanceled;

    public int Priority => 10;

    /// <summary>While a quest lies open, another tap would only close it.</summary>
    public bool CanActivate() =>
        !_popupManager.IsAnyPopupOpen() && _storyQuestsArea.IsShown() && !_stage.IsTaken && !_storyQuestsArea.Details.Panel.IsShown()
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
        if (_storyQuestsArea.GetQuestAreaItem(first.GetQuestInfo().QuestId) is not { } row) return;
        _hand.AnimateShow(row.Transform, -135, 0);
        _hand.AnimateTap();
    }
}
