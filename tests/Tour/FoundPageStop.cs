/*
 * Jumps to a point in the story, has two found things read as letters, and then pages through the
 * told lines of the next quest. Speech and open popups are cleared first, so that the letter's
 * popup is the one in the picture. Both halves use the same game.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;

namespace BrindleCove.Tour;

/// <summary>The book in which found letters are read, and read again.</summary>
public sealed class FoundPageStop : ITourStop
{
    private const int Footprints = 2102;

    public int Order => 725;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.IsStaff) = (Album.Size, true));
        game.JumpTo(Footprints);
        game.TapTitleAway();
        new Beachcomber(game).ListenToStory();
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(2);
        var letters = game.Get<LetterReader>();
        foreach (var kind in (string[])["LogBook", "CampTent"])
        {
            // First takes the earliest map item of that subtype and throws if the map has none.
            letters.Take(game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
                .First(item => item.Definition.ItemSubType == kind).Definition);
            game.RunUntil(() => game.IsShown(nameof(FoundPagePopup)));
            game.Seconds(1.5f);
            album.Add(game, "found-" + kind);
            game.Get<PopupManager>().HideActivePopups();
            // One second after closing, the page is still on its way; the two seconds after the
            // picture let it arrive before the next letter is taken.
            game.Seconds(1);
            album.Add(game, "found-flies");
            game.Seconds(2);
        }

        // Looks up quest 2103, the one after Footprints.
        game.Get<PopupManager>().Show(new ToldPopupData(
            game.Get<ToldLines>().FindFor(game.Get<IStoryQuestManager>().GetStoryQuestInfo(Footprints + 1)!)));
        game.Seconds(1);
        album.Add(game, "told");
        // Pages on until Next is no longer shown, so the number of pictures follows the length of
        // the text.
        while (game.IsShown("Next"))
        {
            game.TapIn(nameof(ToldPopup), "Next");
            game.Seconds(0.5f);
            album.Add(game, "told-next");
        }
    }
}
