/*
 * Hides a touring animal wherever clouds cover its cell. The checker started in Init reports cells
 * to OnCell, which asks CanBeSeenAt and calls Fade only when the answer changes. Subclasses may
 * replace both: the rule for being seen, and what is faded.
 */
using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Whoever lives in the open: where fog lies, nobody sees them.</summary>
public abstract class OpenAirAI : TouringAI
{
    private const float CheckSeconds = 0.05f;
    private const float FadeInSeconds = 0.05f;
    private const float FadeOutSeconds = 0.2f;

    [Inject] protected readonly ICloudManager CloudManager = null!;

    /// <summary>
    /// Null equals neither true nor false, so the first report always fades.
    /// </summary>
    private bool? _wasInClearPosition;

    public WildLifePositionChecker WildLifePositionChecker { get; set; } = null!; // set by the template

    public override void Init(WildLifeInfo wildlifeData)
    {
        base.Init(wildlifeData);
        WildLifePositionChecker.StartFollowing(OnCell, CheckSeconds);
    }

    public override void Show() => Body.Enabled = true;

    public override void Hide()
    {
        Body.Enabled = false;
        base.Hide();
    }

    private void OnCell(Vector2I cell)
    {
        var isClear = CanBeSeenAt(cell);
        if (isClear == _wasInClearPosition) return;
        _wasInClearPosition = isClear;
        Fade(Body, isClear);
    }

    protected virtual bool CanBeSeenAt(Vector2I cell) => !CloudManager.IsVisuallyUnderCloud(cell);

    /// <summary>
    /// Called once per change, with Body. An animal of several sprites overrides this and passes
    /// each on, as a tween is ended only for the part it is given.
    /// </summary>
    protected virtual void Fade(SpriteRenderer part, bool isSeen)
    {
        Tween.Kill(part);
        part.ColorTo(Color.White.WithAlpha(isSeen ? 1 : 0), isSeen ? FadeInSeconds : FadeOutSeconds);
    }
}
