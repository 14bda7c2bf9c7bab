/*
 * Gives a player all the goods for a ruin, reopens its quest and lets a pupil follow the lesson,
 * for two ruins in two games. One picture name serves all steps of a lesson, and another shows how
 * it ended.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>Somebody holds all that a ruin needs, waits, and follows the hand.</summary>
public sealed class RuinLessonStop : ITourStop
{
    /// <summary>
    /// With two seconds before each look, 40 looks are at least 80 game seconds, so a lesson that
    /// never comes cannot hold up the tour.
    /// </summary>
    private const int MostLooks = 40;

    public int Order => 707;

    public void Visit(Album album)
    {
        Mend(album, 2002, "RestorableBuilding_StoneStairs_1_1");
        Mend(album, 2005, "RestorableBuilding_Jetty_1_1");
    }

    private static void Mend(Album album, int quest, string ruin, params string[] before)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (Album.Size, "Base", 7));
        game.TapTitleAway();
        game.Reveal(ruin, before);
        game.Seconds(3);
        var (pupil, listener, story, inventory) =
            (new Pupil(game), new Beachcomber(game), game.Get<IStoryQuestManager>(), game.Get<InventoryManager>());
        inventory.SetValue(ExchangeType.Score, ScoreType.Coin, 500);
        foreach (var item in (int[])[10, 30, 60, 1100, 1110, 1120]) inventory.SetValue(ExchangeType.ResourceItem, item, 30);
        game.Reopen(quest);
        // Until a lesson has begun, a look without one goes to the story, which may have to be
        // heard first. Once it has begun, the first look without one means that it is over.
        var isLed = false;
        for (var looks = 0; looks < MostLooks && !story.IsFinished(quest); looks++)
        {
            game.Seconds(2);
            if (game.Get<ITutorialManager>().IsAnyTutorialActive())
            {
                isLed = true;
                album.Add(game, $"ruin-lesson-{quest}");
                pupil.TryFollow();
            }
            else if (isLed) break;
            else listener.ListenToStory();
        }

        game.Seconds(3);
        album.Add(game, $"ruin-lesson-{quest}-after");
    }
}
