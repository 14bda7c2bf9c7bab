/*
 * Turns a story quest into one for a single chest, lets the machine player at it while recording,
 * and checks that it gets past it without being stuck.
 */
using System.Text.Json.Nodes;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot;
using BrindleCove.Tools.Bot.Reports;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Bot;

public sealed class GiftTests
{
    /// <summary>It opens all chests in reach first, and waited half a minute for a quest that was done.</summary>
    [Fact]
    public void A_quest_for_a_chest_is_over_as_soon_as_that_is_open()
    {
        const int quest = 2103;
        using var game =
            TestGame.Start(options => (options.IsStaff, options.Content) = (true, content => content.ChangeTable("StoryQuests", table =>
        {
            // The task is changed in the table itself, through the content option.
            var task = table["StoryQuests"]!.AsArray().First(row => (int)row!["QuestId"]! == quest)!["Tasks"]![0]!;
            (task["Type"], task["Target"]) = ("ClearMapItem", 1);
            task["TaskParameters"] =
                JsonNode.Parse("""{ "KeyList": ["MapItemType", "MapItemSubType"], "ValueList": ["Chest", "Flotsam"] }""");
        })));
        game.JumpTo(quest);
        new Beachcomber(game).ListenToStory();
        game.Cheat<CheatAutoPlay>().ApplyCheat();
        game.Get<AutoPlayReportHandler>().StartRecording();
        game.Get<AutoPlayManager>().StartAutoPlay();
        // The wait is for the quest after this one, so the machine player must also have gone on.
        game.RunUntil(() => game.Get<IStoryQuestManager>().IsFinished(quest + 1), 120);
        // The report keeps earlier tips too, so a halt that was overcome later would still show,
        // as it would not in the last tip.
        Assert.DoesNotContain("Tool Stuck!", game.Get<AutoPlayReportHandler>().CreateReport(), StringComparison.Ordinal);
        Assert.Empty(game.Errors);
    }
}
