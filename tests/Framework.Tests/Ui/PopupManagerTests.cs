using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>How popups open, wait for their turn and close.</summary>
public sealed class PopupManagerTests : IDisposable
{
    private readonly StartedFramework _framework = new StartedFramework().UntilReady();
    private readonly PopupManager _popups;
    private readonly List<string> _heard = [];

    public PopupManagerTests()
    {
        _popups = _framework.Get<PopupManager>();
        foreach (var name in (string[])["A", "B", "C", "D", "E"])
            Templates.Add(PopupTemplateManager.Path + name, b => b.Popup<LoudPopup>(400, 300, name));

        var signals = _framework.Project.Signals;
        signals.Subscribe<PopupShowStartedSignal>(signal =>
            _heard.Add(FormattableString.Invariant($"{signal.Popup.Object.Name} comes in {signal.StateLength:0.00}")));
        signals.Subscribe<PopupShowEndedSignal>(signal => _heard.Add($"{signal.Popup.Object.Name} stands"));
        signals.Subscribe<PopupHideStartedSignal>(signal =>
            _heard.Add(FormattableString.Invariant($"{signal.Popup.Object.Name} goes in {signal.StateLength:0.00}")));
        signals.Subscribe<PopupHideEndedSignal>(signal => _heard.Add($"{signal.Popup.Object.Name} is gone"));
        signals.Subscribe<PopupStateChangeSignal>(signal => _heard.Add($"top: {signal.PopupData?.Name ?? "none"}"));
    }

    private TestLoop Game => _framework.Game;

    public void Dispose() => _framework.Dispose();

