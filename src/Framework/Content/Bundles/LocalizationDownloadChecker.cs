/*
 * Tells whether a language still needs a download: the asset loader is asked about its texts
 * bundle first, then about the bundle of its font, if one is configured.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Scripts;

namespace BrindleCove.Framework.Content.Bundles;

/// <inheritdoc cref="IDownloadChecker"/>
public sealed class LocalizationDownloadChecker : Service, IDownloadChecker
{
    [Inject] private readonly IAssetLoader _assetLoader = null!;

    public bool IsDownloadRequired(string languageCode) =>
        _assetLoader.IsDownloadRequired(BundleNameProvider.Texts + languageCode)
        || (FontHelper.GetConfig(languageCode) is { } font && _assetLoader.IsDownloadRequired(font.BundleName));

    /// <summary>
    /// Both lookups go through the bundle index, hence the wait.
    /// </summary>
    protected override IEnumerator InitializeManager()
    {
        while (!_assetLoader.IsBundleIndexReady()) yield return null;
        SetManagerReady();
    }
}
