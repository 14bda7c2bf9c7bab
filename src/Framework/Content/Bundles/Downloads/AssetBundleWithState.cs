namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>Why a bundle is fetched.</summary>
public enum LoadRequirementType
{
    Requirement = 0,
    PrefetchRequirement = 1,
    InGameRequirement = 2,
}

/// <summary>A bundle that somebody has asked for.</summary>
public sealed class AssetBundleWithState(AssetVersionInfo version) : AssetVersionInfo(version)
{
    public enum State
    {
        Init = 0,
        Waiting = 1,
        WaitingDependency = 2,
        WaitingDownload = 3,
        Downloading = 4,
        Error = 5,
        Loaded = 6,
        Unloaded = 7,
    }

    public State BundleState { get; internal set; }
    public LoadRequirementType RequirementType { get; internal set; }

    /// <summary>Why it isn't there.</summary>
    public string ErrorMessage { get; internal set; } = "";

    /// <summary>Nothing more will happen to it by itself.</summary>
    public bool IsCompleted => BundleState is State.Error or State.Loaded or State.Unloaded;

    public bool CanDownload => BundleState == State.WaitingDownload;
    public bool IsWaitingDependency => BundleState == State.WaitingDependency;
    public bool CanUnload => BundleState == State.Loaded;

    internal void Fail(string message) => (BundleState, ErrorMessage) = (State.Error, message);
}
