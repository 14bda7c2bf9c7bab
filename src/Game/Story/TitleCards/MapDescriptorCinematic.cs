using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// Names an island when the player sees it for the first time in this run. The card of a new one stays until they touch the screen or press
/// a key that leads on, unless a scene waits for it to go. One that they know only passes.
/// </summary>
public sealed class MapDescriptorCinematic : Component
{
    private const string PREFIX = "map_descriptor";
    private const string TITLE_POSTFIX = "title";
    private const string INFO_POSTFIX = "info";
    private const string KnownKey = "Brc.NamedIslands";
    private const float FadeSeconds = 0.5f;
    private const float SecondsForKnown = 1.5f;

    /// <summary>A scene waits for the card of a new island to go, and the player wants to look at the picture first.</summary>
    private const float SecondsToLook = 7;

    /// <summary>The buttons are gone before the card comes, and come back after it.</summary>
    private const float HudSeconds = 0.25f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly FirstPicture _firstPicture = null!;
    [Inject] private readonly CutsceneLocks _cutsceneLocks = null!;
    [Inject] private readonly MainMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly IHudController _hudController = null!;

    private readonly HashSet<string> _visitedMaps = new(StringComparer.Ordinal);
    private float _preWaitPeriod = 0.25f;
    private float _postWaitPeriod = 2.25f;
    private bool _isForCard; // the touch that lasts
    private Routine? _show;
    private Routine? _end;
    private bool _goesByItself;
    private bool _isKnown;
    private bool _hidesHud;
    private float _hidden;

    public CanvasGroup Content { get; set; } = null!; // these five are set by whoever builds the scene
    public Label TitleText { get; set; } = null!;
    public Label InfoText { get; set; } = null!;

    /// <summary>Beckons as soon as a touch closes the card. Who knows the island needn't be told.</summary>
    public SceneObject TouchMark { get; set; } = null!;

    /// <summary>They go and come back with the buttons: arrows, whose goal may lie below the words, and what frames a scene.</summary>
    public IReadOnlyList<CanvasGroup> MakeWay { get; set; } = [];

    /// <summary>The next touch closes the card, and does nothing else.</summary>
    public bool IsWaitingForTouch { get; private set; }

    /// <summary>From the moment a card is due until it has gone.</summary>
    public bool IsPlaying => _show != null || _end != null;

    /// <summary>The same, on an island that the player has never seen before.</summary>
    public bool IsNamingNewIsland => IsPlaying && !_isKnown;

    /// <summary>A click is for the name now, and not for what lies below it.</summary>
    public bool IsSeen => Content.Object.ActiveSelf;

    /// <summary>The text with an island's name.</summary>
    public static string TitleKeyOf(string map) => KeyOf(map, TITLE_POSTFIX);

    /// <summary>What stands under it.</summary>
    /// <param name="map">The island.</param>
    /// <param name="quest">Once this quest is done; 0: from the beginning.</param>
    public static string InfoKeyOf(string map, int quest = 0) =>
        KeyOf(map, quest == 0 ? INFO_POSTFIX : string.Create(CultureInfo.InvariantCulture, $"{INFO_POSTFIX}_{quest}"));

