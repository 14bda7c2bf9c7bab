/*
 * Plays through the notices and questions that the game raises by itself: confirmations, quitting,
 * updates, deleted accounts, and the choice between two saves or accounts. Each test opens a popup
 * or cover, answers with finger, Enter or Escape, and lets game time pass so that it can open or
 * close. Callbacks write their answers into _heard, which shows both which answer came and whether
 * it came once. Ask and Accept open and confirm the common question, and EnterIsland supplies the
 * main scene for tests that need it.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.AccountDeletion;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using static BrindleCove.Framework.Ui.Notices.ConfirmationPopupData;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>What the game asks and tells the player by itself.</summary>
public sealed class NoticeTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the framework is ready when the
    /// popup manager is taken from it.
    /// </summary>
    private readonly StartedFramework _framework = new StartedFramework().UntilReady();
    private readonly PopupManager _popups;
    private readonly List<string> _heard = [];

    public NoticeTests() => _popups = _framework.Get<PopupManager>();

    private TestLoop Game => _framework.Game;

    public void Dispose() => _framework.EndWithoutErrors();

    /// <summary>
    /// Green accepts in a normal question and declines in a reversed one. Enter accepts the normal
    /// one, but leaves the reversed one open and unanswered.
    /// </summary>
    [Theory]
    [InlineData(false, "green", "yes")]
    [InlineData(false, "red", "no")]
    [InlineData(true, "green", "no")]
    [InlineData(true, "red", "yes")]
    [InlineData(false, "enter", "yes")]
    [InlineData(true, "enter", "")] // what can't be undone takes a click
    public void Each_button_gives_its_answer_once_and_closes(bool isReversed, string way, string answer)
    {
        var popup = Ask(isReversed, EscapeAction.Ignore);
        if (way == "enter") Game.Press(Key.Enter);
        else Game.Finger.Tap(UiPlaces.MiddleOf(way == "green" ? popup.GreenButton : popup.RedButton));
        // Taps again where the green button is while the popup closes. A second answer would show
        // up in _heard.
        if (way != "enter") Game.Finger.Tap(UiPlaces.MiddleOf(popup.GreenButton));
        Game.Seconds(1);

        Assert.Equal(answer, string.Join(' ', _heard));
        Assert.Equal(answer == "", _popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://example.com/terms")]
    public void A_page_of_the_house_opens_on_the_web_if_it_is_there(string url)
    {
        // Without an address the page opens as a popup in the game, otherwise the browser gets the
        // address and no popup appears.
        new HousePage("ui.popup.terms", url).Open(_popups);
        Assert.Equal(url == "", _popups.IsOpen<HousePagePopup>());
        Assert.Equal(url == "" ? [] : [url], Game.Window.OpenedUrls);
    }

    [Fact]
    public void A_window_about_what_has_arrived_does_not_hear_of_the_next_download()
    {
        var popup = _popups.Show<DownloadingPopup>()!;
        Game.Frames(1);
        // Nothing is being downloaded, so the popup begins to close within the first frame. The
        // signal then meets it halfway, and must neither hold it open nor cause an error.
        Assert.True(popup.IsClosing);
        _framework.Project.Signals.Fire(new AssetBundleManager.StatusInfo());
        Game.Seconds(1);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    /// <summary>
    /// "left" comes from the callback of the popup. It is heard when the question is closed without
    /// an answer, and not in addition to "yes" or "no".
    /// </summary>
    [Theory]
    [InlineData(EscapeAction.Ignore, "", true)]
    [InlineData(EscapeAction.CallAccept, "yes", false)]
    [InlineData(EscapeAction.CallDecline, "no", false)]
    [InlineData(EscapeAction.ClosePopup, "left", false)]
    public void Escape_does_what_the_question_says(EscapeAction behaviour, string heard, bool isOpen)
    {
        Ask(false, behaviour);
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Seconds(1);
        Assert.Equal(heard, string.Join(' ', _heard));
        Assert.Equal(isOpen, _popups.IsAnyPopupOpen());
    }

    [Fact]
    public void With_nothing_open_escape_asks_whether_to_quit()
    {
        // With the switch off, Escape opens nothing. With it on, the first press brings up the
        // question and the second one takes it away again without quitting.
        _framework.Get<QuitHelper>().EnableQuitOnBackButton = false;
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Assert.False(_popups.IsAnyPopupOpen());

        _framework.Get<QuitHelper>().EnableQuitOnBackButton = true;
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Seconds(1);
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Seconds(1);
        Assert.Equal((false, false), (_popups.IsAnyPopupOpen(), _framework.Get<QuitHelper>().IsQuitting));
    }

    [Fact]
    public void Whose_data_is_deleted_cannot_play_on_where_nobody_may_quit()
    {
        // Where quitting does nothing, the button must not close the popup either, or the player
        // would be back in the game.
        _framework.Get<QuitHelper>().QuitAction = QuitActionType.NoAction;
        var popup = _popups.Show<OptOutPopup>()!;
        Game.Seconds(1);
        popup.QuitButton.OnSubmit();
        Game.Seconds(1);
        Assert.True(_popups.IsOpen<OptOutPopup>());
    }

    [Fact]
    public void Every_notice_can_be_shown()
    {
        // These go through the popup manager by name, each hidden before the next is shown.
        foreach (var name in (string[])["NoConnectionPopup", "NetworkInterceptedPopup", "VersionReminderPopup", "LanguageSelectPopup",
            "BannedPopup", "OptOutPopup"])
        {
            Assert.NotNull(_popups.Show(new PopupData(name)));
            Game.Seconds(0.5f);
            _popups.HideActivePopup();
            Game.Seconds(0.5f);
        }

        // These three are created straight from their templates, as they don't pass through the
        // popup manager.
        Templates.Get(MultipleSessionPopup.TemplatePath)!.Create();
        Templates.Get(VersionUpdatePopup.TemplatePath)!.Create();
        Templates.Get(StandaloneTemplates.RestartBackground)!.Create(_popups.DefaultCanvas);
        Game.Seconds(0.5f);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("https://example.com/cove", true)]
    public void A_newer_version_has_a_button_only_where_a_page_offers_it(string page, bool hasButton)
    {
        // Has to be set before either window is created, so that both find the page, or its
        // absence, when they start.
        _framework.Set("storeUrlGgl", page);
        var reminder = _popups.Show<VersionReminderPopup>()!;
        var demand = Templates.Get<VersionUpdatePopup>(VersionUpdatePopup.TemplatePath)!.Create();
        Game.Frames(2);
        Assert.Equal((hasButton, hasButton),
            (reminder.UpdateButton.Object.ActiveInHierarchy, demand.UpdateButton.Object.ActiveInHierarchy));
        if (!hasButton) return;

        demand.Object.Destroy(); // it covers the other
        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(reminder.UpdateButton));
        Assert.Equal([page], Game.Window.OpenedUrls);
        // The reminder stays open after its button has sent the player to the page.
        Assert.True(_popups.IsOpen<VersionReminderPopup>());
    }

    [Theory]
    [InlineData(ExceptionPopup.TemplatePath)]
    [InlineData(VersionUpdatePopup.TemplatePath)]
    [InlineData(VersionUpdaterFailedPopup.TemplatePath)]
    public void Whoever_cannot_play_on_can_quit_also_on_the_full_screen(string cover)
    {
        // Quitting loads this scene, so an empty one is defined for it.
        Scenes.Define("Quit", _ => { });
        Templates.Get(cover)!.Create();
        Game.Seconds(1);
        // Single also makes sure that there is just one quit button on the screen.
        Game.Finger.Tap(UiPlaces.MiddleOf(Scenes.All<Button>().Single(button => button.Object.Name == "QuitButton")));
        Assert.True(_framework.Get<QuitHelper>().IsQuitting);
    }

    [Fact]
    public void Who_has_not_typed_that_they_mean_it_is_shown_where_and_keeps_their_account()
    {
        var popup = _popups.Show<DeleteAccountAreYouSurePopup>()!;
        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(popup.GrayedOutButton));
        Game.Seconds(0.1f);
        // The hint changes its size for a moment to draw the eye. It is caught in motion after 0.1
        // seconds and is back to its normal size a second later.
        Assert.NotEqual(Vector3.One, popup.DeleteHint.Transform.LocalScale);
        Game.Seconds(1);
        Assert.Equal((Vector3.One, true, false),
            (popup.DeleteHint.Transform.LocalScale, _popups.IsOpen<DeleteAccountAreYouSurePopup>(), _popups.IsOpen<OptOutPopup>()));
    }

    [Theory]
    [InlineData(nameof(DeleteAccountPopup))]
    [InlineData(nameof(DeleteAccountAreYouSurePopup))]
    public void The_cross_of_a_question_closes_it_once(string name)
    {
        var popup = _popups.Show(new PopupData(name))!;
        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(popup.Frame().CloseButton));
        Game.Seconds(1);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData(ExceptionPopup.TemplatePath)]
    [InlineData(MultipleSessionPopup.TemplatePath)]
    [InlineData(VersionUpdatePopup.TemplatePath)]
    [InlineData(VersionUpdaterFailedPopup.TemplatePath)]
    [InlineData(LoadingPanel.TemplatePath)]
    public void No_key_answers_what_lies_under_a_cover(string cover)
    {
        _framework.Get<QuitHelper>().QuitAction = QuitActionType.NoAction;
        // Chosen so that either key would leave a trace: an Escape that got through would be heard
        // as "no", an Enter as "yes".
        Ask(isReversed: false, EscapeAction.CallDecline);
        // The loading panel is shown through its own method, the other covers are created from
        // their templates.
        if (cover == LoadingPanel.TemplatePath) LoadingPanel.Show();
        else Templates.Get(cover)!.Create();
        Game.Frames(2);
        EventSystem.Select(null); // as a popup does that opens under it
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Press(Key.Enter);
        Assert.Empty(_heard);
        Assert.True(_popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData("the same player plays elsewhere")]
    [InlineData("the player is banned")]
    public void A_click_that_was_meant_for_the_game_does_not_end_it_before_anybody_has_read_why(string why)
    {
        Scenes.Define("Quit", _ => { });
        if (why == "the player is banned") _framework.Project.Signals.Fire(new BannedUserSignal());
        else Templates.Get(MultipleSessionPopup.TemplatePath)!.Create();
        // After 0.7 seconds the tap comes too early and is ignored. Of the two later ones, each
        // after another 1.2 seconds, the last has to find the game quitting at the latest.
        Game.Seconds(0.7f);
        Game.Finger.Tap(new Vector2(20, 20));
        Assert.False(_framework.Get<QuitHelper>().IsQuitting);

        for (var click = 0; click < 2; click++)
        {
            Game.Seconds(1.2f);
            Game.Finger.Tap(new Vector2(20, 20));
        }

        Assert.True(_framework.Get<QuitHelper>().IsQuitting);
    }

    [Fact]
    public void What_the_game_waited_for_gives_the_keys_back()
    {
        Ask(isReversed: false, EscapeAction.Ignore);
        // Shown and hidden with no frame in between. Enter must still reach the question
        // underneath, although the panel had taken the keys.
        LoadingPanel.Show();
        LoadingPanel.Hide();
        Game.Press(Key.Enter);
        Assert.Equal(["yes"], _heard);
    }

    [Theory]
    [InlineData("user.locked")]
    [InlineData("no.connection")]
    [InlineData("appuid.conflict.restart")]
    [InlineData("data.replaced.restart")]
    public void What_a_login_ends_with_is_told_after_the_question_that_is_open(string news)
    {
        LogManager.PrintLogs = false; // some of it is an error
        // Keeps the game from starting over by itself, so that the news stays on the screen and
        // can be read.
        _framework.Set("IsRestartEnabled", "False");
        EnterIsland();
        Ask(isReversed: false, EscapeAction.Ignore);
        // The question is still open, so the news has to wait its turn. Enter answers the
        // question, and a second later the news is the current popup.
        EndLogin();
        Game.Press(Key.Enter);
        Game.Seconds(1);
        // The same end of a login again, while its news is being shown. The empty queue at the end
        // proves that it isn't lined up twice.
        EndLogin();
        Assert.Equal(["yes"], _heard);
        Assert.Equal($"ui.popup.confirmation.{news}.title", ((ConfirmationPopupData)_popups.CurrentPopup!.Data).Title);
        Assert.True(_popups.IsQueueEmpty());

        void EndLogin()
        {
            if (news == "user.locked") _framework.Project.Signals.Fire(new LockedUserSignal());
            else if (news == "appuid.conflict.restart") _framework.Project.Signals.Fire(new AppUserIdConflictSignal("one", "another"));
            else if (news == "data.replaced.restart") _framework.Get<DataSelectionController>().OnDataReplaced();
            else _framework.Project.Signals.Fire(new OfflineErrorSignal());
        }
    }

    [Fact]
    public void The_player_keeps_one_of_two_saves_and_cannot_leave_without()
    {
        var local = Save(level: 7, coins: 1200);
        var popup = (DataSelectionPopup)_popups.Show(new LoadDataSelectionPopupData(local, Save(level: 3, coins: 5), (isLocal, done) =>
        {
            _heard.Add(isLocal ? "local" : "remote");
            done();
        }))!;
        Game.Seconds(0.5f);
        // The coins are grouped by thousands. No gems were saved, and they show as 0.
        Assert.Equal(("1,200", "5", "0"), (popup.Local.CoinText.Text, popup.Remote.CoinText.Text, popup.Local.GemText.Text));

        // Neither Escape nor a tap beside the window closes this one. If one did, the tap on the
        // button after it would find nothing to press.
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Finger.Tap(new Vector2(20, 20));
        Game.Finger.Tap(UiPlaces.MiddleOf(popup.ChooseLocalButton));
        Game.Seconds(0.5f);
        // PopupName comes from ConfirmationPopupData through the static using, so this asks for
        // the confirmation. The choice isn't passed on until that is accepted.
        Assert.True(_popups.IsOpen(PopupName));
        Assert.Empty(_heard);

        Accept();
        Game.Seconds(1);
        Assert.Equal(["local"], _heard);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData("a journey closes all windows")]
    [InlineData("another question is open")] // which could not be asked back above it
    [InlineData("the player chooses between accounts")] // in a window of the same name
    public void Which_save_counts_is_asked_until_it_is_answered(string obstacle)
    {
        EnterIsland();
        if (obstacle == "another question is open") Ask(isReversed: false, EscapeAction.CallDecline);
        else if (obstacle == "the player chooses between accounts")
            _popups.Show(new UserSelectionPopupData(Save(7, 1200), Save(9, 60), VendorType.ggs, SelectionPopUpTypes.Merge, _ => { }, null));
        _framework.Get<DataSelectionController>().DataSelection(Save(7, 1200), Save(3, 5), (isLocal, done) =>
        {
            _heard.Add(isLocal ? "local" : "remote");
            done();
        });
        Game.Seconds(0.4f);
        // Depending on the obstacle, the question may already be on top. A click this soon after
        // it appeared must not count as a choice.
        if (_popups.CurrentPopup is DataSelectionPopup { Data: LoadDataSelectionPopupData } question)
        {
            Game.Finger.Tap(UiPlaces.MiddleOf(question.ChooseLocalButton)); // the player was clicking something else
            Assert.False(_popups.IsOpen(PopupName));
        }

        Game.Seconds(1);
        // The lock holds back the queue while windows are closed. Once it is removed, the question
        // has to be there again without anybody asking for it anew.
        _popups.AddQueueLock("journey");
        if (obstacle == "a journey closes all windows") _popups.HideActivePopups();
        else _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Seconds(1);
        _popups.RemoveQueueLock("journey");
        Game.Seconds(1);
        _popups.GetActivePopup<DataSelectionPopup>()!.ChooseLocalButton.OnSubmit();
        Game.Seconds(1);
        Accept();
        Game.Seconds(2);
        // Looks at the last entry, since a declined obstacle has left a "no" before it.
        Assert.Equal("local", _heard[^1]);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    /// <summary>
    /// For Switch with the local save, declining the confirmation already counts as "local". In the
    /// other cases it is heard as nothing and the choice stays open. OnlyLocalMerge asks with the
    /// same words as Switch.
    /// </summary>
    [Theory]
    [InlineData(SelectionPopUpTypes.Switch, true, "switch.choose.device", "local")] // nothing is lost, so there is nothing to decline
    [InlineData(SelectionPopUpTypes.Switch, false, "switch.choose.remote", "")]
    [InlineData(SelectionPopUpTypes.Merge, true, "merge.choose.device", "")]
    [InlineData(SelectionPopUpTypes.Merge, false, "merge.choose.remote", "")]
    [InlineData(SelectionPopUpTypes.OnlyLocalMerge, false, "switch.choose.remote", "")]
    public void An_account_with_a_game_of_its_own_is_joined_only_on_purpose(SelectionPopUpTypes type, bool isLocal, string question,
        string heardOnEscape)
    {
        var popup = (DataSelectionPopup)_popups.Show(new UserSelectionPopupData(
            Save(7, 1200), Save(3, 5), VendorType.ggs, type, keepsLocal =>
                _heard.Add(keepsLocal ? "local" : "remote"), () => _heard.Add("left")))!;
        Game.Seconds(1);
        // Declines first. Where that settles nothing, the window must still be there, because the
        // second answer taps the same button again.
        Answer(isDeclined: true);
        Assert.Equal(heardOnEscape, string.Join(' ', _heard));
        if (heardOnEscape.Length > 0) return;

        Answer(isDeclined: false);
        Assert.Equal([isLocal ? "local" : "remote"], _heard);
        Assert.False(_popups.IsAnyPopupOpen());

        void Answer(bool isDeclined)
        {
            Game.Finger.Tap(UiPlaces.MiddleOf(isLocal ? popup.ChooseLocalButton : popup.ChooseCloudButton));
            Game.Seconds(1);
            var data = (ConfirmationPopupData)Scenes.All<ConfirmationPopup>().Single().Data;
            // The title shows that the question fits both the kind of joining and the side that
            // was picked.
            Assert.Equal($"ui.popup.confirmation.vendor.connection.{question}.title", data.Title);
            if (isDeclined) _framework.Get<BackButtonHelper>().OnBackButtonClick();
            else Accept();
            Game.Seconds(1);
        }
    }

    [Theory]
    [InlineData("escape")]
    [InlineData("cross")]
    [InlineData("a journey closes all windows")]
    public void An_account_is_given_up_once_however_the_question_ends(string way)
    {
        var popup = (DataSelectionPopup)_popups.Show(new UserSelectionPopupData(
            Save(7, 1200), Save(3, 5), VendorType.ggs, SelectionPopUpTypes.Merge, _ => _heard.Add("chosen"), () => _heard.Add("left")))!;
        Game.Seconds(1);
        if (way == "escape") _framework.Get<BackButtonHelper>().OnBackButtonClick();
        else if (way == "cross") Game.Finger.Tap(UiPlaces.MiddleOf(popup.CloseButton));
        else _popups.HideActivePopups();
        Game.Seconds(1);
        // Comparing the whole list catches a second "left" as well as a choice nobody made.
        Assert.Equal(["left"], _heard);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    /// <summary>
    /// Builds the least a main scene needs for popups: the canvas, with a container that fills it.
    /// The second after loading lets the scene settle.
    /// </summary>
    private void EnterIsland()
    {
        Scenes.Define(SceneNames.Main, b =>
            b.New<RectTransform>(SceneNames.PopupContainer, b.New<Canvas>(SceneNames.MainCanvas).Transform).Filling());
        Scenes.Load(SceneNames.Main);
        Game.Seconds(1);
    }

    /// <summary>
    /// Presses whichever button accepts, regardless of its color. Single throws unless exactly one
    /// confirmation is there.
    /// </summary>
    private void Accept() => Game.Finger.Tap(UiPlaces.MiddleOf(Scenes.All<ConfirmationPopup>().Single().AcceptButton!));

    /// <summary>
    /// Waits a second before it returns, so the popup is open and takes clicks. The callback is set
    /// apart from the two answers, which lets a test tell closing from declining.
    /// </summary>
    private ConfirmationPopup Ask(bool isReversed, EscapeAction escape)
    {
        var popup = (ConfirmationPopup)_popups.Show(new ConfirmationPopupData(
            "title", "message", null, "Yes", () => _heard.Add("yes"), "No", () => _heard.Add("no"), isReversed, escape)
        { Callback = () => _heard.Add("left") })!;
        Game.Seconds(1);
        return popup;
    }

    /// <summary>
    /// The score under "1" is what the selection window shows as coins, so Save(7, 1200) reads as
    /// "1,200" there.
    /// </summary>
    private static Dictionary<string, SerializableData> Save(int level, int coins) => new()
    {
        [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData { Level = level },
        [WispDataConstants.WISPDATA_KEYWORD_INVENTORY] = new WispInventoryData { Score = { ["1"] = coins } },
    };
}
