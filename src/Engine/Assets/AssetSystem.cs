/*
 * Turns a bundle and a name into an object. A request finds the bundle's row, takes or makes the
 * slot for that row, and gets its answer when the slot is filled, either by a worker through
 * FillLater or inside the call through FillNow. Sprites inside an atlas have no slot: the atlas is
 * fetched and the sprite taken from it. Failures of reading are logged and kept as null, so they
 * aren't tried again until the run ends or the bundle is unloaded, placed elsewhere or renewed.
 * Unloaded objects are remembered weakly, so a later request can find them again.
 */
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Waiting;

namespace BrindleCove.Engine.Assets;

/// <summary>Finds and loads what <see cref="Assets"/> is asked for, each object once.</summary>
internal sealed class AssetSystem : EngineSystem
{
    private const string SpriteKind = "sprite";

    /// <summary>
    /// Only types with a public constructor without parameters, since OnCreate makes them without
    /// any.
    /// </summary>
    private static readonly Type[] OwnReaders = [.. typeof(AssetReader).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(AssetReader)) && type.GetConstructor([]) != null)];

    private readonly Dictionary<string, AssetReader> _readers = new(StringComparer.Ordinal);
    /// <summary>
    /// A null value means that the bundle was looked for and not found, or couldn't be read.
    /// </summary>
    private readonly Dictionary<string, Bundle?> _bundles = new(StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// Folders that go before those of the content, by bundle name.
    /// </summary>
    private readonly Dictionary<string, string> _places = new(StringComparer.OrdinalIgnoreCase);
    private IReadOnlyDictionary<string, string>? _folders; // of the content; none until asked for
    /// <summary>
    /// The type is null where the reader doesn't mind it, so all requests share one slot. A "data"
    /// row asked for as text and as a class has two.
    /// </summary>
    private readonly Dictionary<(AssetRow Row, Type? Type), AssetSlot> _slots = [];
    /// <summary>
    /// The original is kept to notice when the atlas has been read anew and the renamed picture is
    /// out of date.
    /// </summary>
    private readonly Dictionary<AssetRow, (object Original, object Renamed)> _renamed = [];

    /// <summary>All but the data of unloaded bundles. Somebody may still use it, and then it isn't read again.</summary>
    private readonly Dictionary<(string Bundle, string Name, string Path), (AssetReader Reader, WeakReference<object> Asset)> _letGo = [];

    public IReadOnlyCollection<string> Opened => [.. _bundles.Where(bundle => bundle.Value != null).Select(bundle => bundle.Key)];

    public IReadOnlyDictionary<string, string> Folders => _folders ??= Loop.Host.FindBundles(Loop.Host.ContentFolder);

    public override void OnCreate()
    {
        foreach (var type in OwnReaders) AddReader((AssetReader)Activator.CreateInstance(type)!);
    }

    /// <summary>
    /// Data may have been changed by whoever used it, and what was under way will never arrive. What couldn't be read may be there now.
    /// Everything else stays.
    /// </summary>
    public override void OnRunEnd()
    {
        foreach (var (key, slot) in _slots.ToList())
        {
            // No asset means still under way or failed. Without the slot, the next request starts
            // a new read.
            if (slot.Asset == null || slot.Reader.MindsType) _slots.Remove(key);
        }

        foreach (var (name, bundle) in _bundles.ToList())
        {
            if (bundle == null) _bundles.Remove(name);
        }

        _folders = null;
    }

    /// <summary>
    /// What the host gives back is kept, under the kind of the reader that was passed in. Slots
    /// that exist already go on with the reader they were made with.
    /// </summary>
    public void AddReader(AssetReader reader) => _readers[reader.Kind] = Loop.Host.ReadAssets(reader);

    public Operation Load<T>(string bundle, string name, Action<T?> done) where T : class
    {
        // The frame is taken before Fetch, which calls back at once if the object is already
        // there.
        var (load, frame) = (new Operation(), Loop.Clocks.Frame);
        Fetch(bundle, name, typeof(T), asset => AnswerAfter(frame, () => Answer(load, done, As<T>(asset, bundle, name))));
        return load;
    }

    public Operation LoadAll<T>(string bundle, Action<IReadOnlyList<T>> done) where T : class
    {
        var (load, frame, found) = (new Operation(), Loop.Clocks.Frame, new List<object?>());
        var rows = Find(bundle)?.Rows ?? [];
        if (Find(bundle) == null) App.Log(LogKind.Warning, $"There is no bundle \"{bundle}\"");
        // The full count is set before the first Fetch, so rows that answer at once can't finish
        // the load early: three rows count 2, 1, 0, and only the last one calls Finish.
        var left = rows.Count;
        // Without rows no callback would ever come, so the empty answer is given here.
        if (left == 0) Finish();
        foreach (var row in rows)
        {
            var place = found.Count;
            // The place must exist before Fetch, which may write to it at once. It also keeps the
            // order of the rows, whichever arrives first.
            found.Add(null);
            Fetch(row, typeof(T), asset =>
            {
                found[place] = asset;
                if (--left == 0) Finish();
            });
        }

        return load;

        void Finish() => AnswerAfter(frame, () => Answer(load, done, [.. found.SelectMany(AllOf<T>)]));
    }

    /// <summary>On the game's thread, inside the call.</summary>
    public object? LoadNow(string bundle, string name, Type type)
    {
        // A name needs a row here. Unlike Load, this doesn't go on to search the atlas of the
        // bundle.
        if (Find(bundle)?.Find(name) is not { } row) return Miss(bundle, name);

        if (IsInAtlas(row) && SpriteRow(row) is var (atlas, sprite))
            return Named(row, PartOf(LoadNow(atlas, atlas, typeof(IAssetHolder)), atlas, sprite));
        if (SlotOf(row, type) is not { } slot) return null;
        // A worker may be busy with the same slot. Its waiters are called now, and its own result
        // is dropped when it comes.
        if (!slot.IsLoaded) FillNow(slot, type);
        return slot.Asset;
    }

    public IEnumerable<AssetRow> RowsBelow(string bundle, string folder) =>
        Find(bundle)?.Rows.Where(row => row.Name.StartsWith(folder + "/", StringComparison.Ordinal)) ?? [];

    public void Place(string bundle, string? folder)
    {
        // The same folder again changes nothing, and what is loaded stays.
        if (_places.GetValueOrDefault(bundle) == folder) return;
        if (folder == null) _places.Remove(bundle);
        else _places[bundle] = folder;
        Forget(bundle);
    }

    public void ForgetPlaces()
    {
        foreach (var bundle in _places.Keys.ToList()) Place(bundle, null);
    }

    public void Unload(string bundle, bool withObjects)
    {
        foreach (var (key, slot) in _slots.Where(pair => AreSame(pair.Key.Row.Bundle, bundle)).ToList())
        {
            _slots.Remove(key);
            // There is nothing to release yet. A worker under way still holds the slot and answers
            // those who wait in it.
            if (slot.Asset == null) continue;
            // Data is simply dropped, so the next request reads it again.
            if (withObjects) slot.Reader.Release(slot.Asset);
            else if (!slot.Reader.MindsType) _letGo[FileOf(slot.Row)] = (slot.Reader, new(slot.Asset));
        }

        if (withObjects) ReleaseLetGo(bundle);
        Close(bundle);
    }

    public void Renew(string bundle)
    {
        Forget(bundle);
        _folders = null; // it may be a new one
    }

    public void UnloadAll()
    {
        foreach (var bundle in _bundles.Keys.ToList()) Unload(bundle, withObjects: false);
    }

    private static bool AreSame(string bundle, string other) => bundle.Equals(other, StringComparison.OrdinalIgnoreCase);

    /// <summary>It was unloaded before without its objects, and somebody may still hold them.</summary>
    private void ReleaseLetGo(string bundle)
    {
        foreach (var key in _letGo.Keys.Where(key => AreSame(key.Bundle, bundle)).ToList())
        {
            // If the collector has already taken the object, only the entry goes.
            if (_letGo.Remove(key, out var old) && old.Asset.TryGetTarget(out var asset)) old.Reader.Release(asset);
        }
    }

    /// <summary>What is asked for next comes from its files. Who holds something old keeps it.</summary>
    private void Forget(string bundle)
    {
        foreach (var key in _slots.Keys.Where(key => AreSame(key.Row.Bundle, bundle)).ToList()) _slots.Remove(key);
        foreach (var key in _letGo.Keys.Where(key => AreSame(key.Bundle, bundle)).ToList()) _letGo.Remove(key);
        Close(bundle);
    }

    /// <summary>Its rows will be others when it is opened again, and nobody would ask for the pictures of the old ones.</summary>
    private void Close(string bundle)
    {
        _bundles.Remove(bundle);
        foreach (var row in _renamed.Keys.Where(row => AreSame(row.Bundle, bundle)).ToList())
            _renamed.Remove(row);
    }

    /// <summary>An error of whoever asked keeps nobody else from their answer, and who waits for the load goes on.</summary>
    private static void Answer<T>(Operation load, Action<T> done, T answer)
    {
        // The answer comes before the end of the load, so whoever waits for the load finds what
        // the answer has set.
        Guard.Run(() => done(answer), "the answer to a load");
        Guard.Run(load.Complete, "the end of a load");
    }

    private static IEnumerable<T> AllOf<T>(object? asset) where T : class => asset switch
    {
        // This case comes first: an atlas asked for as an atlas is itself the result, and not its
        // sprites. Other types are left out without a log line.
        T wanted => [wanted],
        IAssetHolder holder => holder.Names.Select(holder.Get).OfType<T>(),
        _ => [],
    };

    private static T? As<T>(object? asset, string bundle, string name) where T : class
    {
        if (asset is null or T) return (T?)asset;
        App.Log(LogKind.Error, $"\"{name}\" in the bundle \"{bundle}\" is a {asset.GetType().Name}, not a {typeof(T).Name}");
        return null;
    }

    /// <summary>A sprite that is a picture of its own has a reader like everything else.</summary>
    private static bool IsInAtlas(AssetRow row) => row.Kind == SpriteKind && !Path.HasExtension(row.Path);

    private static (string Atlas, string Sprite) SpriteRow(AssetRow row)
    {
        var file = row.Fields.GetProperty("file").GetString()!;
        // Only the first slash divides: "trees/oak/small" is the sprite "oak/small" in the atlas
        // "trees". The field must contain one.
        var cut = file.IndexOf('/');
        return (file[..cut], file[(cut + 1)..]);
    }

    /// <summary>Nobody gets an answer in the frame in which they asked.</summary>
    private void AnswerAfter(int frame, Action answer)
    {
        // Asked in frame 10 and found in frame 10, the answer goes to the arrivals. Found in frame
        // 12, it is given right here.
        if (Loop.Clocks.Frame > frame) answer();
        else Loop.Arrivals.Add(Loop.Arrivals.RunNumber, answer);
    }

    private void Fetch(string bundle, string name, Type type, Action<object?> next)
    {
        if (Find(bundle)?.Find(name) is { } row) Fetch(row, type, next);
        else FetchFromAtlas(bundle, name, next);
    }

    private void FetchFromAtlas(string bundle, string name, Action<object?> next)
    {
        var rows = Find(bundle);
        // Row names mind capitals and bundle names don't, so the atlas is looked up by the
        // bundle's own name and not by the one asked for.
        if (rows?.Find(rows.Name) is { } holder) Fetch(holder, typeof(IAssetHolder), asset => next(PartOf(asset, bundle, name)));
        else next(Miss(bundle, name));
    }

    private void Fetch(AssetRow row, Type type, Action<object?> next)
    {
        if (IsInAtlas(row))
        {
            var (atlas, sprite) = SpriteRow(row);
            FetchFromAtlas(atlas, sprite, asset => next(Named(row, asset)));
            return;
        }

        // Must be asked before SlotOf, which adds the slot. Only the request that made it starts a
        // worker; later ones just wait.
        var isNew = !_slots.ContainsKey(KeyOf(row, type));
        var slot = SlotOf(row, type);
        if (slot == null) next(null);
        else slot.Then(next);
        // A new slot may be full already, with an object that was let go and is still in use.
        if (isNew && slot is { IsLoaded: false }) FillLater(slot, type);
    }

    /// <summary>Whoever finds a picture of an atlas by a row knows it by the row's name. It stays the same object.</summary>
    private object? Named(AssetRow row, object? asset)
    {
        if (asset is not INamedAsset named || named.Name == row.Name) return asset;
        // Compared by reference: another original means that the atlas was loaded again, and a new
        // renamed picture takes the old one's place.
        if (!_renamed.TryGetValue(row, out var known) || known.Original != asset) _renamed[row] = known = (asset, named.Named(row.Name));
        return known.Renamed;
    }

    private static object? PartOf(object? asset, string bundle, string name) => (asset as IAssetHolder)?.Get(name) ?? Miss(bundle, name);

    private static object? Miss(string bundle, string name)
    {
        App.Log(LogKind.Warning, $"No \"{name}\" in the bundle \"{bundle}\"");
        return null;
    }

    /// <summary>
    /// Strings instead of the row, because a reopened bundle makes new rows. With the path, a
    /// bundle placed elsewhere doesn't get an object from the old folder.
    /// </summary>
    private static (string Bundle, string Name, string Path) FileOf(AssetRow row) => (row.Bundle, row.Name, row.Path);

    private (AssetRow Row, Type? Type) KeyOf(AssetRow row, Type type) =>
        (row, _readers.TryGetValue(row.Kind, out var reader) && reader.MindsType ? type : null);

    /// <summary>Null if nobody reads such rows.</summary>
    private AssetSlot? SlotOf(AssetRow row, Type type)
    {
        if (_slots.TryGetValue(KeyOf(row, type), out var known)) return known;
        if (!_readers.TryGetValue(row.Kind, out var reader))
        {
            App.Log(LogKind.Error, $"\"{row.Name}\" in the bundle \"{row.Bundle}\" is of the unknown kind \"{row.Kind}\"");
            return null;
        }

        var slot = new AssetSlot(row, reader);
        _slots.Add(KeyOf(row, type), slot);
        // The entry goes in any case. If its object is gone, the slot stays empty and is read like
        // any new one.
        if (_letGo.Remove(FileOf(row), out var old) && old.Asset.TryGetTarget(out var asset)) slot.Fill(asset);
        return slot;
    }

    /// <summary>
    /// An error of the worker is thrown again inside Fill, so it is logged in the same place as one
    /// from Finish. If the slot was filled meanwhile, neither Finish nor the error comes up.
    /// </summary>
    private void FillLater(AssetSlot slot, Type type) => Loop.Get<Workers>().Run(
        () => slot.Reader.Decode(slot.Row, type),
        (decoded, error) => Fill(slot, () => error == null ? slot.Reader.Finish(slot.Row, decoded) : throw error),
        slot.Reader.TakesLong);

    private static void FillNow(AssetSlot slot, Type type) => Fill(slot, () => slot.Reader.ReadNow(slot.Row, type));

    private static void Fill(AssetSlot slot, Func<object?> read)
    {
        object? asset = null;
        try
        {
            if (!slot.IsLoaded) asset = read();
        }
        catch (Exception error)
        {
            App.Log(LogKind.Error, $"\"{slot.Row.Name}\" in the bundle \"{slot.Row.Bundle}\" can't be read: {error.Message}");
        }

        // Also after an error, with null, or those who wait would never hear. It stands outside
        // the try, so an error of theirs isn't logged as a failed read.
        slot.Fill(asset);
    }

    private Bundle? Find(string name)
    {
        if (_bundles.TryGetValue(name, out var known)) return known;
        Bundle? bundle = null;
        try
        {
            if (FolderOf(name) is { } folder) bundle = Loop.Host.OpenBundle(folder);
        }
        catch (Exception error)
        {
            App.Log(LogKind.Error, $"The bundle \"{name}\" can't be read: {error.Message}");
        }

        // Null is kept too, so a missing or broken bundle isn't opened, and its error not logged,
        // with each request.
        _bundles.Add(name, bundle);
        return bundle;
    }

    /// <summary>Capitals don't matter in the name.</summary>
    private string? FolderOf(string name)
    {
        // A placed folder wins over one of the same name in the content.
        if (_places.TryGetValue(name, out var place)) return place;
        return Folders.GetValueOrDefault(name);
    }
}
