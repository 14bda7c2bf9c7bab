using System.Collections;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>Moves a body of parts through its states.</summary>
public sealed class MeshCharacterAnimationController : CharacterAnimationController
{
    private const float FADE_DURATION = 0.25f;

    [Inject] private readonly CharacterItemManager _characterItemManager = null!;
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;

    private Action? _onAnimationCompleteCallback;
    private Action? _onFadeInCompleteCallback;
    private Action? _onFadeOutCompleteCallback;
    private Tweener? _colorSequence;
    private Routine? _progressRoutine;
    private string _playingAnimationStateName = "";
    private string _currentClip = "";
    private CharacterModel? _model;
    private CharacterItem? _characterItem;
    private bool _hasStates;

    public MeshCharacterView MeshCharacterView { get; set; } = null!; // all of them set by the template
    public StatePlayer Player { get; set; } = null!;
    public WorkProgressBar? WorkProgressBar { get; set; }
    public Gait Gait { get; set; } = null!;

    public override void Init(CharacterModel model)
    {
        _model = model;
        if (!_hasStates) Player.Graph = _characterFigureManager.CreateStates(Gait);
        _hasStates = true;
        PlayIdleAnimation();
        SetColor(Color.White);
        if (WorkProgressBar == null) return;
        _characterFigureManager.Dress(WorkProgressBar);
        WorkProgressBar.Hide();
    }

    public override void OnCharacterMoveStarted(CharacterMoveStartedSignal signal)
    {
        if (signal.CharacterModel != _model) return;
        if (signal.IsRunning) PlayRunAnimation();
        else PlayWalkAnimation();
    }

    public override void OnCharacterFacingChange(CharacterFacingChangeSignal signal) { }

    public override void OnCharacterMoveEnded(CharacterMoveEndedSignal signal)
    {
        if (signal.CharacterModel == _model) PlayIdleAnimation();
    }

    public override void OnCharacterMoveCanceled(CharacterMoveCanceledSignal signal)
    {
        if (signal.CharacterModel == _model) PlayIdleAnimation();
    }

    public override void PlayIdleAnimation() => PlayAnimation(CharacterStates.Idle, null);
    public override void PlayWalkAnimation() => PlayAnimation(CharacterStates.Walk, null);
    public override void PlayRunAnimation() => PlayAnimation(CharacterStates.Run, null);
    public override void PlayCustomStartAnimation(Action? onCompleteCallback) => PlayAnimation(CharacterStates.CustomStart, onCompleteCallback);
    public override void PlayCustomAnimation(Action? onCompleteCallback) => PlayAnimation(CharacterStates.Custom, onCompleteCallback);

    public override void PlayWorkAnimation(Action? onStartCallback, Action? onCompleteCallback, Action? onHalfwayCallback)
    {
        onStartCallback?.Invoke();
        PlayAnimation(CharacterStates.Work, onCompleteCallback);
        FillWorkProgressBar(onHalfwayCallback);
    }

    public override void PlayAnimation(string animationStateName, Action? onCompleteCallback)
    {
        Take(ref _onAnimationCompleteCallback)?.Invoke();
        _onAnimationCompleteCallback = onCompleteCallback;
        var startsAnew = _playingAnimationStateName == CharacterStates.Idle && animationStateName != CharacterStates.Idle;
        Player.Play(animationStateName, from: startsAnew ? 0 : null);
        _playingAnimationStateName = animationStateName;
    }

    /// <summary>Who waits for the end of what he did hears of it with the next request.</summary>
    public override void StopAnimation()
    {
        ForceRemoveCharacterItem();
        Player.Play(CharacterStates.Idle, from: 0);
        _playingAnimationStateName = CharacterStates.Idle;
    }

    public override void OnAnimationComplete(StateInfo stateInfo)
    {
        if (_onAnimationCompleteCallback == null || stateInfo.Name != _playingAnimationStateName || stateInfo.Loops) return;
        TryRemoveCharacterItemWithStateEnd(stateInfo);
        var completed = Take(ref _onAnimationCompleteCallback);
        _playingAnimationStateName = CharacterStates.Idle;
        completed?.Invoke();
    }

