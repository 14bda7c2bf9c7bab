using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.Tests.MergeGame;

public sealed class UtilityTests
{
    [Theory]
    [InlineData(5, "00:00:05", "00:05")]
    [InlineData(3599, "00:59:59", "59:59")]
    [InlineData(3600, "01:00:00", "01:00")]
    [InlineData(45296, "12:34:56", "12:34")]
    public void Times_are_written_with_two_digits(int seconds, string whole, string brief) =>
        Assert.Equal((whole, brief), (MiniUtils.ChangeTimeValueToHMSValue(seconds), MiniUtils.ChangeTimeValueToHMSValueShort(seconds)));

    [Fact]
    public void Addresses_are_taken_apart()
    {
        Assert.Equal(new() { ["a"] = "1", ["b"] = "", ["c"] = "" }, MiniUtils.GetUrlParameters("x?a=1&b&c=2=3"));
        Assert.Equal(("x", ""), (MiniUtils.GetBaseUrl("x?a=1"), MiniUtils.GetBaseUrl("x")));
    }

    [Fact]
    public void A_held_button_goes_on_until_it_is_let_go_or_switched_off()
    {
        using var table = new TestTable("1");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var button = new SceneObject("Trunk", canvas.Transform).Add<Image>().Object.Add<MiniBaseButton>();
        var calls = 0;
        button.OnHoldCallback = () => calls++;
        table.Game.Frames(2);
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(0, calls);
        table.Game.Finger.Hold(new(640, 360), 1.05f);
        Assert.InRange(calls, 8, 10);
        table.Game.Finger.Press(new(640, 360));
        table.Game.Seconds(0.35f);
        var before = calls;
        ClickManager.Instance.DisableAllButtons();
        table.Game.Seconds(0.5f);
        Assert.Equal(before, calls);
    }

    [Fact]
    public void A_button_that_appears_while_the_others_are_off_is_off_too()
    {
        using var table = new TestTable("1");
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        table.Game.Frames(2);
        ClickManager.Instance.DisableAllButtons();
        var button = new SceneObject("Sell", canvas.Transform).Add<Image>().Object.Add<MiniBaseButton>();
        var clicks = 0;
        button.Clicked.Add(() => clicks++);
        table.Game.Frames(2);
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(0, clicks);
        ClickManager.Instance.ActivateAllButtons();
        table.Game.Finger.Tap(new(640, 360));
        Assert.Equal(1, clicks);
    }
}
