using System.Collections;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>
/// A ring round one thing. It takes no touches: what the player mustn't do is locked. It closes upon its target and follows it; if the
/// target goes, so does the ring.
/// </summary>
public abstract class TutorialFocusComponent : Component
{
    private const float Strength = 0.66f;

    /// <summary>A share of the ring: so much wider it begins.</summary>
    private const float Wider = 0.3f;

    private Func<Rect?> _target = () => null;
    private Action? _onComplete;
    private Routine? _following;

    public SceneObject Canvas { get; set; } = null!; // these are set by whoever builds the scene
    public FocusVeil Image { get; set; } = null!;

    /// <summary>Seconds for closing. It aims anew each time they have passed.</summary>
    public float Duration { get; set; } = 0.35f;

    /// <summary>It lies round something, or is about to.</summary>
    public bool IsShown { get; private set; }

    /// <param name="onComplete">The ring is gone.</param>
    public virtual void PlayFadeOut(Action? onComplete = null)
    {
        var wasActive = IsShown;
        StopFollowing();
        if (wasActive) Image.Color = Image.Color.WithAlpha(Strength);
        Image.FadeTo(0, Duration / 2).Eased(Ease.Linear).On(Image).OnComplete(() =>
        {
            Canvas.SetActive(false);
            onComplete?.Invoke();
        });
    }

    /// <summary>At once, and nobody is called.</summary>
    public void Reset()
    {
        StopFollowing();
        Canvas.SetActive(false);
    }

    protected override void OnStart()
    {
        if (!IsShown) Canvas.SetActive(false);
    }

    /// <param name="target">Its place in pixels; none when it is gone.</param>
    /// <param name="onComplete">The hole has closed. Called each time it has aimed anew.</param>
    protected void Begin(Func<Rect?> target, Action? onComplete)
    {
        var movesOn = IsShown && Canvas.ActiveSelf;
        StopFollowing();
        (IsShown, _target, _onComplete) = (true, target, onComplete);
        if (!movesOn)
        {
            Image.Color = Image.Color.WithAlpha(0);
            if (target() is { } place) Image.Hole = Widened(HoleOver(place));
        }

        _following = StartRoutine(Follow());
    }

    /// <summary>What is to be lit, as a share of the screen.</summary>
    protected abstract Rect HoleOver(Rect target);

    private IEnumerator Follow()
    {
        while (_target() is { } place)
        {
            Canvas.SetActive(true);
            Tween.Kill(Image);
            Image.FadeTo(Strength, Duration).On(Image);
            var (from, to) = (Image.Hole, HoleOver(place));
            Tween.Value(0f, 1f, Duration, share => MoveHole(from, to, share)).Eased(Ease.Linear).On(Image)
                .OnComplete(() => _onComplete?.Invoke());
            yield return Wait.Seconds(Duration);
        }

        _following = null;
        PlayFadeOut();
    }

    /// <summary>While it stands still, nothing is drawn anew.</summary>
    private void MoveHole(Rect from, Rect to, float share)
    {
        if (Image.Hole != to) Image.Hole = share < 1 ? Between(from, to, share) : to;
    }

    private void StopFollowing()
    {
        IsShown = false;
        _following?.Stop();
        _following = null;
        Tween.Kill(Image);
    }

    private static Rect Widened(Rect hole)
    {
        var by = hole.Size * Wider;
        return new(hole.X - by.X, hole.Y - by.Y, hole.Width + (2 * by.X), hole.Height + (2 * by.Y));
    }

    private static Rect Between(Rect a, Rect b, float share)
    {
        var (place, size) = (Vector2.Lerp(a.Position, b.Position, share), Vector2.Lerp(a.Size, b.Size, share));
        return new(place.X, place.Y, size.X, size.Y);
    }
}
