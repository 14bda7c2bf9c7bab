/*
 * Adds fog to the tour: a position checker reports the animal's cell, and OnCell fades the body in
 * or out when the answer changes. Show and Hide use Enabled while fog uses the tint, so neither
 * undoes the other.
 */
using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Whatever has wings. Where fog lies, nobody sees it.</summary>
public abstract class FlyingAI : TouringAI
{
    private const float CheckSeconds = 0.05f;
    private const float FadeInSeconds = 0.05f;
    private const float FadeOutSeconds = 0.2f;

    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>
    /// Null until the first report, which therefore counts as a change and sets the tint either
    /// way.
    /// </summary>
    private bool? _wasInClearPosition;

    public WildLifePositionChecker WildLifePositionChecker { get; set; } = null!; // set by the template

    public override void Init(WildLifeInfo wildlifeData)
    {
        base.Init(wildlifeData);
        // Comes after the base has placed the animal, as the first report is made at once.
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
        var isClear = !_cloudManager.IsInnerPosition(cell);
        if (isClear == _wasInClearPosition) return;
        _wasInClearPosition = isClear;
        Tween.Kill(Body);
        Body.ColorTo(Color.White.WithAlpha(isClear ? 1 : 0), isClear ? FadeInSeconds : FadeOutSeconds);
    }
}