    [Fact]
    public void It_comes_with_its_data_stands_and_goes()
    {
        var popup = (LoudPopup)_popups.Show(new PopupData("A"))!;
        Assert.False(popup.IsStarted);
        Game.Frames(1);
        Assert.True(popup.IsStarted);
        Game.Seconds(1);
        _popups.Hide(popup);
        Game.Seconds(1);

        Assert.Equal(["A comes in 0.25", "top: A", "A stands", "A goes in 0.15", "top: none", "A is gone"], _heard);
        Assert.Equal((false, false, 1), (popup.IsAlive(), _popups.IsAnyPopupOpen(), popup.Closings));
        Assert.Empty(_popups.DefaultContainer!.Children);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void One_that_is_closed_in_the_call_that_opened_it_still_begins_before_it_ends()
    {
        var popup = (LoudPopup)_popups.Show(new PopupData("A"))!;
        _popups.HideActivePopups();
        Assert.Equal((true, false), (popup.IsClosing, _popups.IsOpen("A")));
        var next = _popups.Show(new PopupData("A"));
        Game.Seconds(1);

        Assert.Equal((1, true, false), (popup.Closings, popup.IsStartedBeforeItClosed, popup.IsAlive()));
        Assert.Same(next, _popups.GetActivePopup("A"));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void One_that_is_gone_before_it_could_begin_is_closed_all_the_same()
    {
        var popup = (LoudPopup)_popups.Show(new PopupData("A"))!;
        _popups.Hide(popup);
        popup.Object.DestroyNow();
        Game.Seconds(1);
        Assert.Equal((1, false), (popup.Closings, _popups.IsAnyPopupOpen()));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Popups_stack_and_the_veil_lies_beneath_the_top_one()
    {
        string Order() => string.Join(' ', _popups.DefaultContainer!.Children.Select(child => child.Object.Name));
        _popups.Show(new PopupData("A"));
        _popups.Show(new PopupData("B"));
        Game.Seconds(1);
        Assert.Equal("A BackgroundBlocker B InteractionBlocker", Order());

        _popups.HideActivePopup();
        Game.Seconds(1);
        Assert.Equal("BackgroundBlocker A", Order());
        Assert.Equal("A", _popups.CurrentPopup!.Object.Name);
    }

    [Fact]
    public void One_whose_ribbon_would_be_covered_goes_out_of_sight_with_all_that_stands_beside_it()
    {
        Templates.Add(PopupTemplateManager.Path + "Shining", b =>
        {
            var shining = b.Popup<LoudPopup>(400, 300, "Shining");
            b.Text(shining, TextStyle.Hint, "Beside", 300, 40).Named("Beside");
            return shining;
        });
        var popup = _popups.Show(new PopupData("Shining"))!;
        Game.Seconds(1);
        _popups.Show(new PopupData("B"));
        Game.Seconds(1);
        Assert.All(popup.Transform.Children, part => Assert.Equal(0, part.Object.Get<CanvasGroup>()!.Alpha));

        _popups.HideActivePopup();
        Game.Seconds(1);
        Assert.All(popup.Transform.Children, part => Assert.Equal(1, part.Object.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void One_that_is_open_is_not_opened_again_and_one_that_goes_cannot_be_hidden_again()
    {
        var popup = _popups.Show(new PopupData("A"));
        Assert.Same(popup, _popups.Show(new PopupData("A")));
        _popups.Hide(popup);
        Assert.NotSame(popup, _popups.Show(new PopupData("A")));
        _popups.Hide(popup);

        Assert.Equal(["Popup already open. -> A", "Popup is not visible."], Game.Errors);
    }

    [Fact]
    public void One_that_closes_can_open_the_next_of_its_kind()
    {
        var next = new PopupData("A");
        var first = _popups.Show(new PopupData("A", () => _popups.Show(next)));
        Game.Seconds(1);
        _popups.Hide(first);
        Game.Seconds(1);
        Assert.Same(next, _popups.GetActivePopup("A")?.Data);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Queued_ones_wait_for_all_locks_then_come_one_at_a_time_by_priority()
    {
        _popups.AddQueueLock("X");
        _popups.AddQueueLock("X");
        _popups.Queue(new PopupData("A", 100));
        _popups.Queue(new PopupData("B", 150));
        _popups.Queue(new PopupData("C", 50));
        _popups.RemoveQueueLock("X");
        Assert.False(_popups.IsAnyPopupOpen());

        _popups.RemoveQueueLock("X");
        Assert.Equal(["B", "A", "C"], CloseAll());
    }

    [Theory]
    [InlineData("A B C", "A B C")]
    [InlineData("A B C D", "A B D C")]
    [InlineData("A B C D E", "A B D E C")]
    public void Among_equals_the_search_for_a_place_decides(string queued, string shown)
    {
        _popups.AddQueueLock("X");
        foreach (var name in queued.Split(' ')) _popups.Queue(new PopupData(name));
        _popups.RemoveQueueLock("X");
        Assert.Equal(shown, string.Join(' ', CloseAll()));
    }

    [Fact]
    public void Those_that_nobody_has_asked_for_come_one_by_one_when_the_player_has_a_moment()
    {
        _popups.Queue(new PopupData("A") { ComesUnasked = true });
        _popups.Queue(new PopupData("B", 500) { ComesUnasked = true });
        Game.Seconds(5);
        Assert.False(_popups.IsAnyPopupOpen());
        Assert.True(_popups.IsQueueEmpty() && _popups.IsInQueue("A") && _popups.GetPopupCount() == 2);

        _popups.Show(new PopupData("C"));
        _popups.ShowNextUnasked(); // not over another
        Assert.False(_popups.IsOpen("B"));
        _popups.HideActivePopup();
        Game.Seconds(1);
        Assert.False(_popups.IsAnyPopupOpen());

        _popups.ShowNextUnasked();
        Assert.True(_popups.IsOpen("B"));
        _popups.HideActivePopup();
        Game.Seconds(1);
        Assert.False(_popups.IsOpen("A"));
        Assert.True(_popups.CallIn("A") && _popups.IsOpen("A"));
        Assert.False(_popups.CallIn("A"));
        Game.Seconds(0.5f);
        Game.Finger.Tap(new Vector2(20, 20)); // they know what has come
        Assert.False(_popups.IsOpen("A"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_key_that_was_on_its_way_does_not_close_what_has_just_come_by_itself(bool comesUnasked)
    {
        _popups.Show(new PopupData("A") { ComesUnasked = comesUnasked });
        Game.Seconds(0.5f);
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Game.Seconds(0.4f);
        Assert.Equal(comesUnasked, _popups.IsOpen("A"));
        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Assert.False(_popups.IsOpen("A"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_first_click_beside_one_that_came_by_itself_was_meant_for_something_else(bool comesUnasked)
    {
        _popups.Show(new PopupData("A") { ComesUnasked = comesUnasked });
        Game.Seconds(3);
        Game.Finger.Tap(new Vector2(20, 20));
        Assert.Equal(comesUnasked, _popups.IsOpen("A"));
        Game.Seconds(1.2f);
        Game.Finger.Tap(new Vector2(20, 20));
        Assert.False(_popups.IsOpen("A"));
    }

    [Fact]
    public void A_card_aside_blocks_nothing_and_waits_for_one_of_its_kind()
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Card<Card>(new(400, 300), new(20, -20), Vector2.Zero));
        var large = (LoudPopup)_popups.Show(new PopupData("A"))!;
        Game.Seconds(1);
        _popups.Hide(large);
        Game.Seconds(1);
        _popups.Queue(new PopupData("Card"));
        _popups.Queue(new PopupData("Card"));
        Game.Seconds(1);
        var card = _popups.Aside!;
        Assert.Equal((false, true, true), (_popups.IsAnyPopupOpen(), _popups.IsOpen("Card"), _popups.IsInQueue("Card")));

        var over = (LoudPopup)_popups.Show(new PopupData("A"))!; // it comes as if there were no card
        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(over.Frame().CloseButton));
        Game.Seconds(1);
        Assert.Equal((1, false), (over.Closings, card.IsClosing));
        Assert.Equal((false, true), (_popups.IsNextDue, _popups.IsQueueEmpty())); // or the game would make room for the second card

        _framework.Get<BackButtonHelper>().OnBackButtonClick();
        Assert.True(card.IsClosing);
        Game.Seconds(1);
        Assert.NotSame(card, _popups.Aside);
        Assert.Equal((true, false), (_popups.IsOpen("Card"), _popups.IsInQueue("Card")));
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData("Card")] // it stands aside
    [InlineData("Nowhere")]
    [InlineData("B")]
    public void Whoever_makes_room_for_the_next_one_hears_that_none_comes(string next)
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Card<Card>(new(400, 300), new(20, -20), Vector2.Zero));
        var isBusy = false;
        _framework.Project.Signals.Subscribe<PopupStateChangeSignal>(signal =>
            isBusy = signal.PopupData != null || !_popups.IsQueueEmpty());
        var first = _popups.Show(new PopupData("A"));
        Game.Seconds(1);
        _popups.AddQueueLock("X");
        _popups.Queue(new PopupData(next));
        _popups.Hide(first);
        Game.Seconds(1);
        Assert.True(isBusy);

        if (next == "B") _popups.RemoveAllPopupTypeFromQueue(next); // needless by now
        _popups.RemoveQueueLock("X");
        Game.Seconds(1);
        Assert.Equal((false, false), (isBusy, _popups.IsAnyPopupOpen()));
    }

    [Fact]
    public void One_that_has_gone_does_not_hear_of_the_next_of_its_kind()
    {
        var first = (LoudPopup)_popups.Show(new PopupData("A"))!;
        Game.Seconds(1);
        _popups.Queue(new PopupData("A"));
        _popups.Hide(first);
        var before = first.Heard;
        Game.Seconds(1);
        Assert.NotSame(first, _popups.CurrentPopup);
        Assert.Equal((true, before), (_popups.IsOpen("A"), first.Heard));
    }

    [Fact]
    public void A_queued_one_that_cannot_be_shown_does_not_hold_up_the_next()
    {
        _popups.Show(new PopupData("A"));
        _popups.Queue(new PopupData("Nowhere", 200));
        _popups.Queue(new PopupData("B"));
        Assert.Equal(["A", "B"], CloseAll());
        Assert.Single(Game.Errors);
    }

    [Fact]
    public void One_that_asks_for_data_of_its_own_opens_with_no_other()
    {
        Templates.Add(PopupTemplateManager.Path + "Choosy", b => b.Popup<ChoosyPopup>(400, 300, "Choosy"));
        Assert.Null(_popups.Show(new PopupData("Choosy")));
        Game.Frames(2);
        Assert.Contains("PopupData", Assert.Single(Game.Errors));
        Assert.False(_popups.IsAnyPopupOpen());

        Assert.Equal(3, _popups.Show<ChoosyPopup>(new ChoosyPopupData(3))!.Data.Wishes);
    }

    [Fact]
    public void One_that_was_destroyed_counts_as_closed_and_the_queue_goes_on()
    {
        var popup = (LoudPopup)_popups.Show(new PopupData("A"))!;
        _popups.Queue(new PopupData("B"));
        Game.Seconds(1);

        popup.Object.Destroy();
        Game.Frames(2);

        Assert.Equal((1, true), (popup.Closings, popup.IsDestroying));
        Assert.Equal("B", _popups.CurrentPopup!.Object.Name);
        Assert.Contains("A destroyed with Destroy or DestroyImmediate", Game.Errors);
    }

    [Fact]
    public void Beneath_the_top_one_lies_the_veil_also_when_another_was_destroyed_over_it()
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Popup<Card>(300, 200, "Card"));
        _popups.Show(new PopupData("Card"));
        _popups.Show(new PopupData("A"));
        var top = _popups.Show(new PopupData("B"))!;
        Game.Seconds(1);
        _popups.Show(new PopupData("C"))!.Object.Destroy();
        Game.Frames(2);
        Assert.Equal(top.Transform.SiblingIndex - 1, Scenes.First<BackgroundBlocker>()!.Transform.SiblingIndex);
    }

    [Fact]
    public void A_surprise_that_is_destroyed_before_anybody_has_noticed_it_gives_the_touches_back()
    {
        var below = _popups.Show(new PopupData("A"))!;
        Game.Seconds(1);
        var surprise = _popups.Show(new PopupData("B") { ComesUnasked = true })!;
        Game.Seconds(0.4f);
        surprise.Object.Destroy();
        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(below.Frame().CloseButton));
        Game.Seconds(1);
        Assert.False(_popups.IsAnyPopupOpen());
    }

    [Theory]
    [InlineData("escape")]
    [InlineData("close button")]
    [InlineData("outside")]
    [InlineData("enter")]
    public void Every_way_out_closes_it_once(string way)
    {
        var popup = (LoudPopup)_popups.Show(new PopupData("A"))!;
        popup.AcceptButton = popup.Frame().CloseButton;
        Game.Seconds(1);

        switch (way)
        {
            case "escape":
                _framework.Get<BackButtonHelper>().OnBackButtonClick();
                _framework.Get<BackButtonHelper>().OnBackButtonClick();
                break;
            case "close button":
                Game.Finger.Tap(UiPlaces.MiddleOf(popup.Frame().CloseButton));
                break;
            case "outside":
                Game.Finger.Tap(new Vector2(20, 20));
                Game.Finger.Tap(new Vector2(20, 20)); // one tap too many is nobody's fault
                break;
            default:
                Game.Press(Key.Enter);
                break;
        }

        Game.Seconds(1);
        Assert.Equal((1, false), (popup.Closings, popup.IsAlive()));
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData(300)]
    [InlineData(0)] // as high as what it shows
    public void While_it_comes_touches_reach_nothing(float height)
    {
        Templates.Add(PopupTemplateManager.Path + "Fitted", b =>
        {
            var fitted = b.Popup<LoudPopup>(400, height, "Fitted");
            b.Text(fitted.Body, TextStyle.Hint, "Much to tell", 300, 200);
            return fitted;
        });
        var popup = (LoudPopup)_popups.Show(new PopupData("Fitted"))!;
        Game.Frames(3);
        Game.Finger.Tap(UiPlaces.MiddleOf(popup.Frame().CloseButton));
        Assert.False(popup.IsClosing);
    }

    [Fact]
    public void One_that_came_by_itself_takes_no_touch_before_it_is_noticed_though_another_leaves_meanwhile()
    {
        var first = _popups.Show(new PopupData("A"));
        Game.Seconds(1);
        _popups.Hide(first);
        var next = (LoudPopup)_popups.Show(new PopupData("B") { ComesUnasked = true })!;
        Game.Seconds(0.4f);
        Assert.False(first.IsAlive());
        Game.Finger.Tap(UiPlaces.MiddleOf(next.Frame().CloseButton));
        Assert.False(next.IsClosing);

        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(next.Frame().CloseButton));
        Assert.True(next.IsClosing);
    }

    [Fact]
    public void While_one_comes_over_another_the_lower_one_does_not_open_it_to_touches()
    {
        _popups.Show(new PopupData("A"));
        Game.Seconds(0.15f);
        var upper = (LoudPopup)_popups.Show(new PopupData("B") { ComesUnasked = true })!;
        Game.Seconds(0.3f);
        Game.Finger.Tap(UiPlaces.MiddleOf(upper.Frame().CloseButton));
        Assert.False(upper.IsClosing);

        Game.Seconds(1);
        Game.Finger.Tap(UiPlaces.MiddleOf(upper.Frame().CloseButton));
        Assert.True(upper.IsClosing);
    }

    /// <summary>But whoever clicks twice on what closes a window doesn't mean what lies there behind it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_while_one_fades_out_still_reaches_what_lies_behind(bool isElsewhere)
    {
        Templates.Add(PopupTemplateManager.Path + "Large", b => b.Popup<LoudPopup>(1400, 900, "Large"));
        var large = (LoudPopup)_popups.Show(new PopupData("Large"))!;
        Game.Seconds(1);
        var small = (LoudPopup)_popups.Show(new PopupData("B"))!;
        Game.Seconds(1);
        var (cross, behind) = (UiPlaces.MiddleOf(small.Frame().CloseButton), UiPlaces.MiddleOf(large.Frame().CloseButton));
        Game.Finger.Tap(cross);
        Assert.Equal((true, false), (small.IsClosing, large.IsClosing));
        if (!isElsewhere) large.Frame().CloseButton.Transform.Position = new(cross, 0);
        Game.Finger.Tap(isElsewhere ? behind : cross);
        Assert.False(large.IsClosing);
        Game.Seconds(0.5f);
        Assert.Equal(isElsewhere, large.Closings == 1);
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData("cross", false)]
    [InlineData("key", true)]
    [InlineData("elsewhere", true)]
    public void A_second_click_on_its_cross_reaches_nothing_behind_it_when_it_is_gone(string way, bool counts)
    {
        Templates.Add(PopupTemplateManager.Path + "Large", b => b.Popup<LoudPopup>(1400, 900, "Large"));
        var large = (LoudPopup)_popups.Show(new PopupData("Large"))!;
        Game.Seconds(1);
        var small = (LoudPopup)_popups.Show(new PopupData("B"))!;
        Game.Seconds(1);
        var cross = UiPlaces.MiddleOf(small.Frame().CloseButton);
        if (way != "elsewhere") large.Frame().CloseButton.Transform.Position = new(cross, 0);
        if (way == "key") _framework.Get<BackButtonHelper>().OnBackButtonClick();
        else Game.Finger.Tap(cross);
        Game.Seconds(0.4f);
        Assert.False(small.IsAlive());

        Game.Finger.Tap(UiPlaces.MiddleOf(large.Frame().CloseButton));
        Assert.Equal(counts, large.IsClosing);
        Game.Seconds(1);
        if (!counts) Game.Finger.Tap(cross);
        Assert.Equal(1, large.Closings);
        Game.Seconds(1.2f);
        Assert.Empty(_popups.DefaultContainer!.Children);
        Assert.Empty(Game.Errors);
    }

    private List<string> CloseAll()
    {
        var shown = new List<string>();
        while (_popups.IsAnyPopupOpen())
        {
            shown.Add(_popups.CurrentPopup!.Object.Name);
            _popups.HideActivePopup();
            Game.Seconds(0.5f);
        }

        return shown;
    }

    private sealed class ChoosyPopupData(int wishes) : PopupData("Choosy")
    {
        public int Wishes => wishes;
    }

    private sealed class ChoosyPopup : GamePopup<ChoosyPopupData>;

    private sealed class Card : BrcBasePopup
    {
        public override bool StandsAside => true;
    }

    private sealed class LoudPopup : BrcBasePopup
    {
        public bool IsStarted { get; private set; }
        public bool IsStartedBeforeItClosed { get; private set; }
        public int Closings { get; private set; }
        public int Heard { get; private set; }

        public override void OnOutsideClick() => PopupManager.Hide(this);

        public override void OnClose()
        {
            base.OnClose();
            Closings++;
            IsStartedBeforeItClosed = IsStarted;
            Data.Callback?.Invoke();
        }

        protected override void OnStart()
        {
            Assert.NotNull(Data);
            IsStarted = true;
            Listen<PopupShowStartedSignal>(_ => Heard++);
        }
    }
}
