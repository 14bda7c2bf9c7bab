using System.Collections;
using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>
/// A service with content and a save. It reads its content in <see cref="PreloadAssets"/>, before it waits for other
/// services, and saves itself whenever the game goes to the background or ends.
/// </summary>
public abstract class Manager : Service, IManager
{
    [Inject(Optional = true)] private protected IAssetLoader? _assetLoader = null;

    private int _waitingAssetCount;

    /// <summary>
    /// A manager without content may say false, and need not wait for the loader. One that the user service, the save, the
    /// popups or the connection wait for must: the loader itself waits for those.
    /// </summary>
    protected virtual bool IsUseAssetLoader => true;

    internal override IEnumerable<IService> GetUnfinished() =>
        IsUseAssetLoader && _assetLoader is { } loader && !loader.IsReady() ? [loader] : base.GetUnfinished();

    public void Save()
    {
        if (IsReady()) SaveData(false);
    }

    public override void Dispose() => Save();

    /// <summary>Writes the manager's record with <c>DataManager.SetData</c>. Immediate asks for a prompt sync.</summary>
    public virtual void SaveData(bool isImmediate) { }

    public virtual void LoadData() { }

    protected override bool CanInitialize() => !IsUseAssetLoader || IsAssetLoaderActiveAndReady();

    protected bool IsAssetLoaderActiveAndReady() => _assetLoader?.IsReady() ?? false;

    protected bool IsBundleIndexReady() => Loader.IsBundleIndexReady();

    /// <summary>Asks for the content here and ends with <c>yield return WaitForAssets()</c>.</summary>
    protected virtual IEnumerator PreloadAssets()
    {
        yield break;
    }

    /// <summary>
    /// All of <see cref="PreloadAssets"/> for a manager with a single table. One that is missing counts as empty: see to it that the save
    /// doesn't lose what the player has of it, or take <see cref="ReadNeededTable"/>.
    /// </summary>
    protected IEnumerator ReadTable<T>(Action<T> keep) where T : class, new()
    {
        ReadCollection<T>(table => keep(table ?? new()));
        yield return WaitForAssets();
    }

    /// <summary>The same for a table that is also read while the game runs. One that is missing then leaves what there is.</summary>
    protected IEnumerator RereadTable<T>(Action<T> keep) where T : class
    {
        ReadCollection<T>(table =>
        {
            if (table != null) keep(table);
        });
        yield return WaitForAssets();
    }

    /// <summary>The same for a table without which the manager can't do anything: it fails if that is missing.</summary>
    protected IEnumerator ReadNeededTable<T>(Action<T> keep) where T : class
    {
        T? found = null;
        ReadCollection<T>(table => found = table);
        yield return WaitForAssets();
        if (found == null)
        {
            var extra = new Dictionary<string, object?> { ["table"] = ContentTableAttribute.NameOf(typeof(T)) };
            LogManager.sendLogErrorEvent("A table is missing in the content", extra: extra);
            SetState(ServiceState.Failed);
        }
        else keep(found);
    }

    /// <summary>Calls back with the collection, or with none when it is missing.</summary>
    protected void ReadCollection<T>(string collectionName, Action<T?> callback) where T : class =>
        Loader.ReadCollection(collectionName, Counted(callback));

    /// <summary>The same for a class that names its table with <see cref="ContentTableAttribute"/>.</summary>
    protected void ReadCollection<T>(Action<T?> callback) where T : class =>
        ReadCollection(ContentTableAttribute.NameOf(typeof(T)), callback);

    protected void LoadAsset<T>(string bundleName, string assetName, Action<T?> callback) where T : class =>
        Loader.LoadAsset(bundleName, assetName, Counted(callback));

    protected void LoadAllAssets<T>(string bundleName, Action<T[]?> callback) where T : class =>
        Loader.LoadAllAssets(bundleName, Counted(callback));

    protected void LoadAssetWithSubAssets<T>(string bundleName, string assetName, Action<T[]?> callback) where T : class =>
        Loader.LoadAssetWithSubAssets(bundleName, assetName, Counted(callback));

    protected void PrefetchAssetBundle(string bundleName, Action<bool> callback) =>
        Loader.PrefetchAssetBundle(bundleName, Counted(callback));

    protected bool IsWaitingAnyAsset() => _waitingAssetCount != 0;

    protected IEnumerator WaitForAssets()
    {
        while (IsWaitingAnyAsset()) yield return null;
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) Save();
    }

    private protected sealed override IEnumerator Preload()
    {
        if (!IsUseAssetLoader) yield break;
        SetState(ServiceState.WaitingDependencies);
        while (!Loader.IsReady()) yield return null;
        yield return PreloadAssets();
    }

    private IAssetLoader Loader =>
        _assetLoader ?? throw new InvalidOperationException($"{GetType().Name} reads content, but no asset loader is bound");

    private Action<T> Counted<T>(Action<T> callback)
    {
        _waitingAssetCount++;
        return result =>
        {
            try
            {
                callback(result);
            }
            finally
            {
                // Whatever is wrong with one asset, those who wait for all of them must go on.
                _waitingAssetCount--;
            }
        };
    }
}
