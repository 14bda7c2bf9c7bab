using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>
/// Shown while a scene can be skipped, once the dark bars stand. The first click only asks: what is skipped isn't told again by itself.
/// </summary>
public sealed class CutsceneSkipButton : Component
{
    /// <summary>What stands on it, unless it asks.</summary>
    internal const string Skip = "cutscene.skip";

    private const string SkipSound = "cutsceneSkip";
    private const string Sure = "cutscene.skip.sure";
    private const float SecondsOfLateClicks = 1;
    private const float SecondsToAnswer = 3;

    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly ClickQuestion _question = new();
    private bool _isBlackBarsReady;
    private Routine? _shielding;
    private Routine? _asking;

    public Button Button { get; set; } = null!; // all are set by whoever builds the scene
    public SceneObject Canvas { get; set; } = null!;

    /// <summary>Lies where the button was. A click that comes too late for it would reach the island once the scene is over.</summary>
    public SceneObject Shield { get; set; } = null!;

    protected override void OnEnable()
    {
        Button.Clicked.Replace(OnButtonClick);
        Listen<CutsceneSkipStartedSignal>(HideSkipButton);
        Listen<CutsceneCommandExecutorStartedSignal>(Refresh);
        Listen<CutsceneBlackBarsShownSignal>(OnBlackBarsShown);
        Listen<CutscenePlayFinishedSignal>(OnCutscenePlayFinished);
        Refresh();
    }

    protected override void OnDisable() => Button.Clicked.RemoveAll();

    private bool MaySkip => _cutscenePlayer.IsPlaying() && _cutscenePlayer.CanSkip();

    private void Refresh() => Canvas.SetActive(_isBlackBarsReady && MaySkip && !_cutscenePlayer.IsSkipping());

    /// <summary>The next scene may have begun by then.</summary>
    private void HideSkipButton()
    {
        if (_cutscenePlayer.IsSkipping()) Canvas.SetActive(false);
    }

    private void OnButtonClick()
    {
        if (!MaySkip) return;
        if (!_question.IsOpen) _asking = StartRoutine(Ask());
        if (!_question.IsRead) return;
        StopAsking();
        _soundManager.PlaySoundIfExists(SkipSound);
        _cutscenePlayer.Skip();
    }

    private void OnBlackBarsShown()
    {
        _isBlackBarsReady = true;
        Refresh();
    }

    private void OnCutscenePlayFinished()
    {
        _isBlackBarsReady = false;
        StopAsking(); // the next scene asks anew
        Refresh();
        _shielding?.Stop();
        _shielding = StartRoutine(TakeLateClicks());
    }

    private IEnumerator Ask()
    {
        _question.Ask();
        Write(Sure);
        for (var end = Time.UnscaledNow + SecondsToAnswer; Time.UnscaledNow < end;) yield return null; // however fast the game runs
        Forget();
    }

    private void StopAsking()
    {
        _asking?.Stop();
        Forget();
    }

    private void Forget()
    {
        _question.Forget();
        Write(Skip);
    }

    private void Write(string key) => Button.Face().Label.Text = _localizationManager.GetLocalizedString(key);

    private IEnumerator TakeLateClicks()
    {
        Shield.SetActive(true);
        yield return Wait.Seconds(SecondsOfLateClicks);
        Shield.SetActive(false);
    }
}
