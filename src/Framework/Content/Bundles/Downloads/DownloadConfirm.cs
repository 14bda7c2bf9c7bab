namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <param name="ExpectedDownloadSize">Bytes.</param>
public sealed record DownloadInfo(int ExpectedDownloadSize);

/// <summary>Asks the player before much is fetched at the start.</summary>
public interface IDownloadConfirm
{
    /// <summary>They haven't decided yet.</summary>
    bool KeepWaiting();
    bool IsConfirmed();
}

/// <summary>Makes the question. The game binds none, so it asks nobody.</summary>
public delegate IDownloadConfirm DownloadConfirmFactory(DownloadInfo info);

/// <summary>Nobody is asked.</summary>
public sealed class DownloadConfirmAlways : IDownloadConfirm
{
    public bool KeepWaiting() => false;
    public bool IsConfirmed() => true;
}
