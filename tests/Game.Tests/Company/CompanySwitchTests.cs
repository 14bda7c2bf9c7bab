/*
 * Runs whole simulated games and checks what changes with CompanySwitch: the club area or its
 * door, the help stage, the leaderboards and one of the tips. Start sets the common options,
 * WaitForRaces moves time on until a race has more than a day left, and Earn adds points. Switch
 * flips the setting through the settings popup, while some tests set IsOn directly. AssertCompany
 * then checks the visible signs together, so a test fails if just one of them lags behind the
 * switch.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Boards;
using BrindleCove.Game.Live.Boards.Contests;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Whoever plays alone meets no made-up people unless they ask for them.</summary>
public sealed class CompanySwitchTests
{
    /// <summary>
    /// In seconds, as it is added to the race's remaining time and handed to CloseFor.
    /// </summary>
    private const int Day = 86400;

    [Fact]
    public void Nobody_hears_of_clubs_and_races_until_they_switch_them_on_and_then_all_is_there_at_once()
    {
        using var game = Start(options => options.IsInvited = true);
        WaitForRaces(game);
        // Gathered before the switch is touched, without the two kinds of button that it governs.
        // The check for emptiness matters because Assert.All further down would pass on an empty
        // list.
        var rows = Scenes.All<DockButton>().Where(row => row.IsOn && row is not (ClanDoor or LeaderboardArea)).ToList();
        Assert.NotEmpty(rows);
        AssertCompany(game, isThere: false);
        // Points earned while company is off don't count for the race: 20 go in and the score
        // stays 0.
        Earn(game, 20);
        Assert.Equal(0, game.Get<TournamentManager>().GetScore(EventType.Default));
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        Switch(game);
        AssertCompany(game, isThere: true);
        Assert.True(game.Get<PopupManager>().IsInQueue<ClanJoinPopup>() || game.IsShown(nameof(ClanJoinPopup)));
        Assert.All(rows, row => Assert.True(row.IsOn, row.NameKey)); // the player's own things never went
        // A restart shows that the choice was stored and not just held in memory.
        game.CloseFor(60);
        game.Seconds(5);
        AssertCompany(game, isThere: true);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_switches_them_off_finds_club_points_and_prize_again()
    {
        using var game = Start(options => options.Settings["EnableClanChatReport"] = "true");
        game.Get<CompanySwitch>().IsOn = true;
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        WaitForRaces(game);
        game.JoinClan(ClanGame.LanternRow);
        Earn(game, 20);
        game.Get<TournamentManager>().JoinTournament(EventType.Default);
        game.RunUntil(() => game.Get<TournamentManager>().HasJoinedTournament(EventType.Default));
        // The points have to be sent before company is switched off, so that nothing is still
        // under way when the score is compared with 20 below.
        game.RunUntil(() => game.Get<TournamentManager>().GetUnSyncScore(EventType.Default) == 0);
        game.AnswerGreetings();
        game.RunUntil(game.Get<ClanArea>().IsShown);

        Switch(game);
        game.RunUntil(() => !game.Get<ClanArea>().IsShown());
        AssertCompany(game, isThere: false);
        Assert.Equal(20, game.Get<TournamentManager>().GetScore(EventType.Default));
        // The race ends while the game is closed, with a day to spare. The prize is then due, yet
        // it must not show up for as long as company is off.
        game.CloseFor(game.Get<TournamentManager>().GetRemainingTime(EventType.Default) + Day);
        game.AnswerGreetings();
        game.Seconds(60);
        AssertCompany(game, isThere: false);
        Assert.False(game.IsShown("EnergyLeaderboardPopup"));

        game.Get<CompanySwitch>().IsOn = true;
        // The popup that stayed away above comes once company is back, which shows that the prize
        // was held and not lost. The club is still the one joined at the start.
        game.RunUntil(() => game.IsShown("EnergyLeaderboardPopup"), 90);
        Assert.Equal(ClanGame.LanternRow, game.Clans.ActiveClanID);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Only_who_wants_company_reads_about_neighbours()
    {
        using var game = Start(_ => { });
        // Both rounds use the same game, so tips chosen once at the start would fail one of them.
        foreach (var isOn in (bool[])[false, true])
        {
            game.Get<CompanySwitch>().IsOn = isOn;
            Assert.Equal(isOn, game.ReadTips().Contains("Neighbours, freshly made up"));
        }
    }

    /// <summary>A game of the time before there was a switch.</summary>
    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void At_first_it_is_on_where_somebody_has_a_club_or_others_play(bool hasClub, bool isShared, bool isOn)
    {
        using var game = Start(options => options.Settings["IsBackendShared"] = isShared ? "true" : "false");
        if (hasClub) game.JoinClan(ClanGame.LanternRow);
        // Without the stored key the next start has to decide by itself. Flushing comes before the
        // restart so that the deletion is what it finds.
        game.Get<PlayerPreferences>().Delete(CompanySwitch.COMPANY_KEY);
        Preferences.Flush();
        game.CloseFor(60);
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Seconds(3);
        // With a club on an unshared backend this is (true, true, false): on, area shown, no door.
        // With no club on a shared one it is (true, false, true), the door in place of the area.
        // With neither, all three are false.
        Assert.Equal((isOn, isOn && hasClub, isOn && !hasClub),
            (game.Get<CompanySwitch>().IsOn, game.Get<ClanArea>().IsShown(), game.Get<ClanDoor>().IsOn));

        game.Get<CompanySwitch>().IsOn = false; // whoever has said so isn't asked again
        game.CloseFor(60);
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Seconds(3);
        Assert.Equal((false, false, false), (game.Get<CompanySwitch>().IsOn, game.Get<ClanArea>().IsShown(), game.Get<ClanDoor>().IsOn));
    }

    /// <summary>Or what waits for the player, such as that their last club sent them away, would be told twice.</summary>
    [Fact]
    public void Who_has_company_anyway_switches_nothing_by_joining_a_club()
    {
        using var game = Start(options => options.Settings["IsBackendShared"] = "true");
        game.Get<PlayerPreferences>().Delete(CompanySwitch.COMPANY_KEY);
        var switched = 0;
        game.Get<SignalBus>().Subscribe<CompanySwitchedSignal>(() => switched++);
        game.JoinClan(ClanGame.LanternRow);
        // The key's return shows that joining has stored the choice. Counting signals before that
        // could give 0 merely because nothing had happened yet.
        game.RunUntil(() => game.Get<PlayerPreferences>().Has(CompanySwitch.COMPANY_KEY));
        Assert.Equal((true, 0), (game.Get<CompanySwitch>().IsOn, switched));
    }

    [Fact]
    public void Where_the_backend_has_no_clubs_their_button_says_so_and_nobody_is_sent_there_for_energy()
    {
        using var game = Start(options =>
        {
            // These settings win over those in Start, which calls this delegate last.
            options.Settings["IsBackendShared"] = "true";
            options.Settings["IsClanServiceActive"] = "false";
        });
        game.RunUntil(game.Get<ClanArea>().IsCompletelyShown);
        // The area is shown although the help stage is Closed and there is no door, a mixture that
        // AssertCompany would reject either way.
        Assert.Equal((ClanHelpStage.Closed, false), (game.Get<IClanArea>().HelpStage, game.Get<ClanDoor>().IsOn));
        Assert.False(game.Get<ClanArea>().BannerArea.ActiveSelf); // no level would help them

        game.Tap("ClanButton");
        game.Seconds(0.5f);
        Assert.Equal((true, "The neighbours aren't up yet."),
            (game.Get<TooltipComponent>().IsShowing, game.Get<TooltipComponent>().Text.Text.Trim()));

        // Company is on here because the backend is shared, so this flip turns it off.
        Switch(game);
        Assert.False(game.Get<ClanArea>().IsShown());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The test's own options come after the common ones and can override them.
    /// </summary>
    private static TestGame Start(Action<TestGameOptions> more) => TestGame.Start(options =>
    {
        (options.Island, options.Level) = ("Base", 29);
        options.Settings["TournamentEnabled"] = options.Settings["IsClanServiceActive"] = "true";
        more(options);
    });

    private static void AssertCompany(TestGame game, bool isThere)
    {
        // Either one will do: a player with a club sees the area, one without sees the door.
        Assert.Equal(isThere, game.Get<ClanArea>().IsShown() || game.Get<ClanDoor>().IsOn);
        Assert.Equal(isThere, game.Get<IClanArea>().HelpStage != ClanHelpStage.Closed);
        Assert.Equal(isThere, Scenes.All<LeaderboardArea>().Any(race => race.IsOn));
    }

    /// <summary>As a player does it.</summary>
    private static void Switch(TestGame game)
    {
        // This flips the switch and doesn't set it, so the caller must know its present state. The
        // row has to be visible before its toggle is clicked, as a player couldn't reach it
        // otherwise.
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        Assert.True(Scenes.First<SettingsPopup>()!.CompanyRow.ActiveInHierarchy);
        Scenes.First<SettingsPopup>()!.CompanyToggle.OnClick();
        game.Press(Key.Escape);
        game.Seconds(1);
    }

    private static void WaitForRaces(TestGame game)
    {
        // Up to seven days are skipped, and none if a race is already running. The assertion asks
        // once more because the loop also ends when the days run out.
        for (var day = 0; day < 7 && !IsOn(); day++) game.CloseFor(Day);
        Assert.True(IsOn());
        game.AnswerGreetings();

        bool IsOn()
        {
            // The game gets five seconds after each start before its race is read. More than a day
            // must be left so that the race doesn't end in the middle of a test.
            game.Seconds(5);
            return game.Get<TournamentManager>().GetRemainingTime(EventType.Default) > Day;
        }
    }

    private static void Earn(TestGame game, int points)
    {
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.EnergyLeaderboardScore, points), 1);
        game.Seconds(1);
    }
}
