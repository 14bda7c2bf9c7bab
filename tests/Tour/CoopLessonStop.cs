using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>Somebody follows the hand of the coop's lessons: what it points at must stay in sight.</summary>
public sealed class CoopLessonStop : ITourStop
{
    private const int MostDeeds = 40;
    private static readonly int[] Lessons = [21, 23, 25, 927];

    /// <summary>What earlier quests have brought by then: nest boxes and wood, and feed when the hens are there.</summary>
    private static readonly (int Quest, int Item, int Amount)[] Goods = [(21, 1130, 3), (21, 30, 12), (25, 160, 3)];

    public int Order => 705;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (Album.Size, "Base", 3));
        game.TapTitleAway();
        game.Reveal("AnimalBuilding_Poultry_1_1");
        game.Seconds(3);
        var (pupil, story, inventory) = (new Pupil(game), game.Get<IStoryQuestManager>(), game.Get<InventoryManager>());
        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        foreach (var quest in Lessons)
        {
            foreach (var (_, item, amount) in Goods.Where(goods => goods.Quest == quest))
                inventory.SetValue(ExchangeType.ResourceItem, item, amount);
            game.Reopen(quest);
            for (var deeds = 0; deeds < MostDeeds && !story.IsFinished(quest); deeds++)
            {
                game.Seconds(2);
                if (!game.Get<ITutorialManager>().IsAnyTutorialActive()) continue;
                album.Add(game, $"coop-lesson-{quest}");
                pupil.TryFollow();
            }
        }
    }
}
