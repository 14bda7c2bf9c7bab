using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Framework.Ui.Notices;

/// <summary>
/// Covers the game after an error that nobody expected. It stands outside the popup service, which may be what broke.
/// Nothing is saved until the game has started again or staff go on, so that the error can't spoil the save.
/// </summary>
public sealed class ExceptionPopup : Component
{
    public const string TemplatePath = "StaticPopups/ExceptionPopup";
    private const string SaveLock = "UnhandledException";
    private const string MishapKey = "Support.LastMishap";
    private const int LongestMishap = 6000;
    private const float RoomForDetails = 196;

    private static readonly PerGame<bool> Fired = new();

    [Inject(Optional = true)] private readonly UserManager? _userManager = null;
    [Inject(Optional = true)] private readonly DataManager? _dataManager = null;
    [Inject(Optional = true)] private readonly AssetBundleManager? _assetBundleManager = null;
    [Inject(Optional = true)] private readonly IErrorDesk? _errorDesk = null;
    [Inject] private QuitHelper _quitHelper = null!;

    public Button RestartButton = null!; // all of these are set by the template
    public Button SupportButton = null!;
    public Button QuitButton = null!;
    public Button ShowDetailButton = null!;
    public Button DetailCloseButton = null!;
    public Button CloseButton = null!;
    public RectTransform Window = null!;
    public SceneObject DetailContainer = null!;
    public Label DetailText = null!;
    public Label GameInfoText = null!;

    private string _errorMessage = "";
    private string _stackTrace = "";
    private bool _isStaff;
    private BasePopup? _letter;

    /// <summary>One is open; further errors open no other.</summary>
    public static bool IsFired => Fired.Value;

    /// <summary>What went wrong last, for whoever is asked for help. It outlives the restart.</summary>
    public static string? LastMishap => Preferences.GetText(MishapKey) is { Length: > 0 } mishap ? mishap : null;

    /// <summary>Somebody has read of it.</summary>
    public static void ForgetMishap()
    {
        Preferences.Delete(MishapKey);
        if (Scenes.First<ExceptionPopup>() is { } open) open.SupportButton.Object.SetActive(false);
    }

    public void SetError(string errorMessage, string stackTrace)
    {
        (_errorMessage, _stackTrace) = (errorMessage, stackTrace);
        var mishap = $"{errorMessage}\n{stackTrace}";
        Preferences.Set(MishapKey, mishap[..Math.Min(mishap.Length, LongestMishap)]);
        Preferences.FlushLater();
    }

    /// <summary>Staff may read the details and go on.</summary>
    public void SetStaff() => _isStaff = true;

    protected override void OnCreate()
    {
        Object.KeepAcrossScenes();
        Fired.Value = true;
    }

    protected override void OnStart()
    {
        LockSaving(true);
        RestartButton.Clicked.Replace(Restart);
        EventSystem.Select(RestartButton.Object); // for the Enter key
        QuitButton.Clicked.Add(() => _quitHelper.QuitGame(nameof(ExceptionPopup)));
        SupportButton.Clicked.Add(AskForHelp);
        CloseButton.Clicked.Add(GoOn);
        ShowDetailButton.Clicked.Add(() => DetailContainer.SetActive(true));
        DetailCloseButton.Clicked.Add(() => DetailContainer.SetActive(false));

        SupportButton.Object.SetActive(_errorDesk is { IsOpen: true });
        QuitButton.Object.SetActive(!_isStaff); // the details take its place
        CloseButton.Object.SetActive(_isStaff);
        ShowDetailButton.Object.SetActive(_isStaff);
        DetailContainer.SetActive(_isStaff);
        if (_isStaff) Window.AnchoredPosition = new(0, RoomForDetails);
        DetailText.Text = $"{_errorMessage}\n=================\n{_stackTrace}";
        GameInfoText.Text = DescribeGame();
    }

    /// <summary>No key reaches a window while the game is covered.</summary>
    protected override void OnUpdate()
    {
        if (Input.KeyDown(Key.Escape) && _letter.Alive() is { IsClosing: false } letter) letter.OnEscapePressed();
    }

    protected override void OnDestroy() => Fired.Value = false;

    private void Restart()
    {
        _quitHelper.RestartGame(nameof(ExceptionPopup));
        Object.Destroy();
    }

    /// <summary>All other windows lie under this screen.</summary>
    private void AskForHelp()
    {
        _letter = _errorDesk?.WriteAbout(_errorMessage);
        if (_letter == null) return;
        var canvas = _letter.GetOrAddComponent<Canvas>();
        (canvas.OverridesOrder, canvas.Order) = (true, StandaloneTemplates.Order + 1);
    }

    private void GoOn()
    {
        LockSaving(false);
        Object.Destroy();
    }

    private void LockSaving(bool on)
    {
        if (!_dataManager.IsAlive()) return;
        foreach (var syncLock in (LockTracker[])[_dataManager.ForceDisableLocalSync, _dataManager.ForceDisableCloudSync])
        {
            if (on) syncLock.Add(SaveLock);
            else syncLock.Remove(SaveLock);
        }
    }

    // The services may be what broke, and then this text isn't worth another error.
    private string DescribeGame()
    {
        try
        {
            var content = _assetBundleManager?.Status.ShownHash is { Length: > 0 } hash ? hash : "-";
            return $"{_userManager?.GetWispAppUID() ?? "-"}\n{App.Version}\n{content}";
        }
        catch (Exception error)
        {
            App.Log(LogKind.Warning, $"The game can't describe itself: {error.Message}");
            return App.Version;
        }
    }
}
