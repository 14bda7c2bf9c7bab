using BrindleCove.Framework.Data.Patches;

namespace BrindleCove.Support.Saves;

public sealed class FakeUpdaterSettings : IVersionUpdaterSettings
{
    private Func<IEnumerable<VersionPatchBase>>? _makeAll;

    public Version InstalledVersion { get; set; } = new(1, 34, 0);
    public List<VersionPatchBase> Patches { get; } = [];
    public VersionConstraints? Constraints { get; set; } = new() { minVer = "0.0.1" };
    public Func<IReadOnlyList<ConditionedVersionConstraint>, TemporaryDataSource, bool> DataCheck { get; set; } = (_, _) => false;

    /// <summary>What the player was told.</summary>
    public List<string> Prompts { get; } = [];

    public IReadOnlyList<VersionPatchBase> VersionPatches
    {
        get
        {
            // Patches know the updater, which is made after these settings.
            if (_makeAll != null) Patches.AddRange(_makeAll());
            _makeAll = null;
            return Patches;
        }
    }

    /// <summary>Takes the game's own patches.</summary>
    public void Fill(Container container) => _makeAll = () => VersionPatchesInstaller.Order.Select(type => (VersionPatchBase)container.New(type));

    public bool IsReady() => true;
    public VersionConstraints GetVersionConstraints() => Constraints ?? throw new InvalidDataException("No such setting");
    public void OnForceUpdate() => Prompts.Add("update the game");
    public void OnUpdateFail() => Prompts.Add("the save can't be updated");
    public bool CheckData(IReadOnlyList<ConditionedVersionConstraint> constraints, TemporaryDataSource temporaryDataSource) => DataCheck(constraints, temporaryDataSource);
}
