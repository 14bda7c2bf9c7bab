using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Support.Headless;

namespace BrindleCove.Support.Saves;

/// <summary>
/// A game that is nothing but its save and the services that a test adds. It can be closed, killed and started again on
/// the same folder.
/// </summary>
public sealed class SavedGame : IDisposable
{
    private string _folder = NewFolder();
    private readonly Action<Container> _install;
    private double _away;

    public SavedGame(Action<Container>? install = null)
    {
        _install = install ?? (_ => { });
        User.BrandNewUser = true;
        User.PelkoStatus = PelkoStatus.Online;
        Cloud.BeginEmpty();
    }

    public FakeUser User { get; } = new();
    public FakeCloud Cloud { get; } = new();
    public FakeUpdaterSettings Updater { get; } = new();
    public FakeSelection Selection { get; } = new();

    /// <summary>The running game.</summary>
    public TestProject Project { get; private set; } = null!;
    public TestLoop Game => Project.Game;
    public DataManager Data => Get<DataManager>();
    public string Folder => _folder;
    public string SaveFile => Path.Combine(_folder, "PelkoSave", $"{User.AppUserId}_data.json");
    public string BackupFile => Path.Combine(_folder, "LastSession", $"Backup_{User.AppUserId}_data.json");

    /// <summary>Files are written on another thread, as on the desktop.</summary>
    public bool UsesWorkers { get; init; }

    public T Get<T>() => Project.Get<T>();
    public T Record<T>(string keyword) where T : SerializableData => Data.GetData<T>(keyword)!;

    /// <param name="waitUntilReady">False for starts that are expected to end otherwise.</param>
    public SavedGame Start(bool waitUntilReady = true)
    {
        Project = TestProject.Start(Install, new HeadlessOptions { DataFolder = _folder, UsesWorkers = UsesWorkers });
        Game.Clock.Skip(_away);
        if (!waitUntilReady) return this;
        if (UsesWorkers) PlayUntil(() => Data.IsReady());
        else Game.RunUntil(() => Data.IsReady());
        return this;
    }

    /// <summary>For what workers do: the disk takes real time, whatever the game's clock says.</summary>
    public void PlayUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => Patience.Until(() =>
    {
        Game.Frames(1);
        return condition();
    }, what);

    /// <summary>From the next start on there is only this device.</summary>
    public void GoOffline()
    {
        User.PelkoStatus = PelkoStatus.Offline;
        Cloud.Records = null;
    }

    /// <summary>As the player does it: everybody saves.</summary>
    public void Close(double secondsAway = 0)
    {
        Contexts.DestroyAll();
        End(secondsAway);
    }

    /// <summary>Nobody gets to save: the game goes on with the files as they are at this moment.</summary>
    public void Kill(double secondsAway = 0)
    {
        var left = _folder;
        _folder = NewFolder();
        foreach (var file in Directory.GetFiles(left, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder, Path.GetRelativePath(left, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        End(secondsAway);
        Directory.Delete(left, recursive: true);
    }

    /// <summary>The stored save as plain JSON.</summary>
    public string Document() => JsonSupport.Decrypt(File.ReadAllText(SaveFile));

    public void Dispose()
    {
        Project?.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private static string NewFolder() => ScratchFolder.New("save");

    private void End(double secondsAway)
    {
        _away = Game.Clock.Real + secondsAway;
        User.BrandNewUser = false;
        Project.Dispose();
        Project = null!;
    }

    private void Install(Container container)
    {
        container.Bind<IUserManager>().AsInstance(User);
        container.Bind<IVersionUpdaterSettings>().AsInstance(Updater);
        container.Bind<IDataSelectionController>().AsInstance(Selection);
        container.Bind<IDataConflictController>().To<DataConflictController>().AsObject();
        container.Bind<IDataLogGenerator>().To<DataLogGenerator>().AsObject();
        container.Bind<bool>().AsInstance(true).Id(IDataStorage.EnableLoadId).OnlyInto<LocalDataStorage>();
        container.Bind<bool>().AsInstance(true).Id(IDataStorage.EnableSyncId).OnlyInto<LocalDataStorage>();
        container.BindSelfAndInterfaces<VersionUpdater>().AsComponent().Eager();
        container.BindSelf<PlayerPreferences>().AsObject();
        container.BindSelf<Losses>().AsObject();
        container.Bind<IDataStorage>().To<LocalDataStorage>().AsObject().Id(IDataStorage.LocalId);
        container.Bind<IDataStorage>().AsInstance(Cloud).Id(IDataStorage.CloudId);
        container.BindSelfAndInterfaces<DataManager>().AsComponent().Eager().DisposeOrder(100);
        _install(container);
    }
}
