using System.Collections;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot.Quests;

/// <summary>Fetches what finished jobs of an event bring, now and then and at the end.</summary>
public sealed class EventPay
{
    private const int CLAIM_PERIOD = 5;
    private const float SecondsToOpen = 1.25f;
    private const float SecondsForEach = 0.5f;

    [Inject] private readonly AutoPlayPopupHandler _popupHandler = null!;
    [Inject] private readonly EventArea _eventArea = null!;
    [Inject] private readonly EventQuests _eventQuests = null!;

    private int _finishedEventQuestAmount;

    public void CountQuest() => _finishedEventQuestAmount++;

    /// <summary>It is time to look, though the island isn't done with.</summary>
    public bool IsDue => _finishedEventQuestAmount > 0 && _finishedEventQuestAmount % CLAIM_PERIOD == 0 && IsAnyLeft;

    public bool IsAnyLeft => _eventQuests.GetPopupQuestsInState(QuestState.Finished).Any();

    /// <summary>In the window of the event. Nothing happens if it doesn't open.</summary>
    public IEnumerator Claim()
    {
        _popupHandler.SetExpectedPopupType(typeof(EventPopup));
        _eventArea.Parts.Button.Clicked.Invoke();
        yield return Wait.Seconds(SecondsToOpen);
        if (_popupHandler.ActiveAutoPlayRelatedPopup is not EventPopup popup) yield break;
        foreach (var row in popup.GetFilteredActiveItems().Where(row => row.QuestModel.State == QuestState.Finished))
        {
            row.Parts.SendButton.Clicked.Invoke();
            yield return Wait.Seconds(SecondsForEach);
        }

        while (popup.IsAlive() && !popup.CanClose) yield return null; // pay is on its way
        yield return _popupHandler.HideActiveAutoPlayPopupRoutine();
    }
}
