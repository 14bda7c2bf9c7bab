/*
 * Checks what the merge table shows and remembers: the looks of locked cells, what was discovered,
 * the mark of the chosen tile and the window with its chain. Each test opens its own game through
 * TableGame, acts through the static managers or the finger, lets time pass and then looks at the
 * scene. Two of them leave the table and come back, to compare what is loaded again with what was
 * there before.
 */
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Tests.Merge;

public sealed class TableLooksTests
{
    [Fact]
    public void Whoever_comes_back_finds_the_same_nets_and_crates()
    {
        using var game = TableGame.Open();
        var left = Locks();
        // Each of the four looks has to occur at least once, or the comparison after the return
        // would say nothing about the missing one.
        Assert.All(["net-1", "net-2", "crate-1", "crate-2"], look => Assert.Contains(look, left.Values));
        LeaveAndComeBack(game);
        Assert.Equal(left, Locks());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_comes_back_still_knows_what_they_have_seen_before()
    {
        using var game = TableGame.Open();
        const int soup = 20;
        TileGenerateManager.Instance.GenerateTile(soup);
        game.Seconds(1);
        // The soup is taken off the board again, so a tile that lies there can't be the reason why
        // it is known after the return.
        TileRemoveManager.Instance.RemoveMergeItemFromBoard(soup);
        LeaveAndComeBack(game);
        Assert.True(MergeDiscoverManager.Instance.IsDiscovered(soup));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_mark_of_the_chosen_thing_swells_whenever_it_appears()
    {
        using var game = TableGame.Open();
        var thing = TileMap.Instance.GetBoardValuesList().First(cell => cell.Item.SaveData is { State: TileElementState.Locked });
        var mark = thing.Item.SelectedSprite.Transform;
        var usual = mark.LocalScale.X;
        // The second round taps the thing while it is chosen already, so the mark has to swell
        // again without a new choice.
        for (var times = 0; times < 2; times++)
        {
            game.Loop.Finger.Tap(TableGame.PixelOf(thing));
            var largest = 0f;
            for (var frame = 0; frame < 30; frame++)
            {
                game.Frames(1);
                largest = Math.Max(largest, mark.LocalScale.X);
            }

            // With a usual scale of 1, the largest of the 30 frames must lie between 1.15 and
            // 1.21, and the last frame must be back at 1.
            Assert.InRange(largest / usual, 1.15f, 1.21f);
            Assert.Equal(usual, mark.LocalScale.X, 0.001f);
        }

        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_asks_what_a_thing_can_become_sees_its_whole_row_and_keeps_it_chosen()
    {
        using var game = TableGame.Open();
        const int soup = 20;
        TileGenerateManager.Instance.GenerateTile(soup);
        game.Seconds(1);
        game.Loop.Finger.Tap(TableGame.PixelOf(TableGame.Find(soup).Cell));
        game.Seconds(0.5f);
        game.Tap("TileInfoButton");
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(MergeItemChainPopup)));
        game.Press(Key.Escape);
        game.Seconds(1);
        // The window has to be gone while the info button is still shown, for Escape may close the
        // one but not take away the choice.
        Assert.Equal((false, true), (game.IsShown(nameof(MergeItemChainPopup)), game.IsShown("TileInfoButton")));
        Assert.Empty(game.Errors);
    }

    private static void LeaveAndComeBack(TestGame game)
    {
        game.Get<IMergeLaunchManager>().HideMerge(ignoreSave: false);
        // Without this wait the old table, still loaded, could fulfil the next condition before
        // the new one is there.
        game.RunUntil(() => !Scenes.IsLoaded(MergeTableScene.Name));
        game.Seconds(1);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.RunUntil(() => TileMap.IsManagerActive() && TileMap.Instance.IsLoaded());
        game.Seconds(1);
    }

    /// <summary>What is seen of them, by cell.</summary>
    private static Dictionary<Point, string> Locks() => Scenes.All<LockedTileAnimationView>().ToDictionary(
        view => view.Object.GetAbove<TileCell>()!.Position,
        view => view.visualChildren.Single(visual => visual.ActiveSelf).Get<SpriteRenderer>()!.Sprite!.Name);
}
