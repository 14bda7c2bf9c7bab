/*
 * Pictures the merge table, during its lesson and after it, in three window sizes, with a new game
 * for each size. Only the 1024x768 game is switched to German, and only that one goes on to
 * VisitWindows, which taps two tiles and opens four windows by their buttons.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Merge;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Play;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>Odda's table in windows of other sizes, and in German, whose words are long.</summary>
public sealed class TableSizesStop : ITourStop
{
    private const int Soup = 20, Jumper = 207;

    public int Order => 705;

    public void Visit(Album album)
    {
        foreach (var size in new[] { (1280, 720), (1024, 768), (2560, 1080) })
        {
            using var game = TestGame.Start(options => (options.Picture, options.Island, options.WantsGemOffers) = (size, "Base", true));
            game.TapTitleAway();
            // The language is set before the merge game starts, so that the table opens in German.
            if (size == (1024, 768)) game.Get<LocalizationManager>().ChangeLanguage("de");
            game.Get<IMergeLaunchManager>().StartMerge();
            game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
            game.Seconds(2);
            album.Add(game, $"{size.Item1}x{size.Item2}-lesson");
            game.PlayMergeLesson();
            game.Seconds(4);
            album.Add(game, $"{size.Item1}x{size.Item2}");
            if (size == (1024, 768)) VisitWindows(album, game);
        }
    }

    private static void VisitWindows(Album album, TestGame game)
    {
        foreach (var (thing, name) in new[] { (Jumper, "last"), (Soup, "snack") })
        {
            TileGenerateManager.Instance.GenerateTile(thing);
            game.Seconds(1);
            // Looks for a tile in state None with the wanted id; First throws if the board has
            // none. The tile's world position must pass through the board's camera, because the
            // finger taps in screen coordinates.
            var cell = TileMap.Instance.GetBoardValuesList().First(cell => cell.Item.SaveData is { State: TileElementState.None } tile
                && tile.DefinitionId == thing);
            game.Loop.Finger.Tap(TileMap.Instance.Camera.WorldToScreen(cell.Transform.Position));
            game.Seconds(1);
            album.Add(game, $"{name}-de");
        }

        foreach (var button in new[] { "HelpButton", "PermanentStoreButton", "TileInfoButton", "TrashButton" })
        {
            game.Tap(button);
            game.Seconds(1);
            album.Add(game, $"{button}-de");
            // Closes the window before the next button is tapped.
            game.Press(Key.Escape);
            game.Seconds(1);
        }
    }
}
