/*
 * Starts a real island by its name, moves the view to a cell and checks what lies below a click:
 * the name of the GroundTouchEffect that appears, and whether a ray from the screen meets a
 * GroundCollider. Time passes before and after the camera is moved, so that both tests look at a
 * view at rest.
 */
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Interaction.Ground;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map.Touch;

public sealed class GroundTouchTests
{
    [Theory]
    [InlineData("TreasureIsland", 8, 2, "BlockedTarget")] // the beach at the landing
    [InlineData("TreasureIsland", 15, 2, "TreeSplash")] // palms beside it
    [InlineData("GlimmerLake", 0, 30, "BlockedTarget")] // the frozen sea
    public void What_flies_up_at_a_click_is_what_the_player_sees_there(string island, int x, int y, string effect)
    {
        using var game = LivingIsland.Start(island);
        game.Seconds(5);
        game.Get<ICameraController>().MoveAndNormalizedZoom(new Vector2I(x, y), 0.2f, 0.1f, null);
        game.Seconds(1);

        // Row y of the map is the z axis of the world, and the margin moves the aim from the
        // corner of the tile into it.
        game.Loop.Finger.Tap(Camera.Main!.WorldToScreen(new Vector3(x, 0, y) + MapConstants.TileCenterMargin));
        game.Loop.Frames(3);

        // Single also fails if one click throws up two effects, or none.
        Assert.Equal(effect, Scenes.All<GroundTouchEffect>().Single().Object.Name);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_sea_hears_a_click_wherever_a_player_sees_it()
    {
        using var game = LivingIsland.Start("TreasureIsland");
        game.Seconds(5);
        game.Get<ICameraController>().MoveAndNormalizedZoom(Vector2I.Zero, 1, 0.1f, null);
        game.Seconds(1);

        var (right, top) = (Screen.Size.X - 1, Screen.Size.Y - 1);
        Assert.All((Vector2[])[new(1, 1), new(right, 1), new(1, top), new(right, top)], corner =>
            Assert.True(Camera.Main!.TryHit(corner, out var hit) && hit.Collider.Object.Get<GroundCollider>() != null, $"{corner}"));
    }
}
