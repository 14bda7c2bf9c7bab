/*
 * Covers the order in which PopupManager opens queued popups and what holds them back: locks, an
 * open popup, a card aside of the same kind, or data marked ComesUnasked. Most tests queue behind
 * a lock or an open popup, let go, and read the order from CloseAll or from what is open
 * afterwards. Cards that stand aside don't count as open for IsAnyPopupOpen, yet IsOpen finds them
 * by name. The rest check that the queue moves on after a popup fails, is destroyed or is taken
 * out.
 */
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Which popup comes next, and when.</summary>
public sealed class PopupQueueTests : IDisposable
{
    private readonly PopupStage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Queued_ones_wait_for_all_locks_then_come_one_at_a_time_by_priority()
    {
        _stage.Popups.AddQueueLock("X");
        // Locks are counted by name: added twice, X has to be removed twice before anything opens.
        _stage.Popups.AddQueueLock("X");
        _stage.Popups.Queue(new PopupData("A", 100));
        _stage.Popups.Queue(new PopupData("B", 150));
        _stage.Popups.Queue(new PopupData("C", 50));
        _stage.Popups.RemoveQueueLock("X");
        Assert.False(_stage.Popups.IsAnyPopupOpen());

        _stage.Popups.RemoveQueueLock("X");
        // The higher number comes first: 150, 100, 50.
        Assert.Equal(["B", "A", "C"], _stage.CloseAll());
    }

    /// <summary>
    /// Equal priorities don't come in the order of queueing. D lands between B and C, and E between
    /// D and C, as if each went right behind the entry at index count / 2: with A B C waiting that
    /// is index 1, B.
    /// </summary>
    [Theory]
    [InlineData("A B C", "A B C")]
    [InlineData("A B C D", "A B D C")]
    [InlineData("A B C D E", "A B D E C")]
    public void Among_equals_the_search_for_a_place_decides(string queued, string shown)
    {
        _stage.Popups.AddQueueLock("X");
        foreach (var name in queued.Split(' ')) _stage.Popups.Queue(new PopupData(name));
        _stage.Popups.RemoveQueueLock("X");
        Assert.Equal(shown, string.Join(' ', _stage.CloseAll()));
    }

    [Fact]
    public void Those_that_nobody_has_asked_for_come_one_by_one_when_the_player_has_a_moment()
    {
        _stage.Popups.Queue(new PopupData("A") { ComesUnasked = true });
        _stage.Popups.Queue(new PopupData("B", 500) { ComesUnasked = true });
        _stage.Game.Seconds(5);
        Assert.False(_stage.Popups.IsAnyPopupOpen());
        // The queue counts as empty because these two never open by themselves, though they are
        // still found by name and counted.
        Assert.True(_stage.Popups.IsQueueEmpty() && _stage.Popups.IsInQueue("A") && _stage.Popups.GetPopupCount() == 2);

        _stage.Popups.Show(new PopupData("C"));
        _stage.Popups.ShowNextUnasked(); // not over another
        Assert.False(_stage.Popups.IsOpen("B"));
        _stage.Popups.HideActivePopup();
        _stage.Game.Seconds(1);
        Assert.False(_stage.Popups.IsAnyPopupOpen());

        // Each call opens one at most, here B with its priority of 500. A doesn't follow when B
        // has closed.
        _stage.Popups.ShowNextUnasked();
        Assert.True(_stage.Popups.IsOpen("B"));
        _stage.Popups.HideActivePopup();
        _stage.Game.Seconds(1);
        Assert.False(_stage.Popups.IsOpen("A"));
        // CallIn opens a waiting popup by name and returns false once it no longer waits.
        Assert.True(_stage.Popups.CallIn("A") && _stage.Popups.IsOpen("A"));
        Assert.False(_stage.Popups.CallIn("A"));
        _stage.Game.Seconds(0.5f);
        // One that is called in counts as asked for, so the first tap beside it closes it. After
        // ShowNextUnasked that tap would be ignored.
        _stage.Game.Finger.Tap(new Vector2(20, 20)); // they know what has come
        Assert.False(_stage.Popups.IsOpen("A"));
    }

