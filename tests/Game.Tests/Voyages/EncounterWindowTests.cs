using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Encounters.Popup;
using static BrindleCove.Game.Tests.Voyages.FoxGame;

namespace BrindleCove.Game.Tests.Voyages;

/// <summary>Where one clicks in the window in which animals are helped, and what comes of it.</summary>
public class EncounterWindowTests
{
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 1024)]
    [InlineData(1024, 1024)]
    [InlineData(720, 1000)]
    public void Gifts_and_words_are_within_reach_in_windows_of_any_shape(int width, int height)
    {
        using var game = Meet(out _);
        game.Loop.Window.Resize(new(width, height));
        game.Seconds(1);
        var popup = Scenes.First<EncounterPopup>()!;
        var button = UIUtils.GetWorldRect(popup.EnergySpendButton.Rect());
        Assert.True(button.YMax < UIUtils.GetWorldRect(popup.Thanks.Rect()).Y);
        foreach (var gift in Scenes.All<PrizeItem>())
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(gift.Rect()).Center);
            game.Seconds(1);
            Assert.Equal(gift, popup.SpinWheel.GetEarnedPrizeItem());
        }

        Assert.Empty(game.Errors);
    }
}
