using BrindleCove.Framework.Data.Patches;

namespace BrindleCove.Support.Saves;

public sealed class FakeUpdaterSettings : IVersionUpdaterSettings
{
    public Version InstalledVersion { get; set; } = new(1, 34, 0);
    public List<VersionPatchBase> Patches { get; } = [];
    public VersionConstraints? Constraints { get; set; } = new() { minVer = "0.0.1" };
    public Func<IReadOnlyList<ConditionedVersionConstraint>, TemporaryDataSource, bool> DataCheck { get; set; } = (_, _) => false;

    /// <summary>What the player was told.</summary>
    public List<string> Prompts { get; } = [];

    public IReadOnlyList<VersionPatchBase> VersionPatches => Patches;

    public bool IsReady() => true;
    public VersionConstraints GetVersionConstraints() => Constraints ?? throw new InvalidDataException("No such setting");
    public void OnForceUpdate() => Prompts.Add("update the game");
    public void OnUpdateFail() => Prompts.Add("the save can't be updated");
    public bool CheckData(IReadOnlyList<ConditionedVersionConstraint> constraints, TemporaryDataSource temporaryDataSource) => DataCheck(constraints, temporaryDataSource);
}
