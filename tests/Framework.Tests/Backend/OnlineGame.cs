/*
 * Runs the user, data and session services on a TestLoop whose requests go to a RealServer, so a
 * test can log in, change data, save it and look at the cloud. The constructor binds everything in
 * the project context, loads an empty scene and lets two frames pass. Services answer through
 * callbacks, so the helpers here run the loop until a callback has filled a local variable, then
 * return it as a plain value. Call UntilReady before the helpers that touch data, since they take
 * the loaded records and the data provider for granted.
 */
using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Session;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

/// <summary>The services that log in, guard the session and save, without a game around them.</summary>
internal sealed class OnlineGame : IDisposable
{
    /// <summary>
    /// Filled by the SignalBook, which gets this same list. The field initializer runs before the
    /// constructor body, so the list exists when the bindings are made.
    /// </summary>
    private readonly List<string> _signals = [];

    /// <param name="dataFolder">None: a device that has never seen the game.</param>
    /// <param name="isFirst">False while another one runs on another thread.</param>
    /// <param name="more">Binds what else the game shall have.</param>
    public OnlineGame(RealServer server, string? dataFolder = null, bool isFirst = true, Action<Container>? more = null)
    {
        // Serve takes the clock of this loop and makes it the time of the backend too, so a second
        // game on the same server replaces the first one's clock there.
        Loop = TestLoop.Start(new() { Server = server.Serve, DataFolder = dataFolder, Seed = isFirst ? 1 : 2 }, () =>
        {
            Contexts.DefineProject(builder =>
            {
                Install(builder.Container, server.Config);
                more?.Invoke(builder.Container);
            });
            Scenes.Define("Main", builder => _ = builder.Container);
            Scenes.Load("Main");
        });
        // Evaluated only when asked for, so it shows the states of that moment.
        Loop.Situation = () => $"User {Users.ServiceState} {Users.PelkoStatus}, data {Data.ServiceState}, session {Session.ServiceState}";
        Loop.Frames(2);
    }

    public TestLoop Loop { get; }
    /// <summary>
    /// These three are resolved on each access, not stored.
    /// </summary>
    public UserManager Users => Contexts.Project.Resolve<UserManager>();
    public DataManager Data => Contexts.Project.Resolve<DataManager>();
    public SessionManager Session => Contexts.Project.Resolve<SessionManager>();

    /// <summary>What the user module told, in order.</summary>
    public IReadOnlyList<string> Signals => _signals;

    public void Dispose() => Loop.Dispose();

    public OnlineGame UntilReady()
    {
        // Being online isn't enough: the data and the session must be ready as well.
        Loop.RunUntil(() => Users.PelkoStatus == PelkoStatus.Online && Data.IsReady() && Session.IsReady());
        return this;
    }

    public int Level => Common.Level;

    private WispCommonData Common => Data.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!;

    /// <summary>
    /// Common is fetched twice, once to change it and once to hand it to SetData. The new level
    /// arrives because both calls give the same object.
    /// </summary>
    public void SetLevel(int level)
    {
        Common.Level = level;
        Data.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, Common);
    }

    public void ChangeSettings()
    {
        var settings = Data.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS)!;
        // Turns "de" into "en" and anything else into "de", so each call is a real change and
        // leaves something to save.
        settings.Language = settings.Language == "de" ? "en" : "de";
        Data.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings);
    }

    /// <summary>Whether the save says that everything is in the cloud.</summary>
    public bool SaveToCloud()
    {
        // Null means that no answer has come yet, which keeps a failed save (false) apart from one
        // still running.
        bool? isSaved = null;
        Data.SyncData(true, null, isSuccess => isSaved = isSuccess);
        Loop.RunUntil(() => isSaved != null, maxSeconds: 120);
        return isSaved!.Value;
    }

    /// <summary>
    /// Asks the data provider directly, so it sees the cloud's record and not the one in the
    /// DataManager. Without a common record the result is 0, and an error gives its code negated,
    /// so 404 becomes -404.
    /// </summary>
    public int LevelInCloud()
    {
        int? level = null;
        Users.DataProvider!.getDataAsync(
            documents => level = documents.ContainsKey(WispDataConstants.WISPDATA_KEYWORD_COMMON)
                ? int.Parse(documents[WispDataConstants.WISPDATA_KEYWORD_COMMON]!["l"]!.AsText())
                : 0, error => level = -error.ErrorCode);
        Loop.RunUntil(() => level != null, maxSeconds: 120);
        return level!.Value;
    }

    private void Install(Container container, WispConfig config)
    {
        container.BindSelf<WispConfig>().AsInstance(config);
        container.Bind<INetworkProbe>().To<NetworkProbe>().AsObject().Single();
        container.BindSelfAndInterfaces<ConnectionManager>().AsComponent().Single().Eager();
        container.BindSelfAndInterfaces<ConsentGiven>().AsComponent().Single().Eager();
        container.BindSelfAndInterfaces<ConsentManager>().AsComponent().Single().Eager();

        Installer.Install<UserModuleInstaller>(container);
        container.Bind<DevelopmentPlatform>().AsInstance(DevelopmentPlatform.Test);
        // Several bindings here have the type bool, and the id tells them apart. This one is also
        // limited to UserManager.
        container.Bind<bool>().AsInstance(true).Id("Enable Offline").OnlyInto<UserManager>();
        // Nothing here resolves the book, so it must be eager: it has to exist to subscribe.
        container.Bind<SignalBook>().AsMethod(c => new SignalBook(c.Resolve<SignalBus>(), _signals)).Single().Eager();

        Installer.Install<DataModuleInstaller>(container);
        container.Bind<bool>().AsInstance(true).Id(IDataStorage.EnableLoadId);
        container.Bind<bool>().AsInstance(true).Id(IDataStorage.EnableSyncId);
        container.Bind<IDataConflictController>().To<DataConflictController>().AsObject().Single();
        container.Bind<IDataLogGenerator>().To<DataLogGenerator>().AsObject().Single();
        container.BindSelfAndInterfaces<FakeUpdaterSettings>().AsObject().Single();
        container.BindSelfAndInterfaces<FakeSelection>().AsObject().Single();
    }

    /// <summary>
    /// Works through its constructor alone: each subscription adds a short text, so the list keeps
    /// the order in which the signals fired. Only the created user's entry carries ids.
    /// </summary>
    private sealed class SignalBook
    {
        public SignalBook(SignalBus bus, List<string> story)
        {
            bus.Subscribe<AppUserIdConflictSignal>(_ => story.Add("other player"));
            bus.Subscribe<PlayerChangedSignal>(() => story.Add("player changed"));
            bus.Subscribe<RealUserCreatedSignal>(signal => story.Add($"{signal.OldUserId} is now {signal.NewUserId}"));
            bus.Subscribe<BannedUserSignal>(() => story.Add("banned"));
            bus.Subscribe<LockedUserSignal>(() => story.Add("locked"));
            bus.Subscribe<UserOptOutSignal>(() => story.Add("deleted"));
            bus.Subscribe<UnknownPermissionErrorSignal>(() => story.Add("refused"));
            bus.Subscribe<OfflineErrorSignal>(() => story.Add("offline"));
        }
    }

    /// <summary>
    /// Accepts at once, whether or not the consent was updated, so no test has to wait for a
    /// player's answer.
    /// </summary>
    private sealed class ConsentGiven : Service, IConsentHandler
    {
        public void GetUserConsent(bool isUpdated, Action acceptCallback) => acceptCallback();

        protected override IEnumerator InitializeManager()
        {
            SetManagerReady();
            yield break;
        }
    }
}
