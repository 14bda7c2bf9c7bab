/*
 * Checks the order in which the active quests are listed, on the home island and on another one.
 * Three quests are added to the StoryQuests table before the game starts, and the sorted list must
 * then hold exactly these in the expected order. They stand in the table as Far, Home, Ship, which
 * is neither of the expected orders, so an unsorted list would fail.
 */
using System.Text.Json.Nodes;
using BrindleCove.Game.Quests.List;

namespace BrindleCove.Game.Tests.Quests;

public sealed class QuestOrderTests
{
    private const int Far = 99001, Home = 99002, Ship = 99003;

    private const string Quests = """
        [{"QuestId":99001,"MapIndex":"TreasureIsland","TranslationKey":"Far","Tasks":[{"TaskId":1,"Type":"ClearAnyMapItem","Target":9,
          "TaskParameters":{"KeyList":["MapIndex"],"ValueList":["TreasureIsland"]}}]},
        {"QuestId":99002,"MapIndex":"Base","TranslationKey":"Home","Tasks":[{"TaskId":1,"Type":"ClearAnyMapItem","Target":9,
          "TaskParameters":{"KeyList":["MapIndex"],"ValueList":["Base"]}}]},
        {"QuestId":99003,"MapIndex":"Base","TranslationKey":"Ship","Tasks":[{"TaskId":1,"Type":"UpgradeSail","Target":99,
          "TaskParameters":{"KeyList":["MapIndex","MapItemType","MapItemSubType"],"ValueList":["Base","SailBuilding","Sail"]}}]}]
        """;

    [Theory]
    [InlineData("Base", Ship, Home, Far)]
    [InlineData("TreasureIsland", Far, Ship, Home)]
    public void Quests_of_this_island_come_first_and_the_ship_before_all_others_at_home(string island, params int[] expected)
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = (island,
            content => content.ChangeTable("StoryQuests", table =>
            {
                // A JsonNode can have only one parent, and these already belong to the parsed
                // array, so each is cloned before it is added.
                foreach (var quest in JsonNode.Parse(Quests)!.AsArray()) table["StoryQuests"]!.AsArray().Add(quest!.DeepClone());
            })));
        game.Seconds(5);
        Assert.Equal(expected, game.Get<StoryQuestsArea>().GetSortedActiveQuests().Select(quest => quest.GetQuestInfo().QuestId));
    }
}
