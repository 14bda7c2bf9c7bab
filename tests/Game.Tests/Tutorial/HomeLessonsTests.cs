using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Game.Tests.Tutorial;

public class HomeLessonsTests
{
    /// <summary>What the lessons need that other quests have brought by then.</summary>
    private static readonly Dictionary<int, (int Item, int Amount)[]> Goods = new()
    {
        [21] = [(1130, 3), (30, 12)],
        [13] = [(1140, 2)],
        [24] = [(80, 3)],
        [25] = [(160, 3)],
        [854] = [(1110, 3), (1120, 2), (1100, 10)],
    };

    [Theory]
    [InlineData("AnimalBuilding_Poultry_1_1", 21, 23, 25, 927, 928)]
    [InlineData("ProductionBuilding_Watermill_1_1", 13, 24)]
    [InlineData("SailBuilding_Sail_1_1", 854, 41)]
    public void Whoever_follows_the_hand_learns_all_about_a_building(string building, params int[] quests) => Learn(building, quests, isKilled: false);

    [Theory]
    [InlineData("AnimalBuilding_Poultry_1_1", 21, 23, 25, 927, 928)]
    [InlineData("ProductionBuilding_Watermill_1_1", 13, 24)]
    [InlineData("SailBuilding_Sail_1_1", 854, 41)]
    public void A_lesson_goes_on_after_the_game_was_killed(string building, params int[] quests) => Learn(building, quests, isKilled: true);

    private static void Learn(string building, int[] quests, bool isKilled)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 4));
        game.TapTitleAway();
        game.Reveal(building);
        game.Seconds(3);
        var pupil = new Pupil(game);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        foreach (var quest in quests)
        {
            foreach (var (item, amount) in Goods.GetValueOrDefault(quest, [])) game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, item, amount);
            var story = game.Get<IStoryQuestManager>();
            ((ISet<int>)story.GetFinishedQuestsIds()).Remove(quest);
            story.CheckNewQuests();
            if (isKilled) pupil.KillInLesson(quest);
            pupil.Learn(quest);
        }

        pupil.FollowToEnd();
        Assert.Empty(game.Errors);
    }
}
