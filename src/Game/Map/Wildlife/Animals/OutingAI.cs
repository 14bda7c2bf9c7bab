using System.Collections;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>
/// Out for the day where the last fog was, in the grass or on the water: busy with very little, and glad of anybody who comes by.
/// </summary>
public sealed class OutingAI : OpenAirAI
{
    private const float GreetingSeconds = 3.5f;

    private Sprite? _calm;
    private Sprite? _lively;
    private Routine? _idling;

    /// <summary>Beside the usual one: how they look up, laugh or walk.</summary>
    public string LivelyPicture { get; set; } = ""; // these are set by the template
    public SpriteRenderer Shadow { get; set; } = null!;
    public StatePlayer Animator { get; set; } = null!;

    public override void Dress(SpriteAtlas? pictures)
    {
        (_calm, _lively) = (pictures?.Get(Picture), pictures?.Get(LivelyPicture));
        Shadow.Sprite = pictures?.Get(Picture + MapItemPicture.ShadowEnding);
        Body.Sprite = _calm;
    }

    public override void Greet()
    {
        if (_idling == null) return; // on the way
        _idling.Stop();
        _idling = StartRoutine(Idle(GreetingSeconds));
    }

    protected override void OnArrival()
    {
        Animator.Play(Resting);
        _idling = StartRoutine(Idle(livelySeconds: 0));
    }

    protected override void OnDeparture(Vector3 target)
    {
        _idling?.Stop();
        _idling = null;
        Body.Sprite = _lively;
        LookTo(target);
        Animator.Play(Moving);
    }

    protected override bool CanBeSeenAt(Vector2I cell) => CloudManager.IsLifted; // the sea is always seen

    protected override void Fade(SpriteRenderer part, bool isSeen)
    {
        base.Fade(part, isSeen);
        base.Fade(Shadow, isSeen);
    }

    private IEnumerator Idle(float livelySeconds)
    {
        while (true)
        {
            if (livelySeconds > 0) Body.Sprite = _lively;
            yield return Wait.Seconds(livelySeconds);
            Body.Sprite = _calm;
            yield return Wait.Seconds(Chance.Life.Next(4f, 9f));
            livelySeconds = Chance.Life.Next(1.5f, 2.5f);
        }
    }
}
