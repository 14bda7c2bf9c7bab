using System.Collections;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>
/// What one character does with their body. A new request ends the one before: its callback is called then. Only who idles, walks or runs
/// already goes on with that.
/// </summary>
public abstract class CharacterAnimationController : Component
{
    public const string WALK_ANIMATION_STATE_NAME = CharacterStates.Walk;
    public const string IDLE_ANIMATION_STATE_NAME = CharacterStates.Idle;
    public const string RUN_ANIMATION_STATE_NAME = CharacterStates.Run;
    public const string WORK_ANIMATION_STATE_NAME = CharacterStates.Work;
    public const string CUSTOM_START_ANIMATION_STATE_NAME = CharacterStates.CustomStart;
    public const string CUSTOM_ANIMATION_STATE_NAME = CharacterStates.Custom;

    private const float FADE_DURATION = 0.25f;

    [Inject] private readonly CharacterItemManager _characterItemManager = null!;
    [Inject] protected readonly CharacterFigureManager CharacterFigureManager = null!;

    private Action? _onAnimationCompleteCallback;
    private Action? _onFadeCompleteCallback;
    private Tweener? _colorSequence;
    private Routine? _progressRoutine;
    private string _playingAnimationStateName = "";
    private string _currentClip = "";
    private CharacterModel? _model;
    private CharacterItem? _characterItem;
    private bool _hasStates;
    private bool _isHidden;

    /// <summary>What was asked for hasn't begun yet: what ends until then came before it.</summary>
    private bool _isDue;

    public CharacterView View { get; set; } = null!; // all of them set by the template
    public StatePlayer Player { get; set; } = null!;
    public Gait Gait { get; set; } = null!;

    /// <summary>In which the thing in their hands appeared; it goes with that state.</summary>
    public StateInfo CharacterItemCreatedStateInfo { get; set; }

    public virtual void Init(CharacterModel model)
    {
        (_model, _isHidden) = (model, false);
        if (!_hasStates) Player.Graph = CharacterFigureManager.CreateStates(Gait);
        _hasStates = true;
        PlayIdleAnimation();
        SetColor(Color.White);
    }

    public void OnCharacterMoveStarted(CharacterMoveStartedSignal signal)
    {
        if (signal.CharacterModel != _model) return;
        if (signal.IsRunning) PlayRunAnimation();
        else PlayWalkAnimation();
    }

    public void OnCharacterMoveEnded(CharacterMoveEndedSignal signal)
    {
        if (signal.CharacterModel == _model) PlayIdleAnimation();
    }

    public void OnCharacterMoveCanceled(CharacterMoveCanceledSignal signal)
    {
        if (signal.CharacterModel == _model) PlayIdleAnimation();
    }

    public void PlayIdleAnimation() => PlayAnimation(IDLE_ANIMATION_STATE_NAME, null);
    public void PlayWalkAnimation() => PlayAnimation(WALK_ANIMATION_STATE_NAME, null);
    public void PlayRunAnimation() => PlayAnimation(RUN_ANIMATION_STATE_NAME, null);
    public void PlayCustomStartAnimation(Action? onCompleteCallback) =>
        PlayAnimation(CUSTOM_START_ANIMATION_STATE_NAME, onCompleteCallback);
    public void PlayCustomAnimation(Action? onCompleteCallback) => PlayAnimation(CUSTOM_ANIMATION_STATE_NAME, onCompleteCallback);

    /// <param name="onStartCallback">Called at once.</param>
    /// <param name="onCompleteCallback">The work is done, or something else came first.</param>
    /// <param name="onHalfwayCallback">Half of it is done. Not if they are interrupted before, or a long frame holds the rest.</param>
    public void PlayWorkAnimation(Action? onStartCallback, Action? onCompleteCallback, Action? onHalfwayCallback)
    {
        onStartCallback?.Invoke();
        PlayAnimation(WORK_ANIMATION_STATE_NAME, onCompleteCallback);
        FillWorkProgressBar(onHalfwayCallback);
    }

    public void PlayAnimation(string animationStateName, Action? onCompleteCallback)
    {
        EndAnimation();
        _onAnimationCompleteCallback = onCompleteCallback;
        _isDue = animationStateName != CharacterStates.Idle && (_playingAnimationStateName == CharacterStates.Idle
            || animationStateName is not (CharacterStates.Walk or CharacterStates.Run));
        Player.Play(animationStateName, from: _isDue ? 0 : null);
        _playingAnimationStateName = animationStateName;
        if (!Object.ActiveInHierarchy) EndAnimation(); // they have left while the clip was loaded
    }

    /// <summary>Nobody has seen what they did before: it doesn't pass into what was asked for.</summary>
    public void BeginAtOnce() => Player.Advance(CharacterStates.Blend);

    /// <summary>They leave the map. Whoever waits for the end of what they do must not wait until they come again.</summary>
    public void EndAll()
    {
        PlayIdleAnimation();
        EndFade();
    }

    /// <summary>Who waits for the end of what they did hears of it with the next request.</summary>
    public void StopAnimation()
    {
        ForceRemoveCharacterItem();
        Player.Play(CharacterStates.Idle, from: 0);
        _playingAnimationStateName = CharacterStates.Idle;
    }

    public void OnAnimationComplete(StateInfo stateInfo)
    {
        if (_onAnimationCompleteCallback == null || _isDue || stateInfo.Name != _playingAnimationStateName || stateInfo.Loops) return;
        TryRemoveCharacterItemWithStateEnd(stateInfo);
        var completed = Take(ref _onAnimationCompleteCallback);
        _playingAnimationStateName = CharacterStates.Idle;
        completed?.Invoke();
    }

