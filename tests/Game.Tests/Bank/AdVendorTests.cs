using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Consent;
using BrindleCove.Game.Shop.Ads.Provider;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Films of a service that fails, asks and ends without a word.</summary>
public sealed class AdVendorTests
{
    /// <summary>
    /// Used both by Start and by the attribute on OtherFilmsInstaller, which needs a constant. If
    /// the two differed, the installer wouldn't be picked and the cast to Vendor in Start would
    /// fail.
    /// </summary>
    public const string Tool = "films from elsewhere";

    [Fact]
    public void A_film_that_hasnt_come_is_asked_for_again_a_minute_later_each_time()
    {
        // Start has already let two seconds pass, and the first load came back empty in them.
        var (game, vendor) = Start(("AdLoadRetryEnabled", "True"));
        using (game)
        {
            var ads = game.Get<IAdActivationManager>();
            Assert.False(ads.IsAdActivateable(AdKeys.CHEST_AD));
            game.Seconds(65);
            Assert.Equal(2, vendor.Loads);
            vendor.HasFilms = true;
            // The wait grows by a minute with each failure. The second load comes about 60 seconds
            // after the first and the third about 120 after that, so none may come in these 110
            // seconds but one must in the 15 that follow.
            game.Seconds(110);
            Assert.Equal(2, vendor.Loads);
            game.Seconds(15);
            Assert.Equal(3, vendor.Loads);
            Assert.True(ads.IsAdActivateable(AdKeys.CHEST_AD));
        }
    }

    [Fact]
    public void Who_allows_nothing_sees_no_film_until_they_are_asked_again()
    {
        var (game, vendor) = Start(("EnableAndroidConsentCheck", "True"), ("EnableConsentResetOnNoFill", "True"));
        using (game)
        {
            Assert.Equal((2, true), (vendor.Loads, AdConsentController.CanConsentQuery())); // none came before their answer, nor after it
            var log = RecordingLogger.Add(isMain: false);
            // HasFilms is still false, so Vendor fires AdLoadNoFillSignal during this call, and
            // that leads to the reset logged as 20002.
            game.Get<AdService>().LoadAd();
            Assert.Equal([20002], log.Dev("Ad consent information reset").Select(record => record.Id));
            vendor.HasFilms = true;
            game.Get<AdService>().LoadAd();
            var ads = game.Get<IAdActivationManager>();
            ads.ShowAd(AdKeys.CHEST_AD, () => { });
            ads.ShowAd(AdKeys.CHEST_AD, () => { });
            // A film is loaded by now, but CanRequestAds stays false. The first ShowAd asks the
            // question and shows nothing, and the second doesn't ask again.
            Assert.Equal((1, 0), (vendor.Questions, vendor.Shown));
        }
    }

    [Theory]
    [InlineData("False", "False", 0)]
    [InlineData("True", "False", 1)]
    [InlineData("True", "True", 1)]
    public void Whoever_allowed_too_little_is_asked_again_only_if_there_are_films(string hasFilms, string comesLate, int questions)
    {
        var (game, _) = Start(("RewardedAdsEnabled", hasFilms), ("RewardedAdsDelayedInit", comesLate));
        using (game)
        {
            // Allows the question to be asked once more. Whether it is asked shows only after the
            // restart: never while RewardedAdsEnabled is False, and once when it is True, with or
            // without the delayed start.
            AdConsentController.EnableConsentQuery();
            game.CloseFor(1);
            game.Seconds(2);
            Assert.Equal(questions, ((Vendor)game.Get<IAdProvider>()).Questions);
        }
    }

