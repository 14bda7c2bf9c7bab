/*
 * Gives a touring animal a random look from its variants, and switches its clip between resting
 * and moving.
 */
namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Flutters over the flowers.</summary>
public sealed class ButterflyAI : OpenAirAI
{
    public StatePlayer Animator { get; set; } = null!; // both are set by the template
    public IReadOnlyList<string> Variants { get; set; } = [];

    /// <summary>
    /// Variants needs at least one name once there are pictures; without pictures no variant is
    /// drawn at all.
    /// </summary>
    public override void Dress(SpriteAtlas? pictures) => Body.Sprite = pictures?.Get(Variants[Chance.Life.Next(0, Variants.Count)]);

    protected override void OnArrival() => Animator.Play(Resting);

    protected override void OnDeparture(Vector3 target)
    {
        LookTo(target);
        Animator.Play(Moving);
    }
}