    /// <summary>Puts into their hands what belongs to the animation.</summary>
    public void CreateCharacterItemIfExists(string animationName)
    {
        if (_characterItemManager.GetCharacterItemAnimationInfo(animationName) is not { } info) return;
        _characterItemManager.GetCharacterItemTemplate(info.ItemName, template =>
        {
            if (template == null || !this.IsAlive() || _currentClip != animationName) return;
            ForceRemoveCharacterItem();
            _characterItem = template.Create(View.GetHand());
            var (thing, body) = (_characterItem.Renderer, View.Body);
            (thing.SortingLayer, thing.Order, thing.Tint) = (body.SortingLayer, body.Order, body.Tint);
        });
    }

    public void ForceRemoveCharacterItem()
    {
        _characterItem.Alive()?.Object.Destroy();
        _characterItem = null;
    }

    /// <summary>For clips to call. So far none does.</summary>
    public void ItemAnimStarted() => _characterItem.Alive()?.VfxHandler?.ActiveItemVfx(true);

    /// <inheritdoc cref="ItemAnimStarted"/>
    public void ItemAnimEnded()
    {
        _characterItem.Alive()?.VfxHandler?.DestroyAllVfx();
        ForceRemoveCharacterItem();
    }

    /// <summary>
    /// They fade away, and until <see cref="ShowAgain"/> nothing else brings them back into sight. Where both follow each other at once,
    /// nobody flashes up between them.
    /// </summary>
    public void Hide()
    {
        Fade(View.Body.Tint.A, 0, () => { });
        _isHidden = true;
    }

    public void ShowAgain()
    {
        _isHidden = false;
        Fade(View.Body.Tint.A, 1, () => { });
    }

    public void FadeIn(Action onComplete) => Fade(0, 1, onComplete);
    public void FadeOut(Action onComplete) => Fade(1, 0, onComplete);

    public void SetColor(Color color)
    {
        View.Body.Tint = color;
        View.ShadowSpriteRenderer.Tint = color;
        if (_characterItem.IsAlive()) _characterItem!.Renderer.Tint = color;
    }

    public void FillWorkProgressBar(Action? onHalfwayCallback)
    {
        if (!Object.ActiveInHierarchy) return;
        _progressRoutine?.Stop();
        _progressRoutine = StartRoutine(FillWhileWorking(onHalfwayCallback));
    }

    public void TryRemoveCharacterItemWithStateEnd(StateInfo stateInfo)
    {
        if (stateInfo.Name == CharacterItemCreatedStateInfo.Name) ForceRemoveCharacterItem();
    }

    /// <param name="share">How much of the work is done; none: they don't work any more.</param>
    protected virtual void ShowWorkProgress(float? share) { }

    protected override void OnEnable()
    {
        Player.Entered += OnStateEntered;
        Player.Left += OnAnimationComplete;
        Listen<CharacterMoveStartedSignal>(OnCharacterMoveStarted);
        Listen<CharacterMoveEndedSignal>(OnCharacterMoveEnded);
        Listen<CharacterMoveCanceledSignal>(OnCharacterMoveCanceled);
    }

    protected override void OnDisable()
    {
        Player.Entered -= OnStateEntered;
        Player.Left -= OnAnimationComplete;
        _colorSequence?.Kill();
        _colorSequence = null;
        ForceRemoveCharacterItem();
    }

    private static Action? Take(ref Action? callback)
    {
        var taken = callback;
        callback = null;
        return taken;
    }

    private void OnStateEntered(StateInfo state)
    {
        _isDue &= state.Name != _playingAnimationStateName;
        _currentClip = state.Clip;
        ForceRemoveCharacterItem(); // it belonged to the state before
        CharacterItemCreatedStateInfo = state;
        CreateCharacterItemIfExists(state.Clip);
    }

    private void Fade(float from, float to, Action onComplete)
    {
        if (_isHidden)
        {
            onComplete();
            return;
        }

        EndFade();
        _onFadeCompleteCallback = onComplete;
        View.SetRenderersEnabled();
        _colorSequence = Tween.Value(from, to, FADE_DURATION, SetAlpha).Eased(Ease.Linear).OnComplete(() =>
        {
            _colorSequence = null;
            if (to == 0) View.SetRenderersDisabled();
            Take(ref _onFadeCompleteCallback)?.Invoke();
        });
    }

    /// <summary>What is replaced counts as done. Whoever hears of that may begin something else, which is replaced, too.</summary>
    private void EndAnimation()
    {
        while (Take(ref _onAnimationCompleteCallback) is { } completed) completed();
    }

    /// <inheritdoc cref="EndAnimation"/>
    private void EndFade()
    {
        do
        {
            _colorSequence?.Kill();
            _colorSequence = null;
            Take(ref _onFadeCompleteCallback)?.Invoke();
        }
        while (_onFadeCompleteCallback != null);
    }

    private void SetAlpha(float alpha) => SetColor(Color.White.WithAlpha(alpha));

    private IEnumerator FillWhileWorking(Action? onHalfwayCallback)
    {
        while (Player.Current().Name != CharacterStates.Work)
        {
            if (_playingAnimationStateName != CharacterStates.Work) yield break; // something else came before they had begun
            yield return null;
        }

        while (Player.Current() is { Name: CharacterStates.Work } work)
        {
            ShowWorkProgress(work.NormalizedTime);
            yield return null;
            if (onHalfwayCallback == null || Player.Current() is not { Name: CharacterStates.Work, NormalizedTime: > 0.5f }) continue;
            Take(ref onHalfwayCallback)!.Invoke();
        }

        ShowWorkProgress(null);
    }
}
