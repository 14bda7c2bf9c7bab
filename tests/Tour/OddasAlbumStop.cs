/*
 * Leads one game through a few story quests to the merge table and opens the album beside it. The
 * first time the jigsaw is laid out and left through the skip button; the second time it is put
 * together and its reward collected. Waits on popups opening or closing stand between the steps,
 * since a tap needs its window to be there.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Jigsaw;
using BrindleCove.Game.Quests.Story;
using BrindleCove.MergeGame.Board;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The album beside the merge table: a page that waits, and one that the player works for.</summary>
public sealed class OddasAlbumStop : ITourStop
{
    public int Order => 701;

    public void Visit(Album album)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island) = (Album.Size, "Base"));
        game.TapTitleAway();
        // The quests are finished by cheat, and the check for new ones follows once, when all four
        // are done.
        foreach (var quest in new[] { 992, 2251, 2252, 2253 }) game.Get<StoryQuestManager>().FinishQuestCheat(quest);
        game.Get<StoryQuestManager>().CheckNewQuests();
        game.Seconds(3);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        // The lesson is played through before the album button is used.
        game.PlayMergeLesson();
        game.Seconds(5);
        album.Add(game, "table");
        game.Tap("AlbumButton");
        game.Seconds(1);
        album.Add(game, "pages");
        game.Tap("LayPage");
        game.RunUntil(() => !game.Get<PopupManager>().IsOpen<AlbumPopup>());
        game.Seconds(4);
        album.Add(game, "jigsaw");
        game.Tap("SkipButton");
        game.Seconds(0.7f);
        album.Add(game, "left");

        game.Tap("AlbumButton");
        game.Seconds(1);
        game.Tap("LayPage");
        // The jigsaw must be open by now, because the puzzle is looked up in the scene right
        // after.
        game.RunUntil(() => game.Get<PopupManager>().IsOpen<SkippableJigsawPuzzlePopup>());
        game.Seconds(1);
        // The loop below puts in the first loose piece until none is left. It relies on each piece
        // leaving the list once it is in place.
        var puzzle = Scenes.First<JigsawPuzzle>()!;
        while (puzzle.LoosePieces.Count > 0) AlbumPageStop.Put(game, puzzle.LoosePieces[0]);
        game.Seconds(2);
        game.Tap("CollectButton");
        game.Seconds(2);
        game.Press(Key.Escape); // the gift
        game.Seconds(3);
        game.Tap("AlbumButton");
        game.Seconds(1);
        album.Add(game, "mended");
    }
}