    /// <summary>Before the first scene on a map: places the camera as the scene will, and shows the card.</summary>
    /// <param name="cameraPosition">None: the scene keeps the view.</param>
    /// <param name="cameraZoom">0 is the nearest view, 1 the farthest.</param>
    public void ForceStart(Vector2I? cameraPosition, float cameraZoom)
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map || _visitedMaps.Contains(map)) return;
        if (cameraPosition is { } place) _cameraController.SetPositionAndZoom(place, cameraZoom);
        if (cameraPosition != null || !_firstPicture.Stands) ShowPicture(); // else it stands already, and knows the view behind it
        Show(map);
    }

    /// <summary>
    /// The camera has just been placed where somebody sees an island for the first time. When the card has gone, it looks there again.
    /// </summary>
    public void ShowPicture()
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map || IsKnown(map) || _visitedMaps.Contains(map)) return;
        _firstPicture.Show();
        HideHudBeforeArrival();
    }

    /// <summary>What frames a scene goes while a painting fills the view.</summary>
    public void Unframe(bool isPainted)
    {
        foreach (var layer in MakeWay) layer.Alpha = isPainted ? 0 : 1;
    }

    /// <summary>No card for somebody who knows where they are.</summary>
    public void NoteKnown(string map) => _visitedMaps.Add(map);

    /// <summary>
    /// For a scene that has just led here: it goes on when the card has gone. That needs no touch, but leaves time to look, too.
    /// </summary>
    public void WhenRead(Action goOn) => StartRoutine(GoOnWhenRead(goOn));

    protected override void OnStart() => StartRoutine(Begin());

    protected override void OnUpdate()
    {
        if (IsWaitingForTouch && GoOnKeys.IsAnyPressed) StartEnd();
        var wanted = _hidesHud ? 1 : 0;
        if (_hidden != wanted) FadeHud(_hidden.Toward(wanted, Time.Delta / HudSeconds));
    }

    private bool IsFree => !_popupManager.IsAnyPopupOpen() && (_popupManager.IsQueueEmpty() || _cutsceneLocks.HoldsPopups);

    private IEnumerator GoOnWhenRead(Action goOn)
    {
        _goesByItself = true;
        do yield return null; // the card begins when the island is seen, which is now
        while (IsPlaying);
        _goesByItself = false;
        goOn();
    }

    private IEnumerator Begin()
    {
        Content.Object.SetActive(false);
        while (!_configurationManager.IsReady() || !_tutorialManager.IsReady()) yield return null;
        _preWaitPeriod = _configurationManager.GetFloatConfiguration("map_descriptor_pre_wait_period", _preWaitPeriod);
        _postWaitPeriod = _configurationManager.GetFloatConfiguration("map_descriptor_post_wait_period", _postWaitPeriod);
        Listen<ExpeditionVisibleSignal>(StartShowAnimation);
        Listen<MapItemTouchSuccessSignal>(signal => NoteKnown(signal.MapItem.Definition.MapIndex));
        Listen<BasicMapItemUIClickedSignal>(signal => NoteKnown(signal.MapItem.Definition.MapIndex));
        Listen<ExpeditionChangeStartedSignal>(() =>
        {
            _firstPicture.Leave(comesBack: false); // the next island has a view of its own
            StartEnd();
        });
        Listen<ExpeditionChangedSignal>(() =>
        {
            if (DueCard is { } map && _localizationManager.FindLocalizedString(TitleKeyOf(map)) != null) HideHudBeforeArrival();
        });
        Listen<PopupShowStartedSignal>(() =>
        {
            if (!_hidesHud) return;
            if (Content.Object.ActiveSelf) StartEnd(); // else nobody has seen it yet, and it comes after the window
            _hidesHud = false; // the window may show some of the counters
        });
        Listen<AnyScreenInteractionStartedSignal>(() =>
        {
            _isForCard |= (IsWaitingForTouch || _firstPicture.Stands) && _inputWrapper.IsTouchBegan();
            if (_isForCard) _mapInteractionManager.Clear(); // or it would open what lies below, too
        });
        Listen<AnyScreenInteractionSignal>(() => _isForCard = false);
        if (_loadingScreen.IsLoadingComplete()) WelcomeBack();
        else Listen<MainSceneVisibleSignal>(WelcomeBack);
    }

    private void WelcomeBack()
    {
        StartShowAnimation();
        if (_hidesHud) FadeHud(1); // the island is still dark, and buttons that leave at once needn't come
    }

    /// <summary>The island that is to be named now.</summary>
    private string? DueCard => _mapLoadManager.GetActiveMapIndex() is { } map && !_visitedMaps.Contains(map)
        && !_tutorialManager.IsAnyTutorialActive() && !_tutorialManager.IsAnyTutorialDue() ? map : null;

    private void StartShowAnimation()
    {
        if (DueCard is { } map) Show(map);
        if (IsPlaying) return;
        _firstPicture.Leave(comesBack: true);
        _hidesHud = false;
    }

    private void Show(string map)
    {
        _visitedMaps.Add(map);
        ResetImmediate();
        _isKnown = IsKnown(map);
        if (TrySetContent(map)) _show = StartRoutine(Play(map));
        else _firstPicture.Leave(comesBack: true); // nothing else would end it
    }

    private bool IsKnown(string map) => _playerPreferences.GetWords(KnownKey).Contains(map);

    private bool TrySetContent(string map)
    {
        if (_localizationManager.FindLocalizedString(TitleKeyOf(map)) is not { } title) return false;
        var info = _localizationManager.FindLocalizedString(InfoKeyNow(map)) ?? _localizationManager.FindLocalizedString(InfoKeyOf(map));
        (TitleText.Text, InfoText.Text) = (title, info ?? "");
        return true;
    }

    /// <summary>It follows the story: a harbour doesn't wait for a light that shines.</summary>
    private string InfoKeyNow(string map) =>
        InfoKeyOf(map, _mapInfoManager.GetMapInfo(map)?.TurningPoints.Find(_storyQuestManager.IsFinished) ?? 0);

    private static string KeyOf(string map, string postfix) => $"{PREFIX}_{map.ToLowerInvariant()}_{postfix}";

    private IEnumerator Play(string map)
    {
        _hidesHud = IsFree;
        yield return Wait.Seconds(_preWaitPeriod);
        do
        {
            _hidesHud = IsFree;
            yield return null;
        }
        while (!_hidesHud || _hidden < 1);
        Content.Object.SetActive(true);
        if (!_isKnown) _playerPreferences.SetWords(KnownKey, [.. _playerPreferences.GetWords(KnownKey), map]);
        Content.Alpha = 0;
        TouchMark.SetActive(false);
        yield return Content.FadeTo(1, FadeSeconds).Eased(Ease.OutCubic).On(Content);
        if (_end != null) yield break; // it leaves already
        if (!_isKnown) yield return Wait.Seconds(_postWaitPeriod);
        if (_goesByItself && _isKnown)
        {
            StartEnd();
            yield break;
        }

        _signalBus.TryUnsubscribe<AnyScreenInteractionSignal>(StartEnd);
        Listen<AnyScreenInteractionSignal>(StartEnd);
        TouchMark.SetActive(!_isKnown);
        IsWaitingForTouch = true;
        if (!_isKnown && !_goesByItself) yield break;
        yield return Wait.Seconds(_isKnown ? SecondsForKnown : SecondsToLook);
        StartEnd();
    }

    private void StartEnd()
    {
        _signalBus.TryUnsubscribe<AnyScreenInteractionSignal>(StartEnd);
        if (_end != null) return;
        _firstPicture.Leave(comesBack: true);
        if (Content.Object.ActiveSelf) _end = StartRoutine(ResetRoutine());
        else ResetImmediate();
    }

    private IEnumerator ResetRoutine()
    {
        Tween.Kill(Content);
        yield return Content.FadeTo(0, FadeSeconds).Eased(Ease.InQuart).On(Content);
        ResetImmediate();
    }

    private void ResetImmediate()
    {
        Tween.Kill(Content);
        _show?.Stop();
        _end?.Stop();
        (_show, _end) = (null, null);
        IsWaitingForTouch = _isKnown = false;
        Content.Object.SetActive(false);
        Content.Alpha = 0;
        _hidesHud = false;
    }

    /// <summary>Nobody sees the island yet. Buttons that leave at once needn't come.</summary>
    private void HideHudBeforeArrival()
    {
        _hidesHud = true;
        FadeHud(1);
    }

    private void FadeHud(float share)
    {
        _hidden = share;
        _hudController.Fade(share);
        foreach (var layer in MakeWay) (layer.Alpha, layer.BlocksTouches) = (1 - share, share == 0);
    }
}
