/*
 * Pictures the signpost's window twice in one game, before the last quest and after the story has
 * run out. Between the two, the quests still open are finished one by one through the quest
 * manager.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Teasers;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>What the signpost says where the story ends: what there is to do before its last quest, and after it.</summary>
public sealed class SignpostStop : ITourStop
{
    private const int LastQuest = 2064;

    public int Order => 550;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.Picture) = (true, Album.Size));
        game.JumpTo(LastQuest);
        Show(game, album, "signpost-story");

        var story = game.Get<StoryQuestManager>();
        // The open quests are asked for anew on each pass, since finishing one can open another.
        // The loop ends when none is left.
        while (game.Get<StoryAhead>().Open.FirstOrDefault() is { } quest)
        {
            story.FinishQuest(story.GetStoryQuestModel(quest.QuestId)!);
            story.CheckNewQuests();
            game.Seconds(5);
        }

        Show(game, album, "signpost-end");
    }

    private static void Show(TestGame game, Album album, string name)
    {
        // The story is heard out and other windows are hidden first, so that the signpost's window
        // stands alone.
        new Beachcomber(game).ListenToStory();
        var popups = game.Get<PopupManager>();
        popups.HideActivePopups();
        game.Seconds(2);
        popups.Show<TeaserPopup>();
        game.Seconds(2);
        album.Add(game, name);
    }
}
