/*
 * Supplies `VersionUpdater` with what it takes from the rest of the game: the installed version,
 * the injected patches, the server's limits and the popups for a run that can't finish. The
 * updater waits for `IsReady` before it asks for the limits, since both rest on the user manager.
 * `CheckData` judges a save by its level.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Notices;

namespace BrindleCove.Framework.Data.Patches;

/// <inheritdoc cref="IVersionUpdaterSettings"/>
public sealed class VersionUpdaterSettings : IVersionUpdaterSettings
{
    public const string VersionCheckKey = "versionCheckGgl";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly List<VersionPatchBase> _versionPatches = [];

    public Version InstalledVersion { get; } = Version.Parse(App.Version);
    public IReadOnlyList<VersionPatchBase> VersionPatches => _versionPatches;

    public bool IsReady() => _userManager.IsReady();

    /// <summary>
    /// A missing or empty setting throws; the updater logs that and goes on without limits.
    /// </summary>
    public VersionConstraints GetVersionConstraints() =>
        _userManager.getSettings(VersionCheckKey) is { Length: > 0 } text
            ? JsonSupport.LoadFromString<VersionConstraints>(text)
            : throw new InvalidOperationException($"The server setting \"{VersionCheckKey}\" is missing");

    public void OnForceUpdate() => Templates.Get(VersionUpdatePopup.TemplatePath)?.Create();
    public void OnUpdateFail() => Templates.Get(VersionUpdaterFailedPopup.TemplatePath)?.Create();

    /// <summary>The first constraint for the installed version decides.</summary>
    public bool CheckData(IReadOnlyList<ConditionedVersionConstraint> constraints, TemporaryDataSource temporaryDataSource)
    {
        var constraint = constraints.FirstOrDefault(constraint => Version.Parse(constraint.version!) == InstalledVersion);
        // The limit itself still passes: with a `minLevel` of 10, level 10 may play and 11 may
        // not.
        return constraint != null
            && temporaryDataSource.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)?.Level > constraint.minLevel;
    }
}
