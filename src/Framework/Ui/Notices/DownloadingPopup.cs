using System.Globalization;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>Tells how far it is with content that is fetched during play. It closes by itself when all is there.</summary>
public sealed class DownloadingPopup : BrcBasePopup
{
    private const string Texts = "ui.popup.downloading.";

    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;

    private bool _isDownloading;

    public LocalizedLabelUI InfoTextLabel { get; private set; } = null!; // set by the template

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(DownloadingPopup), b =>
    {
        var popup = b.Popup<DownloadingPopup>(width: 680, height: 0, Texts + "title");
        popup.InfoTextLabel = b.Text(popup.Body, TextStyle.Body, "");
        return popup;
    });

    public override void OnOutsideClick()
    {
        if (!_isDownloading) PopupManager.Hide(this);
    }

    public override void OnEscapePressed() => OnOutsideClick();

    protected override void OnStart()
    {
        Show(_assetBundleManager.Status);
        Listen<AssetBundleManager.StatusInfo>(Show);
    }

    private void Show(AssetBundleManager.StatusInfo status)
    {
        if (IsClosing) return; // the next download has a window of its own
        _isDownloading = status.IsDownloadQueueRunning;
        this.Frame().CloseButton.Object.SetActive(!_isDownloading);
        if (_isDownloading)
        {
            var percentage = (int)MathF.Ceiling(status.GetProgress() * 100);
            InfoTextLabel.SetLocalizationTextKey(Texts + "info", "Percentage", percentage.ToString(CultureInfo.InvariantCulture));
        }
        else if (status.IsDownloadQueueFailed) InfoTextLabel.SetLocalizationTextKey(Texts + "failed");
        else
        {
            InfoTextLabel.SetLocalizationTextKey(Texts + "complete");
            PopupManager.Hide(this);
        }
    }
}

/// <summary>Opens the window when something is fetched during play. While the game loads, the loading screen tells.</summary>
public sealed class DownloadListener : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public void Initialize() => _signalBus.Subscribe<AssetBundleManager.StatusInfo>(OnBundleStatusChanged);

    private void OnBundleStatusChanged(AssetBundleManager.StatusInfo status)
    {
        if (status.IsDownloadQueueRunning && !Scenes.IsLoaded(SceneNames.Preloader) && !_popupManager.IsOpen<DownloadingPopup>())
            _popupManager.Show<DownloadingPopup>();
    }
}
