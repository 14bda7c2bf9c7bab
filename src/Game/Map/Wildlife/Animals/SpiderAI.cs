/*
 * Tours with a collider that can be tapped only on clear cells. The first tap ends tour and
 * checks, plays the last clip and fades the body; when that is done, the caller's onGone runs.
 */
using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Carries something about. Whoever taps it gets that, and the spider is off.</summary>
public sealed class SpiderAI : TouringAI
{
    /// <summary>Its clips.</summary>
    public const string Idle = "SpiderIdle";
    public const string Walk = "SpiderWalk";
    public const string Dead = "SpiderDead";

    private const float CheckSeconds = 0.3f;
    private const float LeaveSeconds = 1;

    [Inject] private readonly ICloudManager _cloudManager = null!;

    private bool _isTapped;

    public WildLifePositionChecker WildLifePositionChecker { get; set; } = null!; // these are set by the template
    public StatePlayer Animator { get; set; } = null!;
    public Collider Collider { get; set; } = null!;

    public override void Init(WildLifeInfo wildlifeData)
    {
        base.Init(wildlifeData);
        // Set anew with each report, so the spider can't be tapped while it walks through fog.
        WildLifePositionChecker.StartFollowing(cell => Collider.Enabled = _cloudManager.IsClearPosition(cell), CheckSeconds);
    }

    public override void Hide()
    {
        WildLifePositionChecker.StopFollowing();
        base.Hide();
    }

    public override bool Tap(Action onGone)
    {
        // The caller gives the reward when this returns true, so a second tap during the fade must
        // be refused.
        if (_isTapped) return false;
        _isTapped = true;
        // The tour goes first: its next arrival or departure would play Idle or Walk over the clip
        // of the end.
        StopTour();
        WildLifePositionChecker.StopFollowing();
        Animator.Play(Dead, from: 0);
        Body.ColorTo(Color.White.WithAlpha(0), LeaveSeconds).On(this).OnComplete(onGone);
        return true;
    }

    protected override void OnArrival() => Animator.Play(Idle);

    protected override void OnDeparture(Vector3 target)
    {
        LookTo(target);
        Animator.Play(Walk);
    }
}
