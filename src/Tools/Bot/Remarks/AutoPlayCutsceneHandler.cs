using System.Collections;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Tools.Bot.Remarks;

/// <summary>Skips what the story shows, as soon as it lets itself be skipped.</summary>
public sealed class AutoPlayCutsceneHandler
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayUtils _utils = null!;

    private Routine? _skipRoutine;

    public void Subscribe() => _signalBus.Subscribe<CutscenePlayStartedSignal>(OnCutscenePlayStarted);
    public void Unsubscribe() => _signalBus.TryUnsubscribe<CutscenePlayStartedSignal>(OnCutscenePlayStarted);

    /// <summary>One may have begun while nobody listened.</summary>
    /// <returns>True: there is one, and the player begins again when it is over.</returns>
    public bool TryHandleRunningScene()
    {
        if (!_cutscenePlayer.IsPlaying()) return false;
        OnCutscenePlayStarted();
        return true;
    }

    public void Reset()
    {
        _skipRoutine?.Stop();
        _skipRoutine = null;
    }

    private void OnCutscenePlayStarted()
    {
        _signalBus.Fire<AutoPlayHinderedSignal>();
        Reset();
        _skipRoutine = _utils.StartCoroutine(Skip());
    }

    private IEnumerator Skip()
    {
        _toolTipHandler.Animate(AutoPlayToolTipReason.CutsceneStart, "AutoPlay is skipping.", 1);
        yield return Wait.Seconds(2);
        while (_cutscenePlayer.IsPlaying())
        {
            if (_cutscenePlayer.CanSkip()) Scenes.First<CutsceneSkipButton>()?.Button.Clicked.Invoke();
            else Scenes.First<LastWords>()?.Picture.Clicked.Invoke(); // the last picture waits for a touch
            yield return Wait.Seconds(1);
        }

        _signalBus.Fire(new AutoPlayUnhinderedSignal(null));
    }
}
