/*
 * Keeps an animal at a fixed place and swaps two renderers by the fog there. Dress cuts the second
 * picture out of the first, and Init places the animal and starts the checks that choose between
 * them.
 */
using BrindleCove.Game.Map.Clouds;

namespace BrindleCove.Game.Map.Wildlife.Animals;

/// <summary>Looks over the hill. As long as fog lies round it, only its head shows.</summary>
public sealed class GiraffeAI : WildlifeAI
{
    private const float NeckShare = 0.5f;
    private const float CheckSeconds = 0.3f;

    [Inject] private readonly ICloudManager _cloudManager = null!;

    /// <summary>Its place on the home island.</summary>
    public RectI Rect { get; set; } = new(111, 72, 4, 2);

    public SpriteRenderer HeadAboveFog { get; set; } = null!; // both are set by the template
    public WildLifePositionChecker WildLifePositionChecker { get; set; } = null!;

    /// <summary>
    /// Follows the renderer that CheckVisibility left active.
    /// </summary>
    protected override SpriteRenderer Seen => Body.Object.ActiveSelf ? Body : HeadAboveFog;

    public override void Dress(SpriteAtlas? pictures)
    {
        base.Dress(pictures);
        HeadAboveFog.Sprite = Body.Sprite is { } whole ? NeckOf(whole) : null;
    }

    public override void Init(WildLifeInfo wildlifeData)
    {
        // The cell rectangle's Y becomes the world's Z, as the ground lies in X and Z.
        Transform.Position = new(Rect.X, 0, Rect.Y);
        // Hide switches the whole object off, so it has to be on again before the checker starts.
        Object.SetActive(true);
        WildLifePositionChecker.StartFollowing(CheckVisibility, CheckSeconds);
    }

    public override void Hide()
    {
        WildLifePositionChecker.StopFollowing();
        base.Hide();
        Object.SetActive(false);
    }

    private static Sprite NeckOf(Sprite whole)
    {
        // The pivot keeps its X, so the cut picture stays in line with the whole one, and is
        // measured from the edge at 0. A picture 200 pixels high gives one of 100.
        var (place, pivot) = (whole.TextureRect, new Vector2(whole.Pivot.X, 0));
        return new(whole.Name + "-neck", whole.Texture, place with { Height = place.Height * NeckShare }, pivot,
            pixelsPerUnit: whole.PixelsPerUnit);
    }

    private void CheckVisibility(Vector2I cell)
    {
        var isClear = _cloudManager.IsClearPosition(cell);
        Body.Object.SetActive(isClear);
        HeadAboveFog.Object.SetActive(!isClear);
    }
}
