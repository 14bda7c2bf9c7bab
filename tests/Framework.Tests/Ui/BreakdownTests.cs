/*
 * Puts the running game into its error state by creating an ExceptionPopup directly, then checks
 * what that state holds back and how it ends. Break raises the popup without a real exception;
 * closing it clears ExceptionPopup.IsFired and the lock on local saving, and restarting goes back
 * to the last save from before the error. Rise and Level write and read one number in the common
 * save data, which shows whether a save got through.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>The game has met an error that nobody expected.</summary>
public sealed class BreakdownTests
{
    private const string Common = WispDataConstants.WISPDATA_KEYWORD_COMMON;

    [Fact]
    public void While_the_game_lies_broken_nothing_is_saved_and_staff_can_go_on()
    {
        using var framework = new StartedFramework().UntilReady();
        var save = framework.Get<DataManager>();
        var popup = Break();
        popup.SetStaff();
        framework.Game.Frames(2);
        Assert.Equal((true, true, true),
            (ExceptionPopup.IsFired, save.ForceDisableLocalSync.IsLocked(), popup.CloseButton.Object.ActiveSelf));
        Assert.Contains("broken", popup.DetailText.Text, StringComparison.Ordinal);

        // Going back must not make PopupManager count an open popup, and the selection has to stay
        // on the restart button.
        framework.Get<BackButtonHelper>().OnBackButtonClick();
        // Keys don't reach what lies under it
        Assert.Equal((false, popup.RestartButton.Object), (framework.Get<PopupManager>().IsAnyPopupOpen(), EventSystem.Selected));

        popup.CloseButton.Clicked.Invoke();
        framework.Game.Frames(2);
        Assert.Equal((false, false), (ExceptionPopup.IsFired, save.ForceDisableLocalSync.IsLocked()));
    }

    /// <summary>As while a changed island is loaded anew for its maker.</summary>
    [Fact]
    public void Who_was_on_hold_when_it_broke_can_answer_and_has_not_answered_before()
    {
        using var framework = new StartedFramework().UntilReady();
        Input.IsOnHold = true;
        // Enter is pressed while input is on hold, before the popup exists. Were it delivered
        // late, it would answer the popup within the next five frames.
        framework.Game.Press(Key.Enter);
        var popup = Break();
        popup.SetStaff();
        framework.Game.Frames(5);
        Assert.True(ExceptionPopup.IsFired);
        // The test never lifts the hold itself, so this tap lands only if the popup can be
        // answered in spite of it.
        framework.Game.Finger.Tap(UiPlaces.MiddleOf(popup.CloseButton));
        framework.Game.Frames(2);
        Assert.False(ExceptionPopup.IsFired);
    }

    [Fact]
    public void Who_starts_again_goes_on_with_the_save_from_before_the_error()
    {
        using var device = new DeviceFolder();
        using (var framework = new StartedFramework(device.Path).UntilReady())
        {
            Scenes.Define(SceneNames.Welcome, scene => scene.Container.BindSelf<BreakdownTests>().AsInstance(this));
            Rise(framework, 5);
            var popup = Break();
            framework.Game.Seconds(1);
            // Takes the same path as the 5 above, but with the popup up. If this save were
            // written, the level after the restart would be 99.
            Rise(framework, 99);

            framework.Game.Finger.Tap(UiPlaces.MiddleOf(popup.RestartButton));
            framework.Game.Frames(5);
            framework.UntilReady();
            Assert.Equal((5, false), (Level(framework), ExceptionPopup.IsFired));
            // Saving has to work again after the restart; the second framework on the same folder
            // must read this 6.
            Rise(framework, 6);
        }

        using var next = new StartedFramework(device.Path).UntilReady();
        Assert.Equal(6, Level(next));
    }

    private static ExceptionPopup Break()
    {
        var popup = Templates.Get<ExceptionPopup>(ExceptionPopup.TemplatePath)!.Create();
        popup.SetError("broken", "at Somewhere");
        return popup;
    }

    private static int Level(StartedFramework framework) => framework.Get<DataManager>().GetData<WispCommonData>(Common)!.Level;

    private static void Rise(StartedFramework framework, int level)
    {
        var save = framework.Get<DataManager>();
        var common = save.GetData<WispCommonData>(Common)!;
        common.Level = level;
        save.SetData(Common, common);
        save.Save();
        framework.Game.Seconds(2);
    }
}
