using BrindleCove.Backend;
using BrindleCove.Framework.Backend;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Ui;
using BrindleCove.Support.Headless;

namespace BrindleCove.Support;

/// <summary>All services of the framework, as a game starts them, with the local backend in memory.</summary>
public sealed class StartedFramework : IDisposable
{
    private readonly TestContent _content;
    private readonly BackendInMemory _backend;

    /// <param name="dataFolder">None: an empty one that is gone afterwards.</param>
    /// <param name="texts">By language: keys and what they say.</param>
    /// <param name="content">Adds to the content before the game starts.</param>
    /// <param name="install">More services of the project.</param>
    /// <param name="scene">What stands in the scene beside the canvas for popups.</param>
    /// <param name="picture">The size of the picture to draw; none draws nothing.</param>
    /// <param name="backend">None: as usual.</param>
    /// <param name="logs">What is logged, and where to. None: as usual.</param>
    public StartedFramework(
        string? dataFolder = null, IReadOnlyDictionary<string, Dictionary<string, string>>? texts = null,
        Action<TestContent>? content = null, Action<Container>? install = null, Action<SceneBuilder>? scene = null,
        Vector2I? picture = null, BackendOptions? backend = null, LogSettings? logs = null)
    {
        _content = new TestContent(texts).WithPictures();
        content?.Invoke(_content);
        BackendInMemory? server = null;
        var options = new HeadlessOptions
        {
            DataFolder = dataFolder,
            Picture = picture,
            ContentFolder = _content.Folder,
            Server = clock =>
            {
                server = new BackendInMemory(clock, backend);
                return request => Interceptor?.Invoke(request) ?? server.Answer(request);
            },
        };
        Project = TestProject.Start(
            container =>
            {
                Install(container, server!.Access, backend, logs);
                install?.Invoke(container);
            },
            options,
            builder =>
            {
                AddPopupCanvas(builder);
                scene?.Invoke(builder);
            });
        _backend = server!;
        Project.Game.Situation = () => string.Join('\n', Scenes.All<Service>().Where(service => !service.IsReady())
            .Select(service => $"{service.GetType().Name} {service.ServiceState}"));
    }

    public TestProject Project { get; }
    public TestLoop Game => Project.Game;

    /// <summary>Answers in the backend's place; none lets the request through.</summary>
    public Func<HttpRequest, HttpAnswer?>? Interceptor { get; set; }

    public T Get<T>() => Project.Get<T>();

    /// <summary>As if the server had sent another setting.</summary>
    public void Set(string settingKey, string value)
    {
        ((Dictionary<string, string>)Get<UserManager>().Settings)[settingKey] = value;
        Project.Signals.Fire(new SettingsUpdatedSignal());
    }

    public StartedFramework UntilReady()
    {
        Game.RunUntil(() => Scenes.All<Service>().All(service => service.IsReady()), maxSeconds: 30);
        return this;
    }

    public void Dispose()
    {
        Project.Dispose();
        _backend.Dispose();
        _content.Dispose();
    }

    private static void Install(Container container, BackendAccess access, BackendOptions? backend, LogSettings? logs)
    {
        // They outlive a restart.
        if (Templates.Get("Popups/BackgroundBlocker") == null) UiTemplates.Register();
        Preferences.Set("Vel.Consent.AcceptedRevision", ConsentInfo.Revision);
        Installer.Install(container, new PelkoInstaller(new WispConfig
        {
            Endpoint = access.Address,
            AppId = access.AppId,
            ClientId = access.ClientId,
            ClientSecret = access.ClientSecret,
            AnonVendor = access.IdentitySecret,
            SendsLogs = backend?.TakesLogs == true,
        }));
        Installer.Install<DataInstaller>(container);
        Installer.Install(container, new LogInstaller { Settings = logs ?? new() });
        Installer.Install(container, new AssetBundleInstaller
        {
            Settings = backend?.ContentFolder == null ? new() : new() { UseOnlyStreamingAsset = false, Url = access.Address + "/content/" },
        });
        Installer.Install<VelInstaller>(container);
        Installer.Install<AnalyticsModuleInstaller>(container);
        Installer.Install<UiInstaller>(container);
    }

    private static void AddPopupCanvas(SceneBuilder builder)
    {
        var canvas = builder.New<Canvas>("MainCanvas");
        builder.New<RectTransform>("PopupContainer", canvas.Transform).Filling();
    }
}