    /// <summary>The service takes the whole screen. The save is safe before, and the view is free after it.</summary>
    [Fact]
    public void A_film_pays_once_and_gives_the_game_back()
    {
        var (game, vendor) = Start(("EnableAndroidConsentCheck", "True"), ("RewardedAdsPauseHelper", "True"));
        using (game)
        {
            (vendor.HasFilms, vendor.CanRequestAds) = (true, true);
            game.Get<AdService>().LoadAd();
            var (ads, paid) = (game.Get<IAdActivationManager>(), 0);
            ads.ShowAd(AdKeys.CHEST_AD, () => paid++);
            game.Seconds(3);
            // Saving to the device is locked while the film runs. The lock must be gone after End,
            // whether the film was seen or not, or later progress wouldn't be saved.
            var saving = game.Get<DataManager>().ForceDisableLocalSync;
            Assert.Equal((1, 1, true), (vendor.Questions, vendor.Shown, saving.IsLocked()));
            vendor.End(isSeen: true);
            Assert.Equal((1, false), (paid, saving.IsLocked()));

            ads.ShowAd(AdKeys.CHEST_AD, () => paid++);
            game.Seconds(3);
            vendor.End(isSeen: false);
            // The second film needs no new question, so Questions stays at 1 while Shown rises to
            // 2. It was broken off, so paid stays at 1.
            Assert.Equal((1, 2, 1, false), (vendor.Questions, vendor.Shown, paid, saving.IsLocked()));
            Assert.Empty(game.Errors);
        }
    }

    [Fact]
    public void Makers_who_want_films_everywhere_begin_with_them_once()
    {
        var (game, vendor) = Start();
        using (game)
        {
            var (ads, before) = (game.Get<AdActivationManager>(), vendor.Loads);
            // The second press must not load again, so the count rises by one and not by two.
            for (var press = 0; press < 2; press++) ads.SetCheatAds();
            Assert.Equal(before + 1, vendor.Loads);
        }
    }

    /// <summary>A test film pays nobody, and a real one that staff watch counts as fraud.</summary>
    [Theory]
    [InlineData(false, 0, "cove-films")]
    [InlineData(true, 0, "cove-films-test")]
    [InlineData(true, 1, "cove-films")] // they want to see what players see
    public void Only_staff_see_films_for_tests(bool isStaff, int ignoresTests, string films)
    {
        var (game, _) = Start(isStaff);
        using (game)
        {
            // Has to be set before the restart, because the provider gets its film unit in Init,
            // and Films keeps what was passed there.
            Preferences.Set(AdKeys.IGNORE_TEST_ADS, ignoresTests);
            game.CloseFor(1);
            game.Seconds(2);
            Assert.Equal(films, ((Vendor)game.Get<IAdProvider>()).Films);
        }
    }

    [Fact]
    public void A_film_that_could_not_come_without_a_connection_comes_with_it()
    {
        var (game, vendor) = Start();
        using (game)
        {
            vendor.HasFilms = true;
            game.IsOnline = false;
            game.Seconds(30);
            // The one load is the empty one from the start. Without a connection no other is
            // tried, though a film would now be there.
            Assert.Equal((1, false), (vendor.Loads, vendor.IsRewardAdAvailable()));
            game.IsOnline = true;
            game.RunUntil(vendor.IsRewardAdAvailable, maxSeconds: 60);
            game.IsOnline = false;
            game.Seconds(30);
            game.IsOnline = true;
            game.Seconds(60);
            Assert.Equal(2, vendor.Loads); // the one that is there is still good
        }
    }

    [Theory]
    [InlineData("""{ "AD_DAILY_LIMIT": 20 }""")]
    [InlineData("""{ "ENERGY_BUY_POPUP_AD_LIMIT": 5 }""")]
    public void A_place_that_never_has_films_promises_none_for_tomorrow(string limits)
    {
        var (game, _) = Start(("RewardedAdSettings", limits));
        using (game)
        {
            var ads = game.Get<IAdActivationManager>();
            // With the daily timer running, the place could easily be given the time until
            // tomorrow. It must answer 0, whether the settings name only the daily limit or only
            // the limit of this place.
            Assert.True(ads.IsDailyLimitTimerRunning());
            Assert.Equal(0, ads.GetSecondsToNextFilm(AdKeys.ENERGY_BUY_POPUP_AD));
        }
    }

