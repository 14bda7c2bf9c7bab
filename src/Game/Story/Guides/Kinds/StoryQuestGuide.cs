/*
 * Hands the story quest list and a quest id to the base guide; Init must precede StartGuide, which
 * looks up that row.
 */
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to a step of the story.</summary>
public sealed class StoryQuestGuide : QuestGuide
{
    [Inject] private readonly StoryQuestsArea _storyQuestsArea = null!;

    protected override BaseQuestsArea GetQuestArea() => _storyQuestsArea;

    public StoryQuestGuide Init(int questId)
    {
        QuestID = questId;
        return this;
    }
}
