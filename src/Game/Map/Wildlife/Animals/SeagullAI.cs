/*
 * Switches a touring bird between standing and flying. The tour moves Transform along the ground,
 * while MoveBody lifts only the body above it, and a routine turns the bird now and then while it
 * rests.
 */
using System.Collections;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Stands on the beach and looks about; now and then it flies to another place.</summary>
public sealed class SeagullAI : OpenAirAI
{
    private const float FlightHeight = 1.8f;
    private const float RiseSeconds = 0.6f;
    private const float LandSeconds = 0.35f;

    private Sprite? _standing;
    private Sprite? _flying;
    private Routine? _looking;

    /// <summary>Beside the one in which it stands.</summary>
    public string FlyingPicture { get; set; } = "";

    public override void Dress(SpriteAtlas? pictures) =>
        (Body.Sprite, _standing, _flying) = (pictures?.Get(Picture), pictures?.Get(Picture), pictures?.Get(FlyingPicture));

    protected override void OnArrival()
    {
        Body.Sprite = _standing;
        MoveBody(0, LandSeconds);
        _looking = StartRoutine(LookAbout());
    }

    protected override void OnDeparture(Vector3 target)
    {
        // Stopped before LookTo, or a late turn would have the bird fly backwards.
        _looking?.Stop();
        LookTo(target);
        Body.Sprite = _flying;
        MoveBody(FlightHeight, RiseSeconds);
    }

    private void MoveBody(float height, float seconds)
    {
        Tween.Kill(Body.Transform);
        // Starts from the present height, not from 0 or FlightHeight, so a short flight that is
        // cut off in its rise doesn't make the body jump.
        var from = Body.Transform.LocalPosition.Y;
        Tween.Value(from, height, seconds, y => Body.Transform.LocalPosition = new(0, y, 0)).Eased(Ease.InOutSine).On(Body.Transform);
    }

    private void TurnRound() => Body.FlipX = !Body.FlipX;

    private IEnumerator LookAbout()
    {
        while (true)
        {
            // A new pause is drawn for each turn, so several birds don't turn in step.
            yield return Wait.Seconds(Chance.Life.Next(1.5f, 4f));
            TurnRound();
        }
    }
}