    [Fact]
    public void A_question_that_nobody_has_answered_stops_no_new_beginning()
    {
        var (game, vendor) = Start(("EnableAndroidConsentCheck", "True"), ("EnableAdConsentPauseListener", "True"));
        using (game)
        {
            (vendor.HasFilms, vendor.IsAnswered) = (true, false);
            game.Get<AdService>().LoadAd();
            game.Get<IAdActivationManager>().ShowAd(AdKeys.CHEST_AD, () => { });
            Assert.Equal((1, 0), (vendor.Questions, Time.Scale));
            game.Get<QuitHelper>().RestartGame("Test");
            // Time.Scale outlives the game that set it to 0, so the restart has to set it back or
            // the new game would stand still.
            Assert.Equal(1, Time.Scale);
        }
    }

    private static (TestGame Game, Vendor Vendor) Start(params (string Name, string Value)[] settings) => Start(isStaff: false, settings);

    private static (TestGame Game, Vendor Vendor) Start(bool isStaff, params (string Name, string Value)[] settings)
    {
        var game = TestGame.Start(options =>
        {
            (options.Island, options.IsStaff) = ("Base", isStaff);
            // Passing this assembly lets the game find OtherFilmsInstaller, and Tool selects it.
            options.Parts = new GameParts(typeof(AdVendorTests).Assembly) { Tool = Tool };
            foreach (var (name, value) in settings) options.Settings[name] = value;
        });
        // Gives the game time for its first load, which tests that count Loads from 1 rely on.
        game.Seconds(2);
        return (game, (Vendor)game.Get<IAdProvider>());
    }

    public sealed class Vendor : IAdProvider, IAdConsentModule
    {
        [Inject] private readonly SignalBus _signalBus = null!;

        /// <summary>
        /// Showing a film doesn't clear this; only a later load without films does.
        /// </summary>
        private bool _isLoaded;
        /// <summary>
        /// Both callbacks begin as empty actions, so End can be called before the game has set
        /// them.
        /// </summary>
        private Action _reward = () => { };
        private Action _hidden = () => { };

        public bool HasFilms { get; set; }
        public bool CanRequestAds { get; set; }
        public bool IsAnswered { get; set; } = true;
        public AdConsentStatus Status => IsAnswered ? AdConsentStatus.Obtained : AdConsentStatus.Required;
        public string Films { get; private set; } = "";
        public int Loads { get; private set; }
        public int Shown { get; private set; }
        public int Questions { get; private set; }

        public void Init(string adUnitIdentifier) => Films = adUnitIdentifier;
        public bool IsRewardAdAvailable() => _isLoaded;
        public void SetRewardCallback(Action action) => _reward = action;
        public void SetHiddenCallback(Action action) => _hidden = action;

        /// <summary>
        /// Answers within the call. The flag is set before the signal is fired, so a listener that
        /// asks at once already finds no film.
        /// </summary>
        public void LoadAd()
        {
            Loads++;
            _isLoaded = HasFilms;
            if (!HasFilms) _signalBus.Fire<AdLoadNoFillSignal>();
        }

        /// <summary>
        /// Only counts and reports success. The test decides when the film is over by calling End.
        /// </summary>
        public bool ShowRewardAd()
        {
            Shown++;
            return true;
        }

        /// <summary>
        /// Closes first and pays afterwards, so the game mustn't forget the reward when it hears
        /// that the film is hidden.
        /// </summary>
        public void End(bool isSeen)
        {
            _hidden();
            if (isSeen) _reward();
        }

        public void RequestUpdate(Action<string?> callback) => callback(null);
        public void Reset() { }

        /// <summary>
        /// Without an answer the callback is left out altogether, as with a form that stays open.
        /// </summary>
        public void ShowFormIfRequired(Action<string?> callback)
        {
            Questions++;
            if (IsAnswered) callback(null);
        }
    }
}

[OnlyInTool(AdVendorTests.Tool)]
public sealed class OtherFilmsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindInstead<IAdProvider, AdVendorTests.Vendor>().AsObject().Single();
        // Resolves the provider instead of binding a second Vendor, so that questions and films
        // are counted on the same object. The cast holds because Vendor implements both
        // interfaces.
        Container.Bind<IAdConsentModule>().AsMethod(container => (IAdConsentModule)container.Resolve<IAdProvider>()).Single();
    }
}
