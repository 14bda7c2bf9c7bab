/*
 * Adds to the base controller what single kinds of things show: a hint glow, a sleeping generator
 * with its clock, a bursting lock, a floating bubble. States go through PlayAnimation or, when the
 * view is to vanish, through AnimateDestroy. The generator and the timed controller also listen to
 * Animator.Entered from Init on and replace Idle by a state of their own. The generator's
 * countdown is a routine that runs beside the states.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Looks;

public sealed class NormalAnimatonController : BaseTileAnimationController<TileAnimationView>
{
    /// <summary>Shown while its twin is dragged.</summary>
    public SceneObject DragHintParticleRoot { get; set; } = null!; // set by the template

    public void SetEnabledHintParticles(bool isShown) => DragHintParticleRoot.SetActive(isShown);
}

public sealed class ConsumableAnimatonController : BaseTileAnimationController<TileAnimationView>;

public sealed class GeneratorAnimationController : BaseTileAnimationController<TileAnimationView>
{
    /// <summary>
    /// Up to 120 seconds are shown exactly, above that minutes are rounded up: 121 gives (121 + 59)
    /// / 60 = 3.
    /// </summary>
    private const int SecondsToWatch = 120;

    private static readonly Wait Second = Wait.Seconds(1);

    private Routine? _countdown;

    // Set by the template.
    public SceneObject Sleep { get; set; } = null!;
    public WorldText TimeLabel { get; set; } = null!;

    /// <summary>
    /// Each call adds another handler to Entered, so a controller is to be initialised once.
    /// </summary>
    public override void Init(TileElement element, TileAnimationModel model)
    {
        base.Init(element, model);
        Animator.Entered += SleepOn;
    }

    public void AnimateCharged()
    {
        // CountDown has no end of its own and would go on writing the label. Sleep is hidden
        // before the state is played, since SleepOn takes an active Sleep to mean that she is
        // still asleep.
        _countdown?.Stop();
        Sleep.SetActive(false);
        AnimationView.ContainerColorModifier.ColorModifier = Color.White;
        PlayAnimation(TileClips.Charged);
    }

    /// <param name="secondsLeft">How long it sleeps.</param>
    public void AnimateDepleted(Func<float> secondsLeft)
    {
        Sleep.SetActive(true);
        AnimationView.ContainerColorModifier.ColorModifier = TileClips.AsleepColor;
        PlayAnimation(TileClips.Depleted);
        // Without this a second call would leave two routines writing the same label.
        _countdown?.Stop();
        _countdown = StartRoutine(CountDown(secondsLeft));
    }

    /// <summary>Minutes are counted, and seconds only at the end.</summary>
    private static string Describe(int seconds) => seconds <= SecondsToWatch
        ? MiniUtils.ChangeTimeValueToHMSValueShort(seconds)
        : string.Create(CultureInfo.InvariantCulture,
            $"{(seconds + 59) / 60} {MergeHost.Texts.GetLocalizedString("ui.time.short.minute.plural")}");

    /// <summary>A tap or a hint doesn't wake her.</summary>
    private void SleepOn(StateInfo entered)
    {
        // Plays directly and not through PlayAnimation, which would call a pending completion.
        if (Sleep.ActiveSelf && entered.Name == TileClips.Idle) Animator.Play(TileClips.Depleted);
    }

    private IEnumerator CountDown(Func<float> secondsLeft)
    {
        while (true)
        {
            // Asks anew each second, so a changed time shows at the next tick; 0.2 seconds left
            // read as 1.
            TimeLabel.Text = Describe((int)MathF.Ceiling(secondsLeft()));
            yield return Second;
        }
    }
}

public sealed class CombinerAnimationController : BaseTileAnimationController<TileAnimationView>
{
    public void AnimateCharged() => PlayAnimation(TileClips.Charged);
    public void AnimateDepleted() => PlayAnimation(TileClips.Depleted);
}

public sealed class LockedAnimatonController : BaseTileAnimationController<LockedTileAnimationView>
{
    /// <summary>The lock bursts and is gone.</summary>
    public void AnimateUnlock(float delay) => AnimateDestroy(TileClips.Unlock, delay);
}

public sealed class TimedAnimatonController : BaseTileAnimationController<TimedAnimationView>
{
    public override void Init(TileElement element, TileAnimationModel model)
    {
        base.Init(element, model);
        Animator.Entered += FloatOn;
    }

    public void AnimateCountDown() => PlayAnimation(TileClips.CountDown);

    /// <summary>The bubble bursts and is gone.</summary>
    public void AnimateTimeFinish() => AnimateDestroy(TileClips.TimeFinish);

    /// <summary>The bubble opens and is gone.</summary>
    public void AnimateUnlock() => AnimateDestroy(TileClips.Unlock);

    /// <summary>A bubble never lies still.</summary>
    private void FloatOn(StateInfo entered)
    {
        // Goes through PlayAnimation, so a bubble that is already bursting isn't pulled back to
        // its countdown.
        if (entered.Name == TileClips.Idle) AnimateCountDown();
    }
}
