using BrindleCove.Game.Quests.Story;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Cheats;

public sealed class StoryLineTests
{
    /// <summary>Two openings that lead to the same house, a shed beside it, and a stranger who comes by himself.</summary>
    private static readonly (int Id, int Level, int[] Required)[] Quests =
    [
        (1, 0, []), (2, 0, [1]), (3, 0, [1]), (4, 0, [2, 3]), (5, 8, [4]), (6, 0, [5]), (7, 0, [4]), (20, 6, []), (21, 0, [20]),
    ];

    [Theory]
    [InlineData(1, 0, "")]
    [InlineData(4, 0, "1 2 3")] // both openings lie behind whoever comes to the house
    [InlineData(7, 0, "1 2 3 4")]
    [InlineData(6, 0, "1 2 3 4 7")] // it can't be reached at this level: all that can be done is
    [InlineData(6, 8, "1 2 3 4 5 7 20 21")]
    [InlineData(6, 0, "1 2 3 4 5 7", true)] // the stranger asks for his level all the same
    public void What_lies_behind_a_quest_is_done_in_order(int target, int level, string expected, bool isLevelIgnored = false)
    {
        var done = new StoryLine(Story(), level, isLevelIgnored).Before(target);
        Assert.Equal(expected, string.Join(' ', done.Select(item => item.QuestId)));
    }

    [Fact]
    public void The_story_ends_where_the_longest_way_leads() => Assert.Equal(6, StoryLine.EndOf(Story()));

    private static StoryQuestCollection Story()
    {
        var story = new StoryQuestCollection
        {
            StoryQuests =
                [.. Quests.Select(quest => new StoryQuestInfo {
                QuestId = quest.Id, RequiredLevel = quest.Level, RequiredQuestIds = [.. quest.Required], Tasks = [new()] })],
        };
        story.OnAfterDeserialize();
        return story;
    }
}
