using BrindleCove.Game.Common.Features;

namespace BrindleCove.Tools.Tests.Designer;

/// <summary>A game with the desk of the designers open.</summary>
internal static class DesignerDesk
{
    /// <param name="scenes">None for who only plays them.</param>
    /// <param name="tool">Which desk.</param>
    public static TestGame SitAtDesk(
        ServedScenes? scenes = null, string tool = DesignerTool.Scenes, string island = "TreasureIsland")
    {
        var game = TestGame.Start(start =>
        {
            start.Island = island;
            start.Parts = new GameParts(typeof(BaseCheat).Assembly) { Tool = tool, ToolIsland = island };
            start.Interceptor = scenes == null ? null : scenes.Answer;
        });
        game.Seconds(2);
        return game;
    }
}
