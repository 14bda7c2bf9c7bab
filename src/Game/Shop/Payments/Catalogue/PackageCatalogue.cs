/*
 * Holds the packages that fit this player's game version and test group, and finds them by id, app
 * reference or store reference. UpdatePackages fills the list and its three indexes together.
 * LoadOffline sends the kept list, or else the one that came with the game, through the same
 * method, so the same filter applies to both.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Game.Shop.Payments.Catalogue;

/// <summary>What this player can be sold. It is kept for the next start, which may have no connection.</summary>
public sealed class PackageCatalogue
{
    private const string LocalPackageCacheKey = "LocalPackageCache";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly TestGroupManager _testGroupManager = null!;

    private readonly List<Package> _packages = [];
    private readonly Dictionary<int, Package> _packagesById = [];
    private readonly Dictionary<string, Package> _packagesByAppRefId = [];
    private readonly Dictionary<string, Package> _packagesByStoreRefId = [];

    public IReadOnlyList<Package> Packages => _packages;

    public Package? GetPackageByPackageId(int id) => _packagesById.GetValueOrDefault(id);
    public Package? GetPackageByStoreRefId(string id) => _packagesByStoreRefId.GetValueOrDefault(id);
    public Package? GetPackageByAppRefId(string id) => _packagesByAppRefId.GetValueOrDefault(id);

    /// <summary>Takes the place of all packages there were. The first one of a name is the one that is found by it.</summary>
    public void UpdatePackages(IEnumerable<Package> packages)
    {
        // The old content goes before the argument is read, so a caller must not pass Packages
        // itself or a lazy query over it: it would be empty by then.
        _packages.Clear();
        _packagesById.Clear();
        _packagesByAppRefId.Clear();
        _packagesByStoreRefId.Clear();

        var testGroup = _testGroupManager.GetWispTestGroup().ToString();
        var version = VersionHelper.getGameVersion();
        // Both version bounds are inclusive: a package for 10 to 12 is kept in 10, 11 and 12. One
        // without a list of test groups is dropped, since null does not equal true.
        foreach (var package in packages.Where(package =>
            package.MinAppVersion <= version && version <= package.MaxAppVersion
                && package.TestGroups?.Contains(testGroup) == true)) Add(package);
    }

    /// <summary>What an earlier run has kept, or else what the game came with. False if there is neither.</summary>
    public bool LoadOffline() => LoadLocalCachedPackages() || LoadOfflineStartPackages();

    public void KeepForNextStart()
    {
        // Only what passed the filter is kept. The version goes with it, so that another version
        // of the game can tell that the list isn't its own.
        Preferences.Set(LocalPackageCacheKey,
            JsonSupport.Serialize(new LocalPackageCache { Version = VersionHelper.getGameVersion(), Packages = _packages }));
        Preferences.FlushLater();
    }

    private void Add(Package package)
    {
        // Attributes are read before the package enters any collection, so one with broken JSON is
        // logged and left out whole, and the rest still load.
        try
        {
            package.DeserializeAttributes();
        }
        catch (System.Text.Json.JsonException e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot read package attributes", LogPriority.HIGH, nameof(PackageCatalogue), nameof(UpdatePackages),
                new Dictionary<string, object?> { ["packageId"] = package.Id }.AppendExceptionExtra(e));
            return;
        }

        _packages.Add(package);
        // TryAdd keeps the first package of an id, but a later duplicate still stands in the list
        // above.
        _packagesById.TryAdd(package.Id, package);
        // A null key would throw, and blank references would collide, so such a package is found
        // only by its other keys.
        if (!string.IsNullOrEmpty(package.AppReferenceId)) _packagesByAppRefId.TryAdd(package.AppReferenceId, package);
        if (!string.IsNullOrEmpty(package.StoreReferenceId)) _packagesByStoreRefId.TryAdd(package.StoreReferenceId, package);
    }

    private bool LoadLocalCachedPackages()
    {
        if (!Preferences.Has(LocalPackageCacheKey)) return false;
        try
        {
            var cache = JsonSupport.LoadFromString<LocalPackageCache>(Preferences.GetText(LocalPackageCacheKey));
            // A cache of another version falls through to the deletion below, as a broken one
            // does.
            if (cache.Version == VersionHelper.getGameVersion())
            {
                // An empty list of the right version isn't deleted, but it doesn't count as
                // loaded, so LoadOffline goes on to the start list.
                if (cache.Packages is not { Count: > 0 }) return false;
                UpdatePackages(cache.Packages);
                return true;
            }
        }
        catch (Exception e) // whatever it is: the shop opens with the list that came with the game
        {
            LogManager.sendLogWarningEvent(
                "Local Package Cache is corrupted. Resetting cache.", LogPriority.HIGH, nameof(PackageCatalogue),
                nameof(LoadLocalCachedPackages), e.GetExtra());
        }

        // Reached after a version mismatch or an exception. Without the deletion the next start
        // would try the same useless text again.
        Preferences.Delete(LocalPackageCacheKey);
        Preferences.FlushLater();
        return false;
    }

    private bool LoadOfflineStartPackages()
    {
        var name = OfflineStartNames.Packages(PaymentConstants.VendorStoreId, _userManager.DevelopmentPlatform);
        // A missing resource and an empty one both end here, without a log entry.
        if (Assets.Resource<string>(name) is not { Length: > 0 } text) return false;
        try
        {
            UpdatePackages(JsonSupport.LoadFromString<List<Package>>(text));
            return true;
        }
        catch (System.Text.Json.JsonException e)
        {
            // Here the last source has failed, hence an error where the broken cache gives only a
            // warning.
            LogManager.sendLogErrorEvent(
                "Cannot load offline start packages", LogPriority.HIGH, nameof(PackageCatalogue), nameof(LoadOfflineStartPackages),
                e.GetExtra());
            return false;
        }
    }

    private sealed class LocalPackageCache
    {
        public int Version { get; set; }
        /// <summary>
        /// Null if the stored JSON has no such list, which the loader treats like an empty one.
        /// </summary>
        public List<Package>? Packages { get; set; }
    }
}