    [Fact]
    public void Gifts_go_on_waiting_while_others_may_come()
    {
        _stage.Popups.Queue(new PopupData("A", 200) { ComesUnasked = true, IsTreat = true });
        // With withTreats false a treat is passed over and keeps its place, even before a popup of
        // lower priority such as B.
        _stage.Popups.ShowNextUnasked(withTreats: false);
        Assert.False(_stage.Popups.IsAnyPopupOpen());
        _stage.Popups.Queue(new PopupData("B") { ComesUnasked = true });
        _stage.Popups.ShowNextUnasked(withTreats: false);
        Assert.Equal((false, true), (_stage.Popups.IsOpen("A"), _stage.Popups.IsOpen("B")));
    }

    [Fact]
    public void A_card_aside_blocks_nothing_and_waits_for_one_of_its_kind()
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Card<Card>(new(400, 300), new(20, -20), Vector2.Zero));
        var large = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Game.Seconds(1);
        _stage.Popups.Hide(large);
        _stage.Game.Seconds(1);
        _stage.Popups.Queue(new PopupData("Card"));
        _stage.Popups.Queue(new PopupData("Card"));
        _stage.Game.Seconds(1);
        var card = _stage.Popups.Aside!;
        // The first card stands in Aside and leaves the stage free for popups. The second has to
        // wait, as only one of its kind can be there.
        Assert.Equal((false, true, true), (_stage.Popups.IsAnyPopupOpen(), _stage.Popups.IsOpen("Card"), _stage.Popups.IsInQueue("Card")));

        var over = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!; // it comes as if there were no card
        _stage.Game.Seconds(1);
        // The tap closes only the popup above; the card stays as it is.
        _stage.Game.Finger.Tap(UiPlaces.MiddleOf(over.Frame().CloseButton));
        _stage.Game.Seconds(1);
        Assert.Equal((1, false), (over.Closings, card.IsClosing));
        // Or the game would make room for the second card
        Assert.Equal((false, true), (_stage.Popups.IsNextDue, _stage.Popups.IsQueueEmpty()));

        // With no popup over it, the card takes the back button, and its end lets the second card
        // in.
        _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        Assert.True(card.IsClosing);
        _stage.Game.Seconds(1);
        Assert.NotSame(card, _stage.Popups.Aside);
        Assert.Equal((true, false), (_stage.Popups.IsOpen("Card"), _stage.Popups.IsInQueue("Card")));
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void No_key_answers_a_card_that_waits_for_a_click()
    {
        Templates.Add(PopupTemplateManager.Path + "Patient", b => b.Note<PatientCard>(400, 300));
        var card = _stage.Popups.Show(new PopupData("Patient"))!;
        _stage.Game.Seconds(1);
        // A patient card leaves the back button to whatever would get it without the card.
        _stage.Framework.Get<BackButtonHelper>().OnBackButtonClick();
        // As if it weren't there, the game asks whether to quit
        Assert.Equal((false, true), (card.IsClosing, _stage.Popups.IsOpen<ConfirmationPopup>()));
    }

    [Fact]
    public void What_waits_for_a_card_of_its_kind_lets_others_pass()
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Card<Card>(new(400, 300), new(20, -20), Vector2.Zero));
        _stage.Popups.Queue(new PopupData("Card", 150));
        _stage.Popups.Queue(new PopupData("Card", 150));
        _stage.Game.Seconds(1);
        _stage.Popups.Queue(new PopupData("A"));
        // A opens at once although the waiting card has the higher priority, because that card
        // can't come before the first one has gone.
        Assert.Equal((true, true), (_stage.Popups.IsOpen("A"), _stage.Popups.IsInQueue("Card")));
    }

    [Theory]
    [InlineData("Card")] // it stands aside
    [InlineData("Nowhere")]
    [InlineData("B")]
    public void Whoever_makes_room_for_the_next_one_hears_that_none_comes(string next)
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Card<Card>(new(400, 300), new(20, -20), Vector2.Zero));
        var isBusy = false;
        _stage.Framework.Project.Signals.Subscribe<PopupStateChangeSignal>(signal =>
            isBusy = signal.PopupData != null || !_stage.Popups.IsQueueEmpty());
        var first = _stage.Popups.Show(new PopupData("A"));
        _stage.Game.Seconds(1);
        _stage.Popups.AddQueueLock("X");
        _stage.Popups.Queue(new PopupData(next));
        _stage.Popups.Hide(first);
        _stage.Game.Seconds(1);
        // A has gone, but the locked queue still holds an entry, so the listener expects another
        // popup.
        Assert.True(isBusy);

        if (next == "B") _stage.Popups.RemoveAllPopupTypeFromQueue(next); // needless by now
        // No popup becomes the top one in any of the three cases: the card stands aside, Nowhere
        // has no template, and B has left the queue. The manager must still send a signal, with no
        // data and an empty queue.
        _stage.Popups.RemoveQueueLock("X");
        _stage.Game.Seconds(1);
        Assert.Equal((false, false), (isBusy, _stage.Popups.IsAnyPopupOpen()));
    }

    [Fact]
    public void One_that_has_gone_does_not_hear_of_the_next_of_its_kind()
    {
        var first = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Game.Seconds(1);
        _stage.Popups.Queue(new PopupData("A"));
        _stage.Popups.Hide(first);
        // Taken after Hide, so that only what reaches it later, such as the opening of the second
        // A, could change the value.
        var before = first.Heard;
        _stage.Game.Seconds(1);
        Assert.NotSame(first, _stage.Popups.CurrentPopup);
        Assert.Equal((true, before), (_stage.Popups.IsOpen("A"), first.Heard));
    }

    [Fact]
    public void A_queued_one_that_cannot_be_shown_does_not_hold_up_the_next()
    {
        _stage.Popups.Show(new PopupData("A"));
        // It is first in line with 200. Its failure logs the one error, and B must open without
        // another call.
        _stage.Popups.Queue(new PopupData("Nowhere", 200));
        _stage.Popups.Queue(new PopupData("B"));
        Assert.Equal(["A", "B"], _stage.CloseAll());
        Assert.Single(_stage.Game.Errors);
    }

    [Fact]
    public void One_that_was_destroyed_counts_as_closed_and_the_queue_goes_on()
    {
        var popup = (LoudPopup)_stage.Popups.Show(new PopupData("A"))!;
        _stage.Popups.Queue(new PopupData("B"));
        _stage.Game.Seconds(1);

        // This goes past Hide. Within two frames the manager has to notice the loss, count the
        // closing, log the error and open B.
        popup.Object.Destroy();
        _stage.Game.Frames(2);

        Assert.Equal((1, true), (popup.Closings, popup.IsDestroying));
        Assert.Equal("B", _stage.Popups.CurrentPopup!.Object.Name);
        Assert.Contains("A destroyed with Destroy or DestroyImmediate", _stage.Game.Errors);
    }

    [Fact]
    public void None_opens_any_more_when_the_game_ends()
    {
        Scenes.Define("Quit", _ => { });
        _stage.Popups.Show(new PopupData("A"));
        _stage.Popups.Queue(new PopupData("B"));
        _stage.Game.Seconds(1);
        QuitHelper.GetInstance().QuitGame("test");
        _stage.Game.RunUntil(() => _stage.Game.Loop.IsQuitting);
        // Heard keeps each change of the top popup, so B would show up here even if it had been
        // open only for a moment.
        Assert.DoesNotContain("top: B", _stage.Heard);
        Assert.Empty(_stage.Game.Errors);
    }

    [Fact]
    public void Beneath_the_top_one_lies_the_veil_also_when_another_was_destroyed_over_it()
    {
        Templates.Add(PopupTemplateManager.Path + "Card", b => b.Popup<Card>(300, 200, "Card"));
        _stage.Popups.Show(new PopupData("Card"));
        _stage.Popups.Show(new PopupData("A"));
        var top = _stage.Popups.Show(new PopupData("B"))!;
        _stage.Game.Seconds(1);
        // C goes without Hide, so the veil has to find its way back from C to directly beneath B.
        // The card at the bottom must not draw it further down.
        _stage.Popups.Show(new PopupData("C"))!.Object.Destroy();
        _stage.Game.Frames(2);
        Assert.Equal(top.Transform.SiblingIndex - 1, Scenes.First<BackgroundBlocker>()!.Transform.SiblingIndex);
    }

    /// <summary>
    /// Whether a popup stands aside is decided by this property and not by the way its template is
    /// built.
    /// </summary>
    private sealed class Card : BrcBasePopup
    {
        public override bool StandsAside => true;
    }

    /// <summary>
    /// Stands aside too, but is left open by the back button.
    /// </summary>
    private sealed class PatientCard : BrcBasePopup
    {
        public override bool StandsAside => true;
        public override bool IsPatient => true;
    }
}
