/*
 * Jumps to one quest at three window sizes, each in a new game, and pictures its card. The story
 * is listened to first, and the quest has to be in the list before its card can be opened.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.List;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>The card of a quest in a small and in a usual window.</summary>
public sealed class QuestCardStop : ITourStop
{
    private const int Stairs = 2002;
    private static readonly (int Width, int Height)[] Sizes = [(1280, 720), (1366, 768), (1920, 1080)];

    /// <summary>
    /// OffersStop has 720 too; the sort is stable, so the two stay in the order in which the
    /// assembly lists them.
    /// </summary>
    public int Order => 720;

    public void Visit(Album album)
    {
        foreach (var size in Sizes)
        {
            using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (size, true));
            game.JumpTo(Stairs);
            new Beachcomber(game).ListenToStory();
            game.RunUntil(() => game.Get<StoryQuestsArea>().GetQuestAreaItem(Stairs) != null, maxSeconds: 60);
            game.Seconds(4);
            game.Get<PopupManager>().HideActivePopups(); // the gift of the day
            game.Seconds(2);
            var quests = game.Get<StoryQuestsArea>();
            // The button is pressed only if the card is not open already.
            if (!quests.Details.Panel.IsShown()) quests.GetQuestAreaItem(Stairs)!.Parts.Button.OnSubmit();
            game.Seconds(2);
            album.Add(game, $"quest-card-{size.Width}x{size.Height}");
        }
    }
}
