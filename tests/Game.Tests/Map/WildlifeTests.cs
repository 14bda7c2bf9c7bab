using BrindleCove.Game.Map.Wildlife.Animals;

namespace BrindleCove.Game.Tests.Map;

public sealed class WildlifeTests
{
    /// <summary>With this seed a butterfly sets off while its wings are half closed, again and again.</summary>
    [Fact]
    public void A_butterfly_keeps_its_wings_however_often_it_turns()
    {
        using var game = TestGame.Start(options => (options.Island, options.Seed) = ("TreasureIsland", 2));
        game.TapTitleAway();
        game.Seconds(600);
        var wings = Scenes.First<ButterflyAI>()!.Body.Transform;
        var widest = 0f;
        for (var i = 0; i < 200; i++)
        {
            game.Frames(1);
            widest = MathF.Max(widest, MathF.Abs(wings.LocalScale.X));
        }

        Assert.Equal(1, widest, 0.05f);
    }
}
