/*
 * Assembles the loading screen's object tree and hands it over switched off, bound in the scene's
 * container. AddTo creates the fog before the bar and the text, and wires them all into a
 * TransitionUI. AddFade gives the fog a player with two clips, which report their start and end by
 * name; TransitionUI counts these reports to learn when the screen has closed or opened.
 */
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>Builds the <see cref="TransitionUI"/>: a bank of fog, and for long ways a bar and a word before it.</summary>
public static class TransitionScreen
{
    /// <summary>The fog closes and opens in this time.</summary>
    public const float FadeSeconds = 0.4f;

    /// <summary>Above windows and counters.</summary>
    private const int CanvasOrder = 1000;

    private static readonly Clip Enter = Fade("TransitionEnter", 0, 1);
    private static readonly Clip Exit = Fade("TransitionExit", 1, 0);

    /// <summary>Adds the screen, hidden, to a scene and to its services.</summary>
    public static TransitionUI AddTo(SceneBuilder builder)
    {
        var canvas = builder.New<Canvas>("TransitionCanvas");
        canvas.Order = CanvasOrder;
        var screen = canvas.Object.Add<TransitionUI>();
        var root = builder.Group(canvas, "Transition").Filling();
        screen.Root = root.Object;

        var picture = FogBank.AddTo(builder, root).At(Align.MiddleCenter);
        (screen.BackgroundFitterUI, screen.ParentAnimator) = (picture.Object.Add<BackgroundFitterUI>(), root.Object.Add<StatePlayer>());
        (screen.BackgroundFitterUI.CanvasRectTransform, screen.BackgroundFitterUI.ImageRectTransform) = (canvas.Rect(), picture.Rect());
        // Show and Hide wait until as many ends are counted as there are listeners, here one; a
        // listener that reports none holds them until their timeout.
        screen.Listeners.Add(AddFade(picture));

        screen.LoadingSlider = builder.Bar(root, 620);
        screen.LoadingSlider.Track.At(Align.LowerCenter, 0, 90);
        screen.LoadingText = builder.Text(root, TextStyle.Counter, "preloader.ui.loading", 620, 50).At(Align.LowerCenter, 0, 34).Object;
        root.Object.SetActive(false);
        builder.Container.BindSelf<TransitionUI>().AsInstance(screen);
        return screen;
    }

    private static AnimationEventListener AddFade(FogBank picture)
    {
        // One alpha fades the ground and its clouds together; bar and text hang under the root,
        // outside this fade.
        picture.Object.Add<CanvasGroup>();
        var listener = picture.Object.Add<AnimationEventListener>();
        listener.Animator = picture.Object.Add<StatePlayer>();
        listener.Animator.IgnoresTimeScale = true;
        // Show only activates the root and sends no trigger, so Enter comes first; Hide's trigger
        // leads on to Exit.
        listener.Animator.Graph.Add(Enter.Name, Enter).When(TransitionUI.ExitTrigger, Exit.Name);
        listener.Animator.Graph.Add(Exit.Name, Exit);
        return listener;
    }

    /// <summary>
    /// Both events must carry the same name, since TransitionUI ignores an end whose start it
    /// hasn't counted.
    /// </summary>
    private static Clip Fade(string name, float from, float to) => Clip.Build(name, FadeSeconds, clip => clip
        .Animate("", Property.Alpha, new(0, from), new(FadeSeconds, to, Ease.InOutSine))
        .Event(0, nameof(AnimationEventListener.OnAnimationStarted), name)
        .Event(FadeSeconds, nameof(AnimationEventListener.OnAnimationComplete), name));
}
