/*
 * Gives the save updater the versions, constraints and patches that a test picks, and keeps in
 * Prompts what the player would be told. Fill only stores a recipe; the first read of
 * VersionPatches runs it and adds the results to Patches, which later reads return unchanged.
 * CheckData alone goes to the real VersionUpdaterSettings.
 */
using System.Collections;
using BrindleCove.Framework.Data.Patches;

namespace BrindleCove.Support.Saves;

public sealed class FakeUpdaterSettings : IVersionUpdaterSettings
{
    /// <summary>
    /// Set by Fill and null again once its patches are in the list.
    /// </summary>
    private Func<IEnumerable<VersionPatchBase>>? _makeAll;

    public Version InstalledVersion { get; set; } = Version.Parse(App.Version);
    public List<VersionPatchBase> Patches { get; } = [];
    /// <summary>
    /// Null makes GetVersionConstraints throw, as for a setting that is missing.
    /// </summary>
    public VersionConstraints? Constraints { get; set; } = new() { minVer = "0.0.1" };

    /// <summary>The game hangs after that patch, until it is killed.</summary>
    public Version? StopsAfter { get; set; }

    /// <summary>What the player was told.</summary>
    public List<string> Prompts { get; } = [];

    public IReadOnlyList<VersionPatchBase> VersionPatches
    {
        get
        {
            // Patches know the updater, which is made after these settings.
            if (_makeAll != null) Patches.AddRange(_makeAll());
            // Without this, a second read would append all patches again.
            _makeAll = null;
            return Patches;
        }
    }

    /// <summary>Takes the game's own patches, made anew for each start.</summary>
    public void Fill(Container container)
    {
        // Drops the last start's patches, and any that a test added by hand before.
        Patches.Clear();
        _makeAll = () => VersionPatchesInstaller.Order.Select(type => (VersionPatchBase)container.New(type))
            .SelectMany(patch =>
                patch.PatchVersion == StopsAfter ? [patch, new Standstill(patch.PatchVersion)] : (VersionPatchBase[])[patch]);
    }

    public bool IsReady() => true;
    public VersionConstraints GetVersionConstraints() => Constraints ?? throw new InvalidDataException("No such setting");
    public void OnForceUpdate() => Prompts.Add("update the game");
    public void OnUpdateFail() => Prompts.Add("the save can't be updated");
    public bool CheckData(IReadOnlyList<ConditionedVersionConstraint> constraints, TemporaryDataSource temporaryDataSource) =>
        new VersionUpdaterSettings().CheckData(constraints, temporaryDataSource);

    private sealed class Standstill(Version after) : VersionPatchBase
    {
        public override Version PatchVersion { get; } = new(after.Major, after.Minor, after.Build, 1);

        public override IEnumerator UpdateRoutine(Action success)
        {
            while (true) yield return null;
        }
    }
}
