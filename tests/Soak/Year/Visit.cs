/*
 * Plays one short session of the game through key presses, button calls and its managers, and
 * gathers what went wrong. ReadGreetings deals with the windows that open unasked; Play then goes
 * through contests, quests, the island, the cove, the clan, the season and the dock buttons. Play
 * is a lazy iterator: a step runs only when the caller asks for it, and the caller may stop
 * between two steps. The steps add to _deeds and Faults as they go, so both are complete only when
 * the caller has finished. A window that doesn't close ends the visit with a TimeoutException.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Cave.Popup;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Support;
using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Soak.Year;

/// <summary>What somebody does who looks in for some minutes: a little of everything that there is.</summary>
internal sealed class Visit(TestGame game)
{
    private const int Clan = 1;
    /// <summary>
    /// Bounds two things: the seconds after which ReadGreetings gives up on an open window, and the
    /// windows that CloseWindows closes in one go.
    /// </summary>
    private const int MostWindows = 60;
    private const int MostGifts = 40;
    private const int MostCalls = 5;
    /// <summary>
    /// Counts turns for each call of Follow, so the tides and the island have 25 each.
    /// </summary>
    private const int MostDeeds = 25;
    private const int MinutesInTheCove = 4;
    private const int QuietSeconds = 6;
    private const float LongestJourney = 60;

    /// <summary>They don't spend their last gems on a season.</summary>
    private const int GemsForPass = 60;

    /// <summary>The window before them has led to these gifts.</summary>
    private static readonly string[] Gifts = ["BoardRewardPopup", nameof(AnimatedRewardPopup)];

    /// <summary>
    /// Greetings without the gifts among them; ToString reports them.
    /// </summary>
    private readonly List<string> _seen = [];
    private int _deeds;

    /// <summary>
    /// Callbacks of the clan requests may add to this later than the call that made them, so read
    /// it after the visit.
    /// </summary>
    public List<string> Faults { get; } = [];

    public override string ToString() => $"{_deeds} deeds, saw {string.Join(' ', _seen)}";

    /// <summary>The windows that open by themselves. They take what is a present, and close all others.</summary>
    public List<string> ReadGreetings()
    {
        // With no window the loop ends after six seconds. A window sets quiet back to 0 and the
        // loop raises it to 1, so five quiet seconds must follow the last one.
        var greetings = new List<string>();
        for (var (quiet, seconds) = (0, 0); quiet < QuietSeconds; quiet++, seconds++)
        {
            game.Seconds(1);
            if (game.Get<PopupManager>().CurrentPopup.Alive() is not { } window) continue;
            quiet = 0;
            if (!greetings.Contains(window.Object.Name)) greetings.Add(window.Object.Name);
            // The seconds run from the start of the greetings, not from the opening of this
            // window.
            if (seconds > MostWindows) throw new TimeoutException($"{window.Object.Name} doesn't close");
            // Who leaves a present is asked whether they mean it
            if (!window.IsClosing) game.Press(window is PopOfferPopup ? Key.Enter : Key.Escape);
        }

        // Callers limit the number of greetings, and a reward shown after another window is not
        // one of its own.
        greetings.RemoveAll(Gifts.Contains);
        _seen.AddRange(greetings);
        return greetings;
    }

    /// <summary>One thing after the other, and what it was.</summary>
    public IEnumerable<string> Play()
    {
        // BuyPass taps its button once and answers no further question, so it relies on this.
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        // The filter is lazy: whether the second contest can be joined is asked only after the
        // first has been joined.
        foreach (var contest in new[] { EventType.Default, EventType.TradeRace }.Where(game.Get<OnlineEventsManager>().CanJoinEvent))
        {
            game.Get<OnlineEventsManager>().TryJoinToEvent(contest);
            game.Seconds(5);
            yield return $"joined {contest}";
        }

        foreach (var deed in Follow("tides", game.Get<PeriodicQuestManager>().GetActiveUnfinishedQuests)) yield return deed;
        if (game.Get<MapEventManager>().IsAnyPlayableEventActive)
        {
            // A caller that stops before GoHome below leaves the player on the island and has to
            // bring them home itself.
            Sail(game.Get<EventTravel>().LoadCurrentMap);
            yield return "sailed to the island";
            foreach (var deed in Follow("island", () => game.Get<EventQuests>().GetAllQuests()
                .Where(quest => !quest.IsCompleted && quest.State != QuestState.Waiting))) yield return deed;
            GoHome();
            yield return "sailed home";
        }

        foreach (var deed in LiveInTheCove()) yield return deed;
        foreach (var deed in Call()) yield return deed;
        game.PlayMergeVisit();
        CloseWindows();
        yield return "played at the merge table";
        KeepCompany();
        yield return "saw his clan";
        BuyPass();
        yield return "thought about the season";
        // The list is fixed before the first window opens, because taking gifts changes the very
        // counts it is chosen by.
        foreach (var button in Scenes.All<DockButton>().Where(button => button.Look is { IsLocked: false, Gifts: > 0 }).ToList())
        {
            LookInto(button);
            yield return $"looked into {button.GetType().Name}";
        }

        game.Seconds(2);
        foreach (var button in Scenes.All<DockButton>().Where(button => button.Look is { Gifts: > 0 }))
            Faults.Add($"{button.GetType().Name} glows though he has taken all");
    }

    /// <summary>Everything there has come to rest.</summary>
    public void GoHome()
    {
        // The story is heard out before the map is checked, and Sail listens again after arrival.
        new Beachcomber(game).ListenToStory();
        if (!game.Get<MapLoadManager>().IsActiveMapBase())
            Sail(() => game.Get<IExpeditionManager>().StartChangeExpedition(MapTypeHelper.BaseMapIndex));
    }

    private IEnumerable<string> LiveInTheCove()
    {
        var player = new PatientPlayer(game, isSettled: true);
        for (var minutes = 0; minutes < MinutesInTheCove && !player.IsDone; minutes++)
        {
            player.Play(60);
            yield return $"cove: {player.Errand}";
        }

        // Reached only when the loop has run out, so a visit stopped in the cove doesn't count
        // these.
        _deeds += player.Cleared;
        GoHome();
    }

    /// <summary>
    /// Takes turns until the player is idle or 25 have gone by. Only turns that worked count as
    /// deeds, but others are reported too and use up the limit. The quests come as a function, so
    /// that each call sees their present state.
    /// </summary>
    private IEnumerable<string> Follow(string what, Func<IEnumerable<IQuestModel>> quests)
    {
        var player = new MachinePlayer(new TestHands(game)) { Quests = quests };
        player.Pastime = player.Clearing.TryNearest;
        for (var deeds = 0; deeds < MostDeeds; deeds++)
        {
            var turn = player.DoNextThing().Now();
            if (turn == Turn.Worked) _deeds++;
            if (turn == Turn.Idle) break;
            yield return $"{what}: {player.Errands.Last}";
        }

        CloseWindows();
    }

    private void Sail(Action begin)
    {
        begin();
        // Gives the journey time to begin; otherwise the wait below could find no change under way
        // and end at once.
        game.Seconds(1);
        game.RunUntil(() => !game.Get<IExpeditionManager>().IsChangingExpedition(), LongestJourney);
        new Beachcomber(game).ListenToStory();
    }

    /// <summary>Into the cave.</summary>
    private IEnumerable<string> Call()
    {
        // Tokens are counted anew before each call, so three tokens allow three calls if each
        // costs one, and none opens no window.
        for (var calls = 0; calls < MostCalls && game.Count(ExchangeType.Score, ScoreType.SlotToken) > 0; calls++)
        {
            if (!game.IsShown(nameof(SlotPopup))) game.Get<PopupManager>().Show(new SlotPopupData(null));
            game.Seconds(1);
            game.Press(Key.Space);
            game.Seconds(5);
            yield return "called into the cave";
        }

        CloseWindows();
    }

    private void KeepCompany()
    {
        var clans = game.Get<ClanManager>();
        // Whether there is a clan is asked only once the service is ready.
        game.RunUntil(() => clans.ServiceState == ServiceState.Ready);
        if (!clans.HasClan) clans.JoinAClan(Clan, _ => { }, error => Faults.Add(error.Message));
        // The answer comes through the callbacks, so the game must run on for it to arrive.
        game.Seconds(3);
        var help = game.Get<ClanHelpManager>();
        help.SetCheckPeriod(5, checkNow: true);
        game.Seconds(3);
        if (help.IsHelpAvailable()) help.CreateLifeRequest(() => { }, error => Faults.Add(error.Message));
        CloseWindows();
    }

    private void BuyPass()
    {
        var season = game.Get<GoldPassManager>();
        // Exactly 60 gems are enough. Returning here is no fault, and no window has been opened
        // yet.
        if (season.GetPassOnSale() == null || game.Count(ExchangeType.Score, ScoreType.Gem) < GemsForPass) return;
        season.ShowOffer(0);
        game.Seconds(1);
        game.Tap("BuyButton");
        game.Seconds(3);
        if (!season.IsGoldPassActivated) Faults.Add("He has no pass, though he bought one");
        CloseWindows();
    }

    private void LookInto(DockButton button)
    {
        button.Parts.Button.OnSubmit();
        game.Seconds(2);
        // Goes back to the first page, then takes gifts page by page to the last. A window without
        // a season track can't turn, so its gifts are taken just once.
        while (TryTurnPage(arrows => arrows.PreviousButton)) { }
        do TakeGifts();
        while (TryTurnPage(arrows => arrows.NextButton));
        CloseWindows();
    }

    /// <summary>The way of a season is longer than its window.</summary>
    private bool TryTurnPage(Func<ScrollArrows, Button> direction)
    {
        if (Scenes.First<GoldPassPopupScrollView>() is not { } track) return false;
        var place = track.List.NormalizedPosition.X;
        direction(track.Arrows).OnSubmit();
        game.Seconds(1);
        // The end is recognised by the track standing still: a move from 0.40 to 0.55 is a turn,
        // from 1.00 to 1.00 is not.
        return MathF.Abs(track.List.NormalizedPosition.X - place) > 0.01f;
    }

    private void TakeGifts()
    {
        // Looks for a button anew each time, since taking a gift changes the window. The limit
        // ends the loop even if the same button keeps turning up.
        for (var gifts = 0; gifts < MostGifts && FindGift() is { } gift; gifts++)
        {
            gift.OnSubmit();
            game.Seconds(3);
            // A reward may need several key presses before its window goes; until then it lies
            // over the next gift.
            for (var taps = 0; taps < 8 && game.IsShown("AnimatedRewardPopup"); taps++)
            {
                game.Press(Key.Enter);
                game.Seconds(2);
            }
        }
    }

    /// <summary>
    /// The order matters: an open chain offer alone decides, and gives null when its step has a
    /// price or can't be claimed yet. Next comes the grand reward, then any active button that is
    /// named TakeButton or sits directly under an object of that name.
    /// </summary>
    private Button? FindGift()
    {
        if (game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>() is { } gangway)
            // A step with a price is no gift
            return gangway.Primary is { Package.IsFree: true, ClaimButton: { CanInteract: true } next } ? next : null;
        if (Scenes.First<GoldPassGrandRewardView>()?.ClaimButton is { Object.ActiveInHierarchy: true } chest) return chest;
        return Scenes.All<Button>().FirstOrDefault(button => button.CanInteract && (button.Object.Name == "TakeButton"
            || button.Transform.Parent?.Object.Name == "TakeButton") && button.Object.ActiveInHierarchy);
    }

    private void CloseWindows()
    {
        var windows = new OpenWindows(new TestHands(game));
        for (var closed = 0; windows.CloseOne().Now(); closed++)
        {
            // Sixty windows may close; the sixty-first throws, so windows that keep reopening
            // can't hold up the run forever.
            if (closed == MostWindows) throw new TimeoutException($"{game.Get<PopupManager>().CurrentPopup?.Object.Name} doesn't close");
            game.Seconds(1);
        }
    }
}
