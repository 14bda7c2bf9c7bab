/*
 * Starts a new game for each quest, jumps there, and takes a picture with the island's title card
 * and one after it was tapped away.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The names of the islands as the story leads there, with whoever is there by then.</summary>
public sealed class ArrivalStop : ITourStop
{
    private static readonly int[] FirstQuests = [2001, 2003, 2101, 3001, 3101, 3201, 3301];

    public int Order => 206;

    public void Visit(Album album)
    {
        foreach (var quest in FirstQuests)
        {
            using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (Album.Size, true));
            game.JumpTo(quest);
            var card = game.Get<MapDescriptorCinematic>();
            var seconds = 0;
            // Waits at most 40 seconds for the card, and hides windows that come by themselves on
            // the way.
            while (!card.IsWaitingForTouch && seconds++ < 40)
            {
                game.Seconds(1);
                if (game.Get<PopupManager>().Uppermost is { ComesByItself: true } greeting) game.Get<PopupManager>().Hide(greeting);
            }

            // Taken even if no card came, so that the album shows what was there instead; the
            // second picture is then left out.
            album.Add(game, $"arrival-{quest}-title");
            if (!card.IsWaitingForTouch) continue;
            game.TapTitleAway();
            album.Add(game, $"arrival-{quest}");
        }
    }
}
