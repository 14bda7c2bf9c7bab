using System.Collections;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Quitting;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.TitleCards;
using BrindleCove.Tools.Designer.Start;
using BrindleCove.Tools.Designer.StoryScenes;

namespace BrindleCove.Tools.Designer.Making;

/// <summary>
/// Keeps story and greetings away from the open island, and loads the island anew when its files have changed. The view stays where it was.
/// </summary>
public sealed class DesignerDesk : Component
{
    private const string LockName = nameof(DesignerDesk);

    /// <summary>Until they stand where they can be clicked.</summary>
    private const int FramesOfTools = 3;

    /// <summary>Seconds without a letter. A field keeps the keyboard while its author is in another program.</summary>
    private const double LongestPause = 3;

    [Inject] private readonly IslandMaker _maker = null!;
    [Inject] private readonly DesignerView _view = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapDesignerSceneLoader _sceneLoader = null!;
    [Inject] private readonly ICameraController _camera = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly MainSceneLoader _loader = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;
    [Inject] private readonly QuitHelper _quitHelper = null!;
    [Inject] private readonly LocalizationManager _texts = null!;
    [Inject] private readonly MapEventManager _mapEventManager = null!;

    /// <summary>Only where one writes scenes; else a changed table may be one of the island's.</summary>
    [Inject(Optional = true)] private readonly SceneTables? _sceneTables = null;

    private (string Code, string Bundle)[] _languages = [];
    private bool _isOpen;
    private (string? Text, double ChangedAt) _typed;

    protected override void OnStart()
    {
        _languages = [.. _texts.GetLanguageCodes().Select(code => (code, BundleNameProvider.Texts + code))];
        _popupManager.AddQueueLock(LockName);
        _cutscenePlayQueue.PlayLockBin.Add(LockName);
        _hudController.AddHideLockToAll(LockName);
        _mapEventManager.LockInterrupt(); // or an event would begin and end islands under the designer's feet
        StartRoutine(Open());
    }

    protected override void OnUpdate()
    {
        NoteTyping();
        if (_mapLoadManager.GetActiveMapIndex() is not { } island) return;
        _titleCard.NoteKnown(island);
        if (!_isOpen || _sceneLoader.IsChangingIsland) return;
        _maker.Watch(island);
        if (_sceneTables != null && _maker.TakeNewsOf(BundleNameProvider.Tables)) StartRoutine(_sceneTables.ReadAnew());
        foreach (var language in _languages)
            if (_maker.TakeNewsOf(language.Bundle)) StartRoutine(_texts.ReadTextsAnew(language.Code));
        if (!_maker.HasNews || WouldInterrupt) return;
        _maker.TakeNews();
        _popupManager.HideActivePopups();
        _isOpen = false;
        _view.Keep(island, _camera);
        _timerManager.UnbindAll();
        _quitHelper.TriggerBeforeQuitActions = null; // they would write down how the old island was
        Input.IsOnHold = true; // whoever works on clicks what they see, and will see again
        Scenes.Load(SceneNames.Main);
    }

    /// <summary>Nobody's stroke or word is cut in two, no question or choice vanishes unanswered, and no scene before its end.</summary>
    private bool WouldInterrupt => Input.TouchCount > 0 || (_typed.Text != null && Time.RealNow < _typed.ChangedAt + LongestPause)
        || _popupManager.IsOpen<ConfirmationPopup>() || _cutscenePlayQueue.IsPlaying()
        || Scenes.First<IslandChoice>() != null || EventSystem.Selected.Alive()?.GetAbove<Dropdown>() is { IsOpen: true };

    private void NoteTyping()
    {
        var text = EventSystem.Selected.Alive()?.Get<InputField>() is { IsFocused: true } field ? field.Text : null;
        if (text != _typed.Text) _typed = (text, Time.RealNow);
    }

    private IEnumerator Open()
    {
        while (!_loader.IsLoadingComplete()) yield return null;
        _view.GiveBack(_camera);
        _isOpen = true;
        for (var i = 0; i < FramesOfTools; i++) yield return null;
        Input.IsOnHold = false;
    }
}

/// <summary>What the designer was looking at before the island was loaded anew.</summary>
public sealed class DesignerView
{
    private (Vector3 Place, float Zoom)? _kept;

    /// <summary>None: nothing has been loaded anew yet.</summary>
    public string? Island { get; private set; }

    /// <summary>False: the fog isn't drawn. One sees the ground below it, but still not what it hides.</summary>
    public bool IsCloudVisible { get; set; } = true;

    /// <summary>There is no fog anywhere, as if everybody had been everywhere.</summary>
    public bool IsAllVisible { get; set; }

    /// <summary>What is drawn over the island, by its name in the list. None: the list is closed.</summary>
    public string? Layer { get; set; }

    public void Keep(string island, ICameraController camera) =>
        (Island, _kept) = (island, (camera.CameraPositionController.GetWorldPosition(), camera.CameraZoomController.GetNormalizedZoom()));

    public void GiveBack(ICameraController camera)
    {
        if (_kept is not var (place, zoom)) return;
        camera.CameraZoomController.SetNormalizedZoom(zoom);
        camera.CameraPositionController.SetPosition(place);
    }
}
