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
    [InlineData(992, "PlaceDecorationTutorial")]
    public void Whoever_follows_the_hand_learns_a_new_building(int quest, string lesson)
    {
        using var game = new TradeGame();
        game.MendAll();
        foreach (var decoration in (int[])[2002, 2003]) game.Set(ExchangeType.DecorationItem, decoration, 1);
        Open(game, quest);
        game.Whole.RunUntil(() => Current(game) == lesson, maxSeconds: 30, "the lesson begins");
        var pupil = new Pupil(game.Whole);
        pupil.Learn(quest);
        for (var deeds = 0; deeds < 15 && game.Get<ITutorialManager>().IsAnyTutorialActive(); deeds++)
        {
            game.Whole.Seconds(1.5f);
            if (!pupil.TryFollow()) game.Whole.Press(Key.Enter); // gifts have a button of their own
        }

        game.Whole.RunUntil(() => Current(game) == null, maxSeconds: 20, "the lesson lets go");
        Assert.Empty(game.Whole.Errors);
    }

    private static string? Current(TradeGame game) => game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    /// <summary>As if the story had come so far.</summary>
    private static void Open(TradeGame game, int quest)
    {
        var story = game.Get<IStoryQuestManager>();
        ((ISet<int>)story.GetFinishedQuestsIds()).Remove(quest);
        story.CheckNewQuests();
    }
}
