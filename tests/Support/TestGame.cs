using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using BrindleCove.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Game.Story.Cutscenes.Queue;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Pictures;
using BrindleCove.Support.Saves;
using BrindleCove.Tools.Bot.Hands;
using BrindleCove.Tools.Cheats;

namespace BrindleCove.Support;

/// <summary>The whole game without a window, in a time that the test moves.</summary>
public sealed class TestGame : IDisposable
{
    /// <summary>What players of open islands begin with.</summary>
    private static readonly ConcurrentDictionary<(string Island, int Level), IReadOnlyDictionary<string, string>> OpenIslands = new();

    /// <summary>For how many seconds something that comes by itself lets the player be.</summary>
    private static readonly string[] Waits =
    [
        UnaskedWindows.SecondsAloneKey, UnaskedWindows.SecondsBetweenKey, UnaskedWindows.SecondsAfterGreetingKey,
        UnaskedWindows.SecondsAfterVoyageKey, UnaskedWindows.SecondsOfRestKey, FestiveWindows.SecondsAfterSightKey,
        FestiveWindows.SecondsBetweenKey, FestiveWindows.SecondsBetweenGiftsKey, RestingPlayer.SecondsToHesitateKey,
        ArrivalEvening.SecondsKey,
    ];

    private readonly TestGameOptions _options;
    private readonly string _folder;
    private readonly bool _ownsFolder;
    private BackendInMemory _backend = null!; // both are set by Launch
    private TestLoop _loop = null!;
    private double _away;
    private TestContent? _content;

    private TestGame(TestGameOptions options)
    {
        _options = options;
        _away = options.Later;
        _ownsFolder = options.Save == TestGameOptions.Fresh;
        _folder = _ownsFolder ? Path.Combine(ScratchFolder.New("game"), "player") : options.Save;
        Directory.CreateDirectory(_folder);
        if (_ownsFolder) PlayerFolder.Reserve(_folder);
    }

    public TestLoop Loop => _loop;

    /// <summary>
    /// Every line that tells of something wrong. Most tests end with this being empty. That a game was killed is no news to who killed it.
    /// </summary>
    public IEnumerable<string> Errors =>
        _loop.Errors.Where(error => !error.Contains("Unexpected shutdown detected.", StringComparison.Ordinal));
    public bool IsInMainScene => Scenes.IsLoaded(SceneNames.Main) && !Scenes.IsLoaded(SceneNames.Preloader);

    /// <inheritdoc cref="OrderlyHttp.ServerMilliseconds"/>
    public double ServerMilliseconds => _loop.Http.ServerMilliseconds;

    /// <summary>Holds for later starts, too.</summary>
    public bool IsOnline
    {
        get => _loop.Http.IsOnline;
        set => _loop.Http.IsOnline = _options.IsOnline = value;
    }

    public static TestGame Start(Action<TestGameOptions>? configure = null)
    {
        var options = new TestGameOptions();
        configure?.Invoke(options);
        var game = new TestGame(options);
        try
        {
            FirstStart.Pass(() => game.Launch(options.Enters));
            if (options.Enters) options.Ledger?.Open(game);
            return game;
        }
        catch
        {
            game.Dispose();
            throw;
        }
    }

    /// <summary>The way in is there. To look for its name would take long, since a whole island stands behind it already.</summary>
    private static bool IsAsked =>
        Scenes.IsLoaded(SceneNames.Preloader) && Scenes.First<PreloaderView>() is { PlayButton.Object.ActiveInHierarchy: true };

    /// <summary>Its objects hold pictures outside the reach of the collector.</summary>
    private bool IsDrawn => _options.Picture != null || _options.Surface != null;

    // Frames don't wait for other threads, so many more may go by.
    private int Patience => _options.IsMeasured ? 100 : 1;

    /// <summary>A service of the main scene or of the project.</summary>
    public T Get<T>() => Contexts.Of(SceneNames.Main).Resolve<T>();

    /// <summary>How much of a resource item the player has.</summary>
    public int Count(int resourceItem) => Count(ExchangeType.ResourceItem, resourceItem);
    public int Count(int exchangeType, int subType) => Get<InventoryManager>().GetValue(exchangeType, subType);

    public void Frames(int count) => _loop.Frames(count);

    /// <summary>Lets that time pass, in few frames where it is long; <see cref="Frames"/> if each of them matters.</summary>
    public void Seconds(float seconds)
    {
        if (_options.IsMeasured || _options.Speakers != null) _loop.Seconds(seconds);
        else _loop.Linger(seconds);
    }

