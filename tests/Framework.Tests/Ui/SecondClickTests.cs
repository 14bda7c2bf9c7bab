/*
 * Taps one button twice with a given gap and frame length, and counts how often the callback
 * behind the SecondClick filter runs: a gap of 0.3 seconds gives one call, 0.6 gives two.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Support.Headless;

namespace BrindleCove.Framework.Tests.Ui;

public sealed class SecondClickTests
{
    [Theory]
    [InlineData(1, 0.3f, 1)]
    [InlineData(1, 0.6f, 2)]
    [InlineData(FakeClock.LongestFrame, 0, 1)] // both have reached the game in one frame, and take six
    public void A_double_click_counts_once(int frameLength, float seconds, int clicks)
    {
        using var framework = new StartedFramework().UntilReady();
        var button = new SceneObject("Button", Scenes.Find("MainCanvas")!.Transform).Add<Button>();
        button.Rect().Sized(200, 200).At(Align.MiddleCenter);
        button.Object.Add<Image>();
        var heard = 0;
        button.Clicked.Add(new SecondClick().LeftOutOf(() => heard++));
        framework.Game.Seconds(1);

        // Set only after the button has had its second to settle, so that the long frame touches
        // just the taps and the gap.
        framework.Game.Clock.FrameLength = frameLength;
        framework.Game.Finger.TapTrembling(UiPlaces.MiddleOf(button));
        framework.Game.Seconds(seconds);
        framework.Game.Finger.TapTrembling(UiPlaces.MiddleOf(button));
        Assert.Equal(clicks, heard);
        Assert.Empty(framework.Game.Errors);
    }
}
