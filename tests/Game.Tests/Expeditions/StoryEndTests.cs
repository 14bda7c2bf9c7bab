using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Farewell;

namespace BrindleCove.Game.Tests.Expeditions;

public sealed class StoryEndTests
{
    [Fact]
    public void Behind_the_last_island_nothing_more_is_promised()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show(new MapComingSoonPopupData());
        game.Seconds(2);

        var popup = game.Get<PopupManager>().GetActivePopup<MapComingSoonPopup>()!;
        Assert.Equal(("Every story is told", "Brindle Cove"), (popup.Frame().Title.Text, popup.NameText.Text));
        Assert.False(popup.Pencil.Object.ActiveSelf);
        Assert.Empty(game.Errors);
    }
}
