/*
 * Shows a share of work from 0 to 1 as a filled strip, switching its own object on in Show and off
 * in Hide.
 */
namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>Hangs over somebody who works.</summary>
public sealed class WorkProgressBar : Component
{
    private Material? _material;

    public SpriteRenderer Track { get; set; } = null!; // both set by the template
    public SpriteRenderer Fill { get; set; } = null!;

    public void Show(float share)
    {
        // Copied at the first Show and then kept, so setting one bar's fill leaves the others
        // alone.
        _material ??= Fill.Material = Material.Get("ProgressBar").Copy();
        _material.Set(MaterialKeys.FillPercentage, Math.Clamp(share, 0, 1));
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);
}
