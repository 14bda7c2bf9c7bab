/*
 * Checks the staff entries that show and override what outside services decide: remote settings,
 * consent, limits of ads and the choice of the opening. Tests start at Base through Start, fetch
 * an entry with Cheat, then read its lines with Info or push its buttons with Press. Where a
 * service has to answer in a certain way, the nested TiredServer is bound in its place before the
 * entry is fetched.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Tools.Cheats.Entries.Logs;
using BrindleCove.Tools.Cheats.Entries.Program;
using BrindleCove.Tools.Cheats.Entries.Shop;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Tests.Cheats;

/// <summary>What makers see of the services outside, and say in their place.</summary>
public sealed class RemoteEntryTests
{
    [Fact]
    public void Found_settings_come_first_once_the_game_has_gone_on_for_a_moment()
    {
        using var game = Start();
        var settings = game.Cheat<CheatUserSettings>();
        // At scale 0 the typed search must not take effect, even after two seconds of frames:
        // index 1 still holds the separator. At scale 1 the match moves up there. The lower-case
        // piece "rewardedadsen" finds RewardedAdsEnabled, so case doesn't matter.
        Time.Scale = 0;
        ((CheatArgumentString)settings.argumentDictionary.GetAt(0).Value).OnInputChangeCallback!("rewardedadsen");
        game.Seconds(2);
        Assert.IsType<CheatArgumentSeperator>(settings.argumentDictionary.GetAt(1).Value);
        Time.Scale = 1;
        game.Seconds(1);
        Assert.Equal("RewardedAdsEnabled", settings.argumentDictionary.GetAt(1).Value.Key);
    }

    [Fact]
    public void A_server_that_was_asked_too_often_says_until_when_it_rests()
    {
        using var game = Start();
        // Bound before the entry is fetched, so that the entry meets this server. The time is
        // expected with the day first: 2 January is 02.01.2026.
        Contexts.Of(SceneNames.Main).BindInstead<IRemoteConfigService, TiredServer>().AsObject().Single();
        var remote = game.Cheat<CheatFirebaseRemoteConfig>();
        Assert.Equal(("Throttled", "02.01.2026 03:04:05 UTC"), (remote.Info("LastFetchFailureReason:"), remote.Info("ThrottledEndTime:")));
    }

    [Fact]
    public void Nobody_has_to_be_asked_before_films_of_the_game_itself()
    {
        using var game = Start();
        var ads = game.Cheat<CheatAds>();
        Assert.Equal(("True", "NotRequired"), (ads.Info("Consent CanRequestAds"), ads.Info("Consent Status")));
    }

    /// <summary>
    /// Films are added until the daily limit says no. Forcing then allows them while the count
    /// stays above 0, and the reset brings the count back to 0. The same entry is read throughout,
    /// so its lines must follow without being opened again.
    /// </summary>
    [Fact]
    public void What_a_button_does_to_the_limits_of_films_is_seen_at_once()
    {
        const string Place = AdKeys.CHEST_AD;
        using var game = Start();
        while (game.Get<AdActivationManager>().CheckDailyLimit(Place)) game.Get<RewardedAdsModel>().Add(Place);
        var ads = game.Cheat<CheatAds>();
        Assert.Equal("False", ads.Info(Place + " B"));
        ads.Press("Force Enable Ads!");
        Assert.Equal("True", ads.Info(Place + " B"));
        Assert.NotEqual("0", ads.Info(Place));
        ads.Press("Reset Ad Limits");
        Assert.Equal("0", ads.Info(Place));
    }

    [Theory]
    [InlineData("Launch Default Tutorial", true)]
    [InlineData("Launch Alternative Tutorial", false)]
    public void Makers_begin_with_the_opening_that_they_want_and_stay_with_it(string button, bool isDefault)
    {
        using var game = Start();
        game.Cheat<CheatTutorialAb>().Press(button);
        // The choice needs a new game, so the button leads to a question, which Enter confirms.
        game.RunUntil(() => game.IsShown("SoftDataResetPopup"), maxSeconds: 60);
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(1);
        game.Enter();
        Assert.Equal(isDefault, game.Get<IEarlyGameAbTestManager>().IsDefaultTutorial());
        // A second look after closing shows that the choice was saved and not merely held in
        // memory.
        game.CloseFor(1);
        Assert.Equal(isDefault, game.Get<IEarlyGameAbTestManager>().IsDefaultTutorial());
        Assert.Empty(game.Errors);
    }

    private static TestGame Start() => TestGame.Start(start => (start.Island, start.IsStaff) = ("Base", true));

    /// <summary>
    /// A server whose last fetch failed as throttled. It holds no keys and doesn't call done, so
    /// whoever waits for an answer gets none.
    /// </summary>
    private sealed class TiredServer : IRemoteConfigService
    {
        public FetchStatus LastFetchStatus => FetchStatus.Failure;
        public FetchFailureReason LastFetchFailureReason => FetchFailureReason.Throttled;
        public DateTime ThrottledEndTime => new(2026, 1, 2, 3, 4, 5, DateTimeKind.Utc);
        public DateTime LastFetchTime => default;
        public IEnumerable<string> Keys => [];

        public void SetDefaults(IReadOnlyDictionary<string, object?> defaults, Action done) { }
        public void Fetch(TimeSpan cacheExpiration, Action done) { }
        public void Activate(Action done) { }
        public object? GetValue(string key) => null;
    }
}
