using BrindleCove.Game.Start.OldSystems;

namespace BrindleCove.Game.Tests.Start;

public class OldSystemTests
{
    [Fact]
    public void The_warning_comes_with_the_island_and_goes_by_its_cross()
    {
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        UnsupportedDeviceManager.SetForceUnsupported(true);
        game.Enter();
        game.RunUntil(() => game.IsShown(nameof(UnsupportedDeviceWarningPopup)));
        game.Seconds(1);
        game.TapIn(nameof(UnsupportedDeviceWarningPopup), "CloseButton");
        game.RunUntil(() => !game.IsShown(nameof(UnsupportedDeviceWarningPopup)));
        Assert.Empty(game.Errors);
    }
}
