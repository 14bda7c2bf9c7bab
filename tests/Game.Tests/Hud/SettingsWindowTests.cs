/*
 * Checks the settings window as a player uses it: whether it fits on the screen, how it leads to
 * quitting, and whether its switches and sliders agree with what they control. The tests show a
 * SettingsPopup, give it a second to open and tap at places measured from its parts, so a control
 * that is covered or misplaced fails as well. Results are read from both sides, the control and
 * Screen or SoundManager. The sound tests also restart the game to see that the choice was kept.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Profile;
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
        // Makes sure that the rows which depend on level and gem offers are really there. Without
        // them the window would be lower, and fitting on the screen would prove little.
        Assert.True(popup.CompanyRow.ActiveInHierarchy && popup.GemRows.All(row => row.ActiveInHierarchy));
        var frame = popup.Frame();
        // The title's parent is measured as well as the panel, since it may reach beyond the
        // panel's edge.
        foreach (var part in (RectTransform[])[frame.Panel.RectTransform, (RectTransform)frame.Title.Transform.Parent!])
        {
            var place = UIUtils.GetWorldRect(part);
            Assert.InRange(place.Y, 0, Screen.Size.Y);
            Assert.InRange(place.YMax, 0, Screen.Size.Y);
        }
    }

    [Fact]
    public void Whoever_looks_for_the_way_out_in_the_settings_is_asked_as_with_Escape()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var windows = game.Get<PopupManager>();
        game.Seconds(2);
        game.Press(Key.Escape);
        game.Seconds(1);
        // Kept as the pattern for the second question. Assert.Equivalent below compares the
        // contents, because the settings create data of their own.
        var question = windows.GetActivePopup<ConfirmationPopup>()!.Data;
        game.Press(Key.Escape);
        game.Seconds(1);
        windows.Show(new SettingsPopupData());
        game.Seconds(1);
        var settings = windows.GetActivePopup<SettingsPopup>()!;
        Tap(settings.QuitButton);
        Assert.Equivalent(question, windows.GetActivePopup<ConfirmationPopup>()!.Data);
        game.Press(Key.Escape);
        game.Seconds(1);
        // Escape closes the question and nothing beneath it: the same settings window is on top,
        // and it is the one window left.
        Assert.Equal((settings, 1), (windows.Uppermost, windows.GetPopupCount())); // they stay after all
        Tap(settings.QuitButton);
        Tap(windows.GetActivePopup<ConfirmationPopup>()!.RedButton);
        Assert.True(QuitHelper.GetInstance().IsQuitting);

        // Waits a second after each tap, so that the window which the tap opens or closes has
        // settled before the next step.
        void Tap(VelButton button)
        {
            game.Loop.Finger.Tap(UIUtils.GetWorldRect(button.RectTransform).Center);
            game.Seconds(1);
        }
    }

    [Fact]
    public void What_a_row_of_the_settings_says_hides_no_other_row()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("ShareButton");
        game.Seconds(0.5f);
        var (remark, popup) = (game.Get<TooltipComponent>(), game.Get<PopupManager>().GetActivePopup<SettingsPopup>()!);
        Assert.True(remark.IsShowing);
        // The profile's row is left out, as the remark may cover the row it belongs to. The close
        // button is added, because it has to stay within reach like the other rows.
        var others = popup.Rows.Children.Where(row => row.Object.Get<ProfileSettingsRow>() == null);
        Assert.DoesNotContain(others.Append(popup.Frame().CloseButton.Transform),
            part => UIUtils.GetWorldRect((RectTransform)part).Overlaps(UIUtils.GetWorldRect(remark.Rect())));
        // Half a second has passed since the tap, so this look comes one full reading time after
        // it. For a text of 4 seconds that is 0.5 + 3.5, and the remark must not have begun to
        // fade.
        game.Seconds(ReadingTime.Of(remark.Text.Text) - 0.5f);
        Assert.Equal(1, remark.CanvasGroup.Alpha); // until one has read it
    }

    [Theory]
    [InlineData(-0.4f)]
    [InlineData(0)]
    [InlineData(0.4f)]
    public void A_setting_changes_wherever_its_switch_is_touched(float place)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var reminders = Scenes.First<SettingsPopup>()!.NotificationsToggle;
        var area = UIUtils.GetWorldRect((RectTransform)reminders.Transform);
        // Two touches take the switch there and back, whichever way it stood at first.
        for (var touch = 0; touch < 2; touch++)
        {
            var was = reminders.IsToggleEnabled();
            // The place is a share of the width, counted from the middle. With a width of 200,
            // -0.4 touches 80 to the left of it, 20 inside the edge.
            game.Loop.Finger.Tap(area.Center + new Vector2(place * area.Size.X, 0));
            game.Seconds(1);
            Assert.NotEqual(was, reminders.IsToggleEnabled());
        }
    }

    [Fact]
    public void The_settings_know_when_a_key_of_the_window_has_filled_the_screen()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var fullScreen = Scenes.First<SettingsPopup>()!.FullScreenToggle;
        // Changes the screen past the switch, as a key would. The switch has to notice by itself,
        // or the tap below would start from the wrong state and ask for the full screen again.
        Screen.FullScreen = true;
        game.Seconds(1);
        Assert.True(fullScreen.IsToggleEnabled());
        game.Loop.Finger.Tap(UIUtils.GetWorldRect((RectTransform)fullScreen.Transform).Center);
        Assert.False(Screen.FullScreen);
    }

    [Fact]
    public void The_switch_for_the_whole_screen_stays_off_where_the_desktop_cant_fill_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Loop.Window.CanFillScreen = false;
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var fullScreen = Scenes.First<SettingsPopup>()!.FullScreenToggle;
        game.Loop.Finger.Tap(UIUtils.GetWorldRect((RectTransform)fullScreen.Transform).Center);
        game.Seconds(1);
        Assert.False(fullScreen.IsToggleEnabled());
        // The desktop's answer changes while the window is open. The next tap must ask anew, so a
        // refusal may not be remembered.
        game.Loop.Window.CanFillScreen = true;
        game.Loop.Finger.Tap(UIUtils.GetWorldRect((RectTransform)fullScreen.Transform).Center);
        Assert.True(Screen.FullScreen && fullScreen.IsToggleEnabled());
    }

    [Fact]
    public void Music_has_a_volume_and_a_switch_which_follow_each_other()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var (sounds, settings) = (game.Get<SoundManager>(), Scenes.First<SettingsPopup>()!);
        var (slider, icon) = (settings.MusicSlider, settings.MusicToggle);
        var area = UIUtils.GetWorldRect(slider.RectTransform);
        Assert.Equal((true, 1f), (sounds.MusicEnable, slider.Value));
        // The place on the slider is the volume, so its middle gives 0.5. The comparisons round to
        // one digit because a tap needn't hit the value exactly.
        game.Loop.Finger.Tap(area.Center);
        Assert.Equal((true, 0.5f), (sounds.MusicEnable, MathF.Round(sounds.MusicVolume, 1)));
        // Pulls the handle a whole width to the left, far past the end. The volume stops at 0,
        // which also switches the music off, and the icon has to follow.
        game.Loop.Finger.Drag(area.Center, area.Center - new Vector2(area.Size.X, 0));
        Assert.Equal((false, false), (sounds.MusicEnable, icon.IsToggleEnabled()));
        var iconPlace = UIUtils.GetWorldRect((RectTransform)icon.Transform).Center;
        game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((true, 0.2f), (sounds.MusicEnable, sounds.MusicVolume)); // not as soft as the last that the finger has passed
        // Switches the music off again, so that the tap on the slider shows the other way back:
        // choosing a volume turns the music on.
        game.Loop.Finger.Tap(iconPlace);
        game.Loop.Finger.Tap(area.Center);
        Assert.Equal((true, true), (sounds.MusicEnable, icon.IsToggleEnabled()));

        // Off puts the slider at 0 but must not forget the 0.5 chosen before, which the next tap
        // on the icon brings back.
        game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((false, 0f), (sounds.MusicEnable, slider.Value));
        game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((true, 0.5f), (sounds.MusicEnable, MathF.Round(slider.Value, 1)));

        // 0.4 of the width left of the middle is a volume of 0.5 - 0.4 = 0.1. After off and on it
        // must be 0.1 again: the 0.2 from above is no lower limit for a volume that was chosen by
        // a tap.
        game.Loop.Finger.Tap(area.Center - new Vector2(0.4f * area.Size.X, 0));
        for (var click = 0; click < 2; click++) game.Loop.Finger.Tap(iconPlace);
        Assert.Equal((true, 0.1f), (sounds.MusicEnable, MathF.Round(sounds.MusicVolume, 1))); // some like it quiet
        game.CloseFor(60);
        // SoundManager is fetched again, since the variable from before the restart belongs to the
        // game that was closed.
        Assert.Equal((true, 0.1f), (game.Get<SoundManager>().MusicEnable, MathF.Round(game.Get<SoundManager>().MusicVolume, 1)));
    }

    [Fact]
    public void Sounds_can_be_switched_off_and_are_heard_while_their_volume_is_chosen()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<PopupManager>().Show<SettingsPopup>(new SettingsPopupData());
        game.Seconds(1);
        var (sounds, settings) = (game.Get<SoundManager>(), Scenes.First<SettingsPopup>()!);
        var area = UIUtils.GetWorldRect(settings.SoundSlider.RectTransform);
        game.Loop.Finger.Tap(area.Center);
        Assert.Equal((true, 0.5f), (sounds.SoundEnable, MathF.Round(sounds.SoundVolume, 1)));
        // Looked up straight after the tap, while the sample still plays. It lets the player hear
        // the volume they have just chosen.
        Assert.Contains(Scenes.All<AudioSource>(), source => source.IsPlaying && source.Sound?.Name == ButtonBuilders.TapSound);
        game.Loop.Finger.Tap(UIUtils.GetWorldRect((RectTransform)settings.SoundToggle.Transform).Center);
        // The switch has to take the slider to 0 with it, so that the two don't contradict each
        // other.
        Assert.Equal((false, 0f), (sounds.SoundEnable, settings.SoundSlider.Value));
        game.CloseFor(60);
        Assert.False(game.Get<SoundManager>().SoundEnable);
        Assert.Empty(game.Errors);
    }
}
