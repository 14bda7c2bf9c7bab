/*
 * Checks that a character drawn with flat sprites walks, works, fades and teleports as the game
 * expects of its people. xUnit makes a new instance of the class for each test, so the constructor
 * spawns a fresh goat at (4, 1) in a fresh game, and Dispose ends that game. The tests give orders
 * through the game's managers, run the loop until a callback comes, and then look at the goat's
 * one sprite renderer: its picture, direction, drawing order and alpha.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Map.People;

/// <summary>A goat of two pictures does what people do.</summary>
public sealed class FlatPeopleTests : IDisposable
{
    private readonly PeopleOnIsland _game = new(DrawnIsland.Of("............", "............", "P..........."));
    private readonly CharacterController _goat;

    public FlatPeopleTests() => _goat = _game.Spawn("Goat", 4, 1);

    /// <summary>
    /// The cast is a check in itself: it fails if the goat is given a view of another kind.
    /// </summary>
    private SpriteRenderer Picture => ((SpriteCharacterView)_goat.View).Renderer;

    [Fact]
    public void He_walks_at_his_own_pace_and_looks_where_he_goes()
    {
        var order = Picture.Order;
        // From (4, 1) to (8, 1), so a step takes a little under half a second.
        Assert.InRange(Walk(new(8, 1)), 1.7f, 2); // four steps
        Assert.True(Picture.FlipX);
        Assert.NotEqual(order, Picture.Order);

        // One step up in Y alone. The picture turns back, so its direction follows the last step
        // and not only left or right.
        Walk(new(8, 2));
        Assert.False(Picture.FlipX);
        Assert.Equal(new(8, 2), _goat.GetModel().CellPosition);
        Assert.Empty(_game.Loop.Errors);
    }

    [Fact]
    public void He_works_and_fades_and_everybody_who_waits_for_him_hears_of_it()
    {
        var heard = new List<string>();
        // The callbacks are handed over as end, beginning and middle, which is not the order in
        // which they are called.
        _game.Get<CharacterAnimationManager>().PlayWorkAnimation(
            _goat, MapItemType.Tree, () => heard.Add("done"), () => heard.Add("begun"), () => heard.Add("half"));
        _game.Loop.RunUntil(() => heard.Contains("done"));
        Assert.Equal(["begun", "half", "done"], heard);

        _game.Get<CharacterAnimationManager>().PlayCustomAnimation(_goat, "BeGlad", () => heard.Add("glad"));
        _game.Loop.Seconds(1.5f);
        // Read in the middle of the animation, since the usual picture is back when it ends.
        Assert.Equal("goat-guest-nibbles", Picture.Sprite!.Name);
        _game.Loop.RunUntil(() => heard.Contains("glad"));
        Assert.Equal("goat-guest", Picture.Sprite!.Name);

        _goat.AnimationController.FadeOut(() => heard.Add("gone"));
        _game.Loop.RunUntil(() => heard.Contains("gone"));
        Assert.False(Picture.Enabled);
        _goat.AnimationController.FadeIn(() => heard.Add("back"));
        _game.Loop.RunUntil(() => heard.Contains("back"));
        Assert.Equal((true, 1), (Picture.Enabled, Picture.Tint.A));
        Assert.Empty(_game.Loop.Errors);
    }

    [Fact]
    public void He_stays_where_he_is_drawn_until_the_last_who_wants_it_so_lets_go()
    {
        const int own = 900;
        var (view, usual) = ((CharacterView)_goat.View, Picture.Order);
        // The lock counts. After two locks and one release the order set by hand must survive two
        // frames; the second release lets the view write its own order again.
        view.SetRefreshLock(true);
        view.SetRefreshLock(true);
        Picture.Order = own;
        view.SetRefreshLock(false);
        _game.Loop.Frames(2);
        Assert.Equal(own, Picture.Order);

        view.SetRefreshLock(false);
        _game.Loop.Frames(2);
        Assert.Equal(usual, Picture.Order);
    }

    [Fact]
    public void A_long_way_that_may_be_cut_short_ends_with_him_to_be_seen()
    {
        Walk(new(11, 1), teleport: true);
        // The goat stands in the middle of his cell: cell X and Y become world X and Z, with 0.5
        // added to each.
        Assert.Equal((new(11, 1), new Vector3(11.5f, 0, 1.5f)), (_goat.GetModel().CellPosition, _goat.Transform.Position));

        _game.Moves.MoveCharacter(_goat, new(1, 1), teleport: true, isUserMove: false, run: false, closeBubble: true, null);
        _game.Loop.Seconds(0.3f);
        // Stopped after 0.3 seconds, when the teleport may have faded him out already. Wherever he
        // ends up, he must be fully visible again.
        _game.Moves.StopCharacter(_goat);
        _game.Loop.Seconds(1);
        Assert.Equal((true, 1), (Picture.Enabled, Picture.Tint.A));
        Assert.Empty(_game.Loop.Errors);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Answers how long it took.</summary>
    private float Walk(Vector2I cell, bool teleport = false)
    {
        var (start, hasArrived) = (Time.Now, false);
        // The time is the game's own, from the order to the arrival callback, so it does not
        // depend on the speed of the machine.
        _game.Moves.MoveCharacter(_goat, cell, teleport, isUserMove: false, run: false, closeBubble: true, () => hasArrived = true);
        _game.Loop.RunUntil(() => hasArrived);
        return (float)(Time.Now - start);
    }
}
