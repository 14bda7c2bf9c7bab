/*
 * Slides two bars in when a scene starts that tells anything, and out when a scene finishes. Both
 * signals end in Change, which keeps _isShown and plays a state of the graph.
 * CutsceneBlackBarsShownSignal is fired when the bars stand, either by the event at the end of the
 * Show clip or directly when the slide is left out. If a scene starts in the very frame in which
 * another took the bars away, they are put back at once, so they don't seem to move.
 */
namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>Dark bars above and below the map: now it's the story's turn. They stay while one scene leads to the next.</summary>
public sealed class CutsceneBlackBarsComponent : Component
{
    private const string Shown = "Shown";
    private const string Hidden = "Hidden";
    private const string Show = "Show";
    private const string Hide = "Hide";

    /// <summary>
    /// The top bar rests 92 above its place and the bottom one 92 below, which takes both off the
    /// picture.
    /// </summary>
    private static readonly Clip HiddenClip = Clip.Build(Hidden, 0, clip => clip
        .Animate("Top", Property.Y, new Keyframe(0, Height)).Animate("Bottom", Property.Y, new Keyframe(0, -Height)));

    /// <summary>They come when the buttons have gone.</summary>
    private static readonly Clip ShowClip = Clip.Build(Show, 0.45f, clip => clip
        .Animate("Top", Property.Y, new(0, Height), new(0.15f, Height), new(0.45f, 0, Ease.OutCubic))
        .Animate("Bottom", Property.Y, new(0, -Height), new(0.15f, -Height), new(0.45f, 0, Ease.OutCubic))
        .Event(0.45f, nameof(OnShowAnimationEnded)));

    private static readonly Clip HideClip = Clip.Build(Hide, 0.3f, clip => clip
        .Animate("Top", Property.Y, new(0, 0), new(0.3f, Height, Ease.InQuad))
        .Animate("Bottom", Property.Y, new(0, 0), new(0.3f, -Height, Ease.InQuad)));

    public const float Height = 92;

    [Inject] private readonly SignalBus _signalBus = null!;

    private bool _isShown;
    /// <summary>
    /// The frame in which a finished scene last took away standing bars. It starts at -1, which no
    /// frame matches.
    /// </summary>
    private int _hiddenInFrame = -1;

    public StatePlayer Animator { get; set; } = null!; // set by whoever builds the scene

    public static StateGraph CreateGraph()
    {
        var graph = new StateGraph();
        graph.Add(Hidden, HiddenClip);
        graph.Add(Shown);
        graph.Add(Show, ShowClip).Then(Shown);
        graph.Add(Hide, HideClip).Then(Hidden);
        return graph;
    }

    public bool IsShown() => _isShown;
    public void AnimateShown() => Change(true, Show);
    public void SetShown() => Change(true, Shown);
    public void AnimateHide() => Change(false, Hide);
    public void SetHidden() => Change(false, Hidden);

    public void OnShowAnimationEnded() => _signalBus.Fire<CutsceneBlackBarsShownSignal>();

    protected override void OnEnable()
    {
        SetHidden();
        Listen<CutscenePlayStartedSignal>(signal =>
        {
            if (signal.CutsceneInfo.TellsAnything()) Frame();
        });
        Listen<CutscenePlayFinishedSignal>(() =>
        {
            // Must be read before AnimateHide, which clears _isShown. A scene that had no bars
            // leaves no mark, so the next one slides them in as usual.
            if (_isShown) _hiddenInFrame = Time.Frame;
            AnimateHide();
        });
    }

    private void Frame()
    {
        if (_hiddenInFrame != Time.Frame)
        {
            AnimateShown();
            return;
        }

        SetShown();
        // The Shown state has no clip and thus no event, so the signal has to be fired by hand
        // here.
        OnShowAnimationEnded();
    }

    private void Change(bool isShown, string state)
    {
        // Asking for what is already so does nothing, which keeps a slide under way from starting
        // over.
        if (_isShown == isShown) return;
        _isShown = isShown;
        Animator.Play(state, from: 0);
    }
}
