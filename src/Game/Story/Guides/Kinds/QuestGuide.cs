using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to a quest of a list.</summary>
public abstract class QuestGuide : Guide
{
    public int QuestID { get; protected set; }

    protected abstract BaseQuestsArea Area { get; }

    protected override void Show()
    {
        if (Area.GetQuestAreaItem(QuestID) is not { } row)
        {
            Cancel();
            return;
        }

        Area.Rows.BringIntoView(row);
        Pictures.SetUIArrow(row.Rect(), -90, new(0.6f, 0), () =>
        {
            Area.ShowDetails(row.GetModel());
            Complete();
        });
        Listen<AnyStoryQuestFinishedSignal>(CancelIfDone);
        ListenSoon(() =>
        {
            Listen<HudTouchUpSignal>(Cancel);
            Listen<MapItemTouchSuccessSignal>(Cancel);
            Listen<GroundTouchSuccessSignal>(Cancel);
            Listen<StoryQuestScrollStartedSignal>(Cancel);
        });
    }

    /// <summary>Its row leaves, and may be another quest's a moment later.</summary>
    private void CancelIfDone()
    {
        if (Area.IsQuestCompleted(QuestID)) Cancel();
    }
}
