using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to a quest of the list.</summary>
public sealed class StoryQuestGuide : Guide
{
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    public int QuestID { get; private set; }

    public StoryQuestGuide Init(int questId)
    {
        QuestID = questId;
        return this;
    }

    protected override void Show()
    {
        if (_storyQuestsArea.GetQuestAreaItem(QuestID) is not { } row)
        {
            Cancel();
            return;
        }

        _storyQuestsArea.Rows.BringIntoView(row);
        Pictures.SetUIArrow(row.Rect(), -90, new(0.6f, 0), () =>
        {
            _storyQuestsArea.ShowDetails(row.GetModel());
            Complete();
        });
        ListenSoon(() =>
        {
            Listen<HudTouchUpSignal>(Cancel);
            Listen<MapItemTouchSuccessSignal>(Cancel);
            Listen<GroundTouchSuccessSignal>(Cancel);
            Listen<StoryQuestScrollStartedSignal>(Cancel);
        });
    }
}
