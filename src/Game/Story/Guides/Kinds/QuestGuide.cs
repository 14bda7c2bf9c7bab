/*
 * Scrolls a quest list to the row of QuestID and sets an arrow there, whose callback opens the
 * quest's details and completes the guide. Derived classes supply the list and must set QuestID
 * before StartGuide. Touches elsewhere cancel it, as does the end of that quest.
 */
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to a quest of a list.</summary>
public abstract class QuestGuide : Guide
{
    public int QuestID { get; protected set; }

    protected abstract BaseQuestsArea GetQuestArea();

    protected override void Show()
    {
        // Nothing has been drawn or subscribed yet, so cancelling is enough.
        if (GetQuestArea().GetQuestAreaItem(QuestID) is not { } row)
        {
            CancelGuide();
            return;
        }

        GetQuestArea().Rows.BringIntoView(row);
        Pictures.SetUIArrow(row.Rect(), -90, new(0.6f, 0), () =>
        {
            GetQuestArea().ShowDetails(row.GetModel());
            Complete();
        });
        Listen<AnyStoryQuestFinishedSignal>(CancelIfDone);
        ListenSoon(() =>
        {
            Listen<HudTouchUpSignal>(CancelGuide);
            Listen<MapItemTouchSuccessSignal>(CancelGuide);
            Listen<GroundTouchSuccessSignal>(CancelGuide);
            Listen<StoryQuestScrollStartedSignal>(CancelGuide);
        });
    }

    /// <summary>Its row leaves, and may be another quest's a moment later.</summary>
    private void CancelIfDone()
    {
        // The signal tells of any quest; only this one counts.
        if (GetQuestArea().IsQuestCompleted(QuestID)) CancelGuide();
    }
}
