namespace BrindleCove.Framework.Data.Patches;

/// <summary>What the version updater learns from the game around it.</summary>
public interface IVersionUpdaterSettings
{
    Version InstalledVersion { get; }

    /// <summary>They run in this order.</summary>
    IReadOnlyList<VersionPatchBase> VersionPatches { get; }

    /// <summary>The server settings can be read.</summary>
    bool IsReady();

    /// <exception cref="Exception">The setting is missing or can't be read.</exception>
    VersionConstraints GetVersionConstraints();

    /// <summary>Tells the player that this version is too old to go on.</summary>
    void OnForceUpdate();

    /// <summary>Tells the player that the save couldn't be brought up to date.</summary>
    void OnUpdateFail();

    /// <summary>True if this player needs a newer version.</summary>
    bool CheckData(IReadOnlyList<ConditionedVersionConstraint> constraints, TemporaryDataSource temporaryDataSource);
}
