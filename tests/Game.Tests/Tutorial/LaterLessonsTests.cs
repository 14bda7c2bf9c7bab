using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Moments;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Tests.Buildings;
using BrindleCove.Game.Tutorial;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class LaterLessonsTests
{
    [Theory]
    [InlineData(356, "TavernTutorial")]
    [InlineData(37, "FurnaceTutorial")]
    [InlineData(289, "CargoPortTutorial")]
    public void Whoever_follows_the_hand_learns_a_new_building(int quest, string lesson)
    {
        using var game = new TradeGame();
        game.MendAll();
        Learn(game.Whole, quest, lesson);
    }

    [Theory]
    [InlineData("Base", 992, "PlaceDecorationTutorial", "DecorationSlot_LampStand_1_1")]
    [InlineData("TreasureIsland", 85, "PlaceDecorationTutorial", "Rock_Rockfall_2_1")]
    [InlineData("TreasureIsland", 956, "DynamiteTutorial", "Rock_Rockfall_2_1", "Rock_Rockfall_2_2", "Rock_Rockfall_2_3")]
    public void Whoever_follows_the_hand_learns_it_on_the_island(string island, int quest, string lesson, string goal, params string[] others)
    {
        using var game = TestGame.Start(options => (options.Island, options.Content) = (island, content => content.LiftFog(island)));
        game.TapTitleAway();
        game.Reveal(goal, others);
        foreach (var decoration in (int[])[2002, 2003]) game.Get<InventoryManager>().SetValue(ExchangeType.DecorationItem, decoration, 1);
        Learn(game, quest, lesson);
    }

    private static void Learn(TestGame game, int quest, string lesson)
    {
        Open(game, quest);
        game.RunUntil(() => Current(game) == lesson, maxSeconds: 30, "the lesson begins");
        var pupil = new Pupil(game);
        pupil.Learn(quest);
        pupil.FollowToEnd();
        Assert.Empty(game.Errors);
    }

    private static string? Current(TestGame game) => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    /// <summary>As if the story had come so far.</summary>
    private static void Open(TestGame game, int quest)
    {
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(quest);
        story.CheckNewQuests();
    }
}
