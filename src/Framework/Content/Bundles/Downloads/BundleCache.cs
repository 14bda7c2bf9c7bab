namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>The bundles that were fetched from the content server, each version in a folder named by its hash.</summary>
internal sealed class BundleCache
{
    internal const string Folder = "bundles";

    // Workers may not ask the engine for it.
    private readonly string _root = Files.FullPath(Folder);

    /// <summary>An index comes from elsewhere. Its names become folders here, and must lead to no others.</summary>
    public static bool CanHold(AssetVersionInfo bundle) =>
        bundle.Name.Trim('.').Length > 0 && Path.GetFileName(bundle.Name) == bundle.Name && Hash128.IsHash(bundle.Hash);

    public string FolderOf(AssetVersionInfo bundle) => Path.Combine(_root, bundle.Hash, bundle.Name);

    public bool Has(AssetVersionInfo bundle) => BundleFolder.IsBundle(FolderOf(bundle));

    /// <summary>On a worker. Fails if the file is damaged or the disk is full; then nothing is left of it.</summary>
    public Task Store(AssetVersionInfo bundle, byte[] file)
    {
        var (hash, target) = (bundle.Hash128, FolderOf(bundle));
        var aside = $"{target}.new"; // half a bundle, after a crash, must not pass for one
        return DiskQueue.Current.Run(() =>
        {
            DeleteIfThere(aside);
            try
            {
                BundleFolder.Unpack(file, aside, hash);
                FlushToDisk(aside);
                DeleteIfThere(target);
                Directory.Move(aside, target);
            }
            catch
            {
                DeleteIfThere(aside);
                throw;
            }
        });
    }

    public Task Clear() => DiskQueue.Current.Run(() => DeleteIfThere(_root));

    /// <summary>Deletes all versions but these.</summary>
    /// <param name="hashes">What the index lists, and the index itself.</param>
    /// <param name="done">Gets the bytes that are free now.</param>
    public Task DeleteOthers(HashSet<string> hashes, Action<long> done) => DiskQueue.Current.Run(() =>
    {
        if (!Directory.Exists(_root)) return;
        var freed = 0L;
        foreach (var version in new DirectoryInfo(_root).GetDirectories().Where(version => !hashes.Contains(version.Name)))
        {
            freed += version.GetFiles("*", SearchOption.AllDirectories).Sum(file => file.Length);
            DeleteIfThere(version.FullName);
        }
        done(freed);
    });

    /// <summary>Every version of it. False: another program holds one.</summary>
    public bool Delete(string bundleName)
    {
        try
        {
            if (!Directory.Exists(_root)) return true;
            foreach (var bundle in Directory.GetDirectories(_root).SelectMany(Directory.GetDirectories)
                .Where(folder => Path.GetFileName(folder) == bundleName))
                DeleteIfThere(bundle);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>After a power cut the folder could be there, and its files empty.</summary>
    private static void FlushToDisk(string folder)
    {
        foreach (var path in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            using var file = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite);
            RandomAccess.FlushToDisk(file);
        }
    }

    /// <summary>What makes a folder a bundle goes first: whatever is left after a crash must not pass for one.</summary>
    private static void DeleteIfThere(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (var mark in Directory.GetFiles(folder, BundleFile.Name, SearchOption.AllDirectories)) File.Delete(mark);
        Directory.Delete(folder, recursive: true);
    }
}
