using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data.Patches.Versions.V1;

/// <summary>
/// The game asks for reviews in several ways, so the file about them has an entry for each. The one that was there is the store's.
/// </summary>
public sealed class VersionPatch_1_12_3 : SavePatch
{
    [Inject] private readonly IUserManager _userManager = null!;

    public override Version PatchVersion { get; } = new(1, 12, 3);

    private string LegacyDataPath => $"XML/RateApp_{PlayerFile.NameOf(_userManager.GetWispAppUID())}.json";
    private string DataPath => PlayerFile.ReviewsOf(_userManager.GetWispAppUID());

    /// <summary>The file lies beside the save: what a later version has written there stays.</summary>
    protected override void Change(IDataStorageModifier save)
    {
        if (!JsonSupport.Exists(LegacyDataPath) || JsonSupport.Exists(DataPath)) return;
        var former = JsonSupport.LoadFromPersistent(LegacyDataPath, defaultObject: new JsonObject());
        JsonSupport.Save(DataPath, new JsonObject { ["StoreReview"] = former }); // if it fails, the log knows; nobody is kept out for it
    }
}
