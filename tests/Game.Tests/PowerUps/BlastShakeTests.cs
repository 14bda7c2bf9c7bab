/*
 * Checks how long the camera shakes after a blast, by comparing its local position before, during
 * and after a BlastShake that begins far from the view.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.PowerUps.Blast;

namespace BrindleCove.Game.Tests.PowerUps;

public sealed class BlastShakeTests
{
    /// <summary>They can touch the island again by then.</summary>
    [Fact]
    public void The_view_trembles_no_longer_for_whoever_looks_on_from_afar()
    {
        using var game = TestGame.Start(options => options.Island = "TreasureIsland");
        game.Get<ConfigurationManager>().SetOverrideConfiguration("powerup.dynamite.balance.Active", "true");
        game.TapTitleAway();
        game.Seconds(1);
        var eye = game.Get<ICameraController>().GetCamera().Transform;
        var calm = eye.LocalPosition;
        game.Get<Container>().New<BlastShake>().Begin(new(1000, 1000));
        game.Seconds(1.3f);
        // After 1.3 seconds the camera must still be off its place, and after 1.5 exactly back on
        // it, without any remainder.
        Assert.NotEqual(calm, eye.LocalPosition);
        game.Seconds(0.2f);
        Assert.Equal(calm, eye.LocalPosition);
        Assert.Empty(game.Errors);
    }
}