    public override void CreateCharacterItemIfExists(string animationName)
    {
        if (_characterItemManager.GetCharacterItemAnimationInfo(animationName) is not { } info) return;
        _characterItemManager.GetCharacterItemTemplate(info.ItemName, template =>
        {
            ForceRemoveCharacterItem();
            if (template == null || !this.IsAlive() || _currentClip != animationName) return;
            _characterItem = template.Create(MeshCharacterView.Renderer.Joint("item_joint"));
            _characterItem.Renderer.SortingLayer = MeshCharacterView.Renderer.SortingLayer;
            _characterItem.Renderer.Order = MeshCharacterView.Renderer.Order;
        });
    }

    public override void ForceRemoveCharacterItem()
    {
        _characterItem.Alive()?.Object.Destroy();
        _characterItem = null;
    }

    /// <summary>Called by clips.</summary>
    public void ItemAnimStarted() => _characterItem.Alive()?.VfxHandler?.ActiveItemVfx(true);

    /// <inheritdoc cref="ItemAnimStarted"/>
    public void ItemAnimEnded()
    {
        _characterItem.Alive()?.VfxHandler?.DestroyAllVfx();
        ForceRemoveCharacterItem();
    }

    public override void FadeIn(Action onComplete)
    {
        EndFade();
        _onFadeInCompleteCallback = onComplete;
        MeshCharacterView.SetRenderersEnabled();
        SetColor(MapConstants.TransparentColor);
        _colorSequence = Tween.Value(0f, 1f, FADE_DURATION, SetAlpha).Eased(Ease.Linear).OnComplete(() =>
        {
            _colorSequence = null;
            Take(ref _onFadeInCompleteCallback)?.Invoke();
        });
    }

    public override void FadeOut(Action onComplete)
    {
        EndFade();
        _onFadeOutCompleteCallback = onComplete;
        SetColor(Color.White);
        MeshCharacterView.SetRenderersEnabled();
        _colorSequence = Tween.Value(1f, 0f, FADE_DURATION, SetAlpha).Eased(Ease.Linear).OnComplete(() =>
        {
            _colorSequence = null;
            MeshCharacterView.SetRenderersDisabled();
            Take(ref _onFadeOutCompleteCallback)?.Invoke();
        });
    }

    public override void SetColor(Color color)
    {
        MeshCharacterView.Renderer.Tint = color;
        MeshCharacterView.ShadowSpriteRenderer.Tint = color;
        if (_characterItem.IsAlive()) _characterItem!.Renderer.Tint = color;
    }

    public override void FillWorkProgressBar(Action? onHalfwayCallback)
    {
        if (WorkProgressBar == null || !Object.ActiveInHierarchy) return;
        _progressRoutine?.Stop();
        _progressRoutine = StartRoutine(FillWhileWorking(WorkProgressBar, onHalfwayCallback));
    }

    protected override void OnEnable()
    {
        Player.Entered += OnStateEntered;
        Player.Left += OnAnimationComplete;
        Listen<CharacterMoveStartedSignal>(OnCharacterMoveStarted);
        Listen<CharacterFacingChangeSignal>(OnCharacterFacingChange);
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
        _currentClip = state.Clip;
        if (_characterItem.IsAlive()) TryRemoveCharacterItemWithStateEnd(CharacterItemCreatedStateInfo);
        CharacterItemCreatedStateInfo = state;
        CreateCharacterItemIfExists(state.Clip);
    }

    /// <summary>A fade that is replaced counts as done.</summary>
    private void EndFade()
    {
        var (fadedIn, fadedOut) = (Take(ref _onFadeInCompleteCallback), Take(ref _onFadeOutCompleteCallback));
        _colorSequence?.Kill();
        _colorSequence = null;
        fadedIn?.Invoke();
        fadedOut?.Invoke();
    }

    private void SetAlpha(float alpha) => SetColor(Color.White.WithAlpha(alpha));

    private IEnumerator FillWhileWorking(WorkProgressBar bar, Action? onHalfwayCallback)
    {
        while (Player.Current().Name != CharacterStates.Work) yield return null;
        while (Player.Current() is { Name: CharacterStates.Work } work)
        {
            bar.Show(work.NormalizedTime);
            yield return null;
            if (onHalfwayCallback == null || Player.Current() is not { Name: CharacterStates.Work, NormalizedTime: > 0.5f }) continue;
            Take(ref onHalfwayCallback)!.Invoke();
        }

        bar.Hide();
    }
}
