using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Tests.Hud;

public sealed class SettingsWindowTests
{
    /// <summary>Whoever knows gems and neighbours has the most rows.</summary>
    [Fact]
    public void The_screen_shows_all_of_the_settings_however_many_there_are()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<SettingsPopup>()!;
        Assert.True(popup.CompanyRow.ActiveInHierarchy && popup.GemRows.All(row => row.ActiveInHierarchy));
        var frame = popup.Frame();
        foreach (var part in (RectTransform[])[frame.Panel.RectTransform, (RectTransform)frame.Title.Transform.Parent!])
        {
            var place = UIUtils.GetWorldRect(part);
            Assert.InRange(place.Y, 0, Screen.Size.Y);
            Assert.InRange(place.YMax, 0, Screen.Size.Y);
        }
    }
}
