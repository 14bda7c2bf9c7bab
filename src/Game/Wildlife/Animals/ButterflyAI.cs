/*
 * Gives a touring butterfly its looks and fades it out over cells that the cloud manager counts as
 * inner ones. The tour calls OnArrival and OnDeparture, which switch the animation, while the
 * position checker started in Init reports cells to OnCell, which sets the fade. Show and Hide
 * switch the body itself, apart from that fade.
 */
using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Wildlife.Animals;

/// <summary>Flutters over the flowers. Where fog lies, nobody sees it.</summary>
public sealed class ButterflyAI : TouringAI
{
    private const float CheckSeconds = 0.05f;
    private const float FadeInSeconds = 0.05f;
    private const float FadeOutSeconds = 0.2f;

    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>
    /// Null until the first cell is reported, so the first answer differs from it either way and
    /// sets the colour.
    /// </summary>
    private bool? _wasInClearPosition;

    public WildLifePositionChecker WildLifePositionChecker { get; set; } = null!; // these are set by the template
    public StatePlayer Animator { get; set; } = null!;
    public IReadOnlyList<string> Variants { get; set; } = [];

    public override void Dress(SpriteAtlas? pictures) => Body.Sprite = pictures?.Get(Variants[Chance.Life.Next(0, Variants.Count)]);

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

    protected override void OnArrival() => Animator.Play("WaitAnimation");

    protected override void OnDeparture(Vector3 target)
    {
        LookTo(target);
        Animator.Play("MoveAnimation");
    }

    private void OnCell(Vector2I cell)
    {
        var isClear = !_cloudManager.IsInnerPosition(cell);
        // Passing between cells of the same kind must not start the fade anew.
        if (isClear == _wasInClearPosition) return;
        _wasInClearPosition = isClear;
        Tween.Kill(Body);
        Body.ColorTo(Color.White.WithAlpha(isClear ? 1 : 0), isClear ? FadeInSeconds : FadeOutSeconds);
    }
}
