using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Story.Thanks;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>
/// The last picture of a story: a painting with everybody in it, and words in the letters of an island's name. After a while it thanks
/// those on whose work the game stands. Then the picture stays until the player touches it: some want to keep it.
/// </summary>
public sealed class LastWords : Component
{
    private const float FadeSeconds = 0.8f;
    private const float SecondsOfWords = 10.5f;
    private const float SecondsOfNames = 3.8f;

    /// <summary>The painting comes alone.</summary>
    private const float SecondsOfPicture = 3;

    private const string Gold = "#ffd97a";

    /// <summary>Whoever clicks to go on, as everywhere in the scene, would end it before they have read the words.</summary>
    private const float SecondsToRead = 3;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FirstPicture _painting = null!;
    [Inject] private readonly MapDescriptorCinematic _card = null!;
    [Inject] private readonly CutsceneFadeComponent _veil = null!;

    private Routine? _show;
    private Action? _onTouched;
    private bool _isPainted;
    private double _heedsTouchesAt;

    public SceneObject Canvas { get; set; } = null!; // these are set by whoever builds the scene
    public Button Picture { get; set; } = null!;
    public CanvasGroup Words { get; set; } = null!;
    public AnimatedTextLabel Title { get; set; } = null!;
    public Label Lines { get; set; } = null!;
    public Label Names { get; set; } = null!;

    /// <summary>Beckons when nothing more comes.</summary>
    public SceneObject TouchMark { get; set; } = null!;

    /// <param name="key">The first line is the title.</param>
    /// <param name="onTouched">The words are gone. Not called after <see cref="Reset"/>.</param>
    public void Show(string key, Action onTouched)
    {
        Reset();
        var words = _localizationManager.GetLocalizedString(key).Split('\n', 2);
        (Title.Text, Lines.Text) = (words[0], words.ElementAtOrDefault(1) ?? "");
        (_onTouched, _heedsTouchesAt) = (onTouched, double.PositiveInfinity);
        Canvas.SetActive(true);
        _veil.PlayFadeIn(new(0.5f, 0.5f), "", () =>
        {
            _isPainted = true;
            _painting.Show(Vista.LastPage);
            _card.Unframe(true);
            _veil.PlayFadeOut(() => _show = StartRoutine(Play()));
        });
    }

    public void Reset()
    {
        _show?.Stop();
        if (_onTouched != null) _veil.Reset();
        _onTouched = null;
        TakePaintingAway();
        Tween.Kill(Words);
        Tween.Kill(Names);
        (Words.Alpha, Names.Color) = (0, Names.Color.WithAlpha(0));
        TouchMark.SetActive(false);
        Canvas.SetActive(false);
    }

    protected override void OnStart()
    {
        Picture.Clicked.Add(Leave);
        if (_onTouched == null) Reset();
    }

    protected override void OnUpdate()
    {
        if (GoOnKeys.IsAnyPressed && !_popupManager.IsAnyPopupOpen()) Leave();
    }

    private void TakePaintingAway()
    {
        if (!_isPainted) return;
        _isPainted = false;
        _painting.Leave(comesBack: true);
        _card.Unframe(false);
    }

    private IEnumerator Play()
    {
        yield return Wait.Seconds(SecondsOfPicture);
        Title.StartAnimation();
        yield return Words.FadeTo(1, FadeSeconds).On(Words);
        _heedsTouchesAt = Time.UnscaledNow + SecondsToRead;
        yield return Wait.Seconds(SecondsOfWords);
        yield return Words.FadeTo(0, FadeSeconds).On(Words);
        foreach (var (craft, people) in ThanksTo.People) yield return Thank(craft, string.Join('\n', people));
        yield return Thank("thanks.to", string.Join(", ", ThanksTo.Names));
        yield return Thank("thanks.you", "");
        yield return Words.FadeTo(1, FadeSeconds).On(Words);
        TouchMark.SetActive(true);
        _signalBus.Fire<LastWordsToldSignal>();
    }

    private IEnumerator Thank(string key, string names)
    {
        var heading = _localizationManager.GetLocalizedString(key);
        Names.Text = names == "" ? heading : $"<color={Gold}>{heading}</color>\n{names}";
        yield return Names.FadeTo(1, FadeSeconds).On(Names);
        yield return Wait.Seconds(SecondsOfNames);
        yield return Names.FadeTo(0, FadeSeconds).On(Names);
    }

    private void Leave()
    {
        if (_onTouched is not { } onTouched || Time.UnscaledNow < _heedsTouchesAt) return;
        _onTouched = null;
        _show?.Stop();
        TakePaintingAway();
        TouchMark.SetActive(false);
        Tween.Kill(Words);
        Tween.Kill(Names);
        Names.FadeTo(0, FadeSeconds).On(Names);
        Words.FadeTo(0, FadeSeconds).On(Words).OnComplete(() =>
        {
            Canvas.SetActive(false);
            onTouched();
        });
    }
}