    public void RunUntil(Func<bool> condition, float maxSeconds = 10, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        _loop.RunUntil(condition, maxSeconds, what);

    /// <summary>Taps an item of the map by its id, or a button or popup by its name. Fails if something lies over it.</summary>
    public void Tap(string thing) => _loop.Finger.Tap(Find(thing));

    /// <summary>Taps what bears that name within something else: windows have buttons of the same name.</summary>
    public void TapIn(string whole, string part) => _loop.Finger.Tap(Find(part, whole));
    public bool IsShown(string name) => Targets.IsShown(name);

    /// <summary>An item of that id stands on the active map.</summary>
    public bool IsOnMap(string item) => Targets.IsOnMap(item);

    /// <summary>The first of that kind on the active map.</summary>
    public Game.Map.Items.MapItem ItemOf(MapItemType kind) =>
        Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems().First(item => item.Definition.ItemType == kind);

    /// <summary>Where <see cref="Tap"/> would touch it, in pixels.</summary>
    public Vector2 PlaceOf(string thing) => Find(thing);

    /// <summary>The same for an item of the map, whatever lies over it.</summary>
    public Vector2 PlaceOnMap(string item) => Targets.FindOnMap(item);

    /// <summary>Takes something up and leads it over others, all in one touch.</summary>
    public void Sweep(string thing, IReadOnlyList<Vector2> way, float secondsForEach = 0.2f)
    {
        _loop.Finger.Press(Find(thing));
        foreach (var place in way) _loop.Finger.SlideTo(place, secondsForEach);
        _loop.Finger.Release();
    }
    public void Press(Key key) => _loop.Press(key);
    public void Type(string text) => _loop.Type(text);
    public void Drag(string thing, Vector2 by) => _loop.Finger.Drag(Find(thing), Find(thing) + by);
    public void Drag(Vector2 from, Vector2 to) => _loop.Finger.Drag(from, to);
    public void Minimize(float seconds) => _loop.Minimize(seconds);

    /// <summary>Waits for the way in and takes it, until the map is seen.</summary>
    public void Enter()
    {
        RunUntil(() => IsAsked, maxSeconds: 60 * Patience);
        if (Errors.Any()) throw new InvalidOperationException("The game started with errors:\n" + string.Join('\n', Errors));
        Tap("PlayButton");
        WaitForMap();
    }

    /// <summary>The same after a start that may lead to the island without asking.</summary>
    public void EnterIfAsked()
    {
        RunUntil(() => IsAsked || IsInMainScene, maxSeconds: 60 * Patience);
        if (IsInMainScene) WaitForMap();
        else Enter();
    }

    /// <summary>The player leaves, everybody saves, and they come back later.</summary>
    /// <param name="seconds">How long they are away.</param>
    /// <param name="enters">False: the next start is left at its first frame.</param>
    public void CloseFor(double seconds, bool enters = true)
    {
        _loop.Window.Report(new PlatformEvent.QuitRequested());
        RunUntil(() => _loop.Loop.IsQuitting, maxSeconds: 10 * Patience);
        _away = _loop.Clock.Boot + seconds;
        End();
        Launch(enters);
    }

    /// <summary>What comes now is lost if the game is killed: neither this machine nor the cloud gets it.</summary>
    public void StopSaving()
    {
        var data = Get<DataManager>();
        data.ForceDisableLocalSync.Add(nameof(StopSaving));
        data.ForceDisableCloudSync.Add(nameof(StopSaving));
    }

    /// <summary>Nobody gets to save: the next start finds the disk as it is now.</summary>
    public void Kill() => Kill(enters: true);

    /// <param name="enters">False: the next start is left at its first frame.</param>
    public void Kill(bool enters)
    {
        _away = _loop.Clock.Boot;
        End(isKilled: true);
        Launch(enters);
    }

    /// <summary>The same as soon as everything of this moment is on the disk.</summary>
    public void SaveAndKill()
    {
        Get<DataManager>().Save();
        Seconds(1);
        Kill();
    }

    /// <summary>The backend of this game as whoever looks after it opens it beside the players.</summary>
    public BackendApplication OpenDesk() => new(new BackendOptions { StoreFolder = BackendOptions.FolderBeside(_folder) });

    /// <summary>Compares with a known picture; see <see cref="TestLoop.Picture"/>.</summary>
    public void Picture(string name, Tolerance? tolerance = null, [CallerFilePath] string test = "") =>
        _loop.Picture(name, tolerance, test);

    public void Dispose()
    {
        End(isKilled: _ownsFolder && !IsDrawn); // nobody will read what it would still write
        _content?.Dispose();
        if (_ownsFolder) Directory.Delete(Path.GetDirectoryName(_folder)!, recursive: true);
    }

    private void Launch(bool enters)
    {
        _options.WhileClosed?.Invoke(_folder);
        _loop = TestLoop.Start(new HeadlessOptions
        {
            DataFolder = _folder,
            ContentFolder = PrepareContent(),
            Seed = _options.Seed,
            UsesWorkers = _options.IsMeasured,
            IsAlone = _options.IsMeasured || _options.IsAlone,
            Picture = _options.Picture is { } size ? new(size.Width, size.Height) : null,
            Surface = _options.Surface,
            Speakers = _options.Speakers,
            Server = OpenBackend,
        });
        if (!_options.IsMeasured) _loop.PaintOnlyPictures();
        var isWhole = _options.IsMeasured && (_options.Surface != null || _options.Picture != null);
        if (!isWhole) Assets.AddReader(new SoundsReadOnce());

        _loop.Finger.BeforePress = this.LetMapSettle;
        _loop.Situation = Situation.Describe;
        _loop.Http.IsOnline = _options.IsOnline;
        if (_options.HasConsent) Preferences.Set("Vel.Consent.AcceptedRevision", ConsentInfo.Revision);
        if (!_options.IsInvited) Preferences.Set(ClanJoinPopup.CLAN_JOIN_POPUP_PREFS_KEY, 1);
        if (_options.WantsGemOffers) Preferences.Set(GemOffers.GEM_OFFERS_KEY, 1);
        if (_options.WantsCompany) Preferences.Set(CompanySwitch.COMPANY_KEY, 1);
        if (_options.Ledger is { } ledger) LogManager.AddLogger(ledger);
        GameStart.Begin(() => ConfigOf(_backend.Access, _options.Bundles != null),
            _options.Parts ?? (_options.IsStaff ? new GameParts(typeof(BaseCheat).Assembly) : GameParts.Usual));
        Frames(1);
        if (enters) EnterIfAsked();
    }

    private string PrepareContent()
    {
        if (_options.Content == null) return ContentWithoutGaps.Folder;
        if (_content == null) _options.Content(_content = new(ContentWithoutGaps.Folder));
        return _content.Folder;
    }

    /// <summary>
    /// On an open island nobody is asked in the middle of a test whether they join a contest, and what opens by itself does so at once,
    /// unless it is about that.
    /// </summary>
    private static Dictionary<string, string> SettingsOf(TestGameOptions options)
    {
        if (options.Island != null) options.Settings.TryAdd("TournamentEnabled", "false");
        if (options.Island != null) options.Settings.TryAdd(LastFog.SettingKey, "false"); // its story counts as told
        if (!options.HasUsualWaits) foreach (var wait in Waits) options.Settings.TryAdd(wait, "0");
        return options.Settings;
    }

    private Vector2 Find(string thing, string? whole = null)
    {
        if (Targets.IsShown(thing) && !Targets.CanTouch(thing, whole)) this.WaitForButtons();
        return Targets.Find(thing, whole);
    }

    private Func<HttpRequest, HttpAnswer> OpenBackend(FakeClock clock)
    {
        clock.Skip(_away); // before anybody looks at it: no machine's time goes back while it runs
        var options = new BackendOptions
        {
            StoreFolder = BackendOptions.FolderBeside(_folder),
            ContentFolder = _options.Bundles,
            Seed = $"test {_options.Seed}",
            Settings = SettingsOf(_options),
            Role = _options.IsStaff ? "staff" : "",
            NewPlayer = _options.Island is { } island
                ? OpenIslands.GetOrAdd((island, _options.Level), static player => new Dictionary<string, string>(
                    OpenIsland.SaveFor(player.Island, ContentWithoutGaps.Folder, player.Level))
                {
                    // While a test counts what something costs, hardly any energy grows back.
                    [WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY] = """{"ap":60}""",
                })
                : new Dictionary<string, string>(),
        };
        _backend = _options.Backend?.Invoke(clock, options) ?? new BackendInMemory(clock, options);
        return request => _options.Interceptor?.Invoke(request) ?? _backend.Answer(request);
    }

    private void End(bool isKilled = false)
    {
        if (isKilled) _loop?.Kill();
        else _loop?.Dispose();
        if (_options.Backend == null) _backend?.Dispose();
    }

    private static WispConfig ConfigOf(BackendAccess access, bool hasContent) => new()
    {
        Endpoint = access.Address,
        AppId = access.AppId,
        ClientId = access.ClientId,
        ClientSecret = access.ClientSecret,
        AnonVendor = access.IdentitySecret,
        ContentUrl = hasContent ? access.Address + "/content/" : null,
    };

    private void WaitForMap() => RunUntil(() => IsInMainScene && !Targets.IsShown("Fade"), maxSeconds: 10 * Patience);
}
