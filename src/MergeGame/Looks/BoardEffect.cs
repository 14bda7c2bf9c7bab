/*
 * Shows a merge as rays that grow and fade while sparks fly outwards. ShowMerge places the
 * template in the board's container, OnStart starts the tweens together, and the object is
 * destroyed by time, not by the end of a tween.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Looks;

/// <summary>Light behind something new, and sparks over it. It goes by itself.</summary>
public sealed class BoardEffect : Component
{
    public const string MergeTemplate = "Effects/Merge";

    private const float OpenSeconds = 0.35f;
    private const float SparkSeconds = 0.45f;
    private const float SparkReach = 1.1f;

    // Set by the template.
    public SpriteRenderer Rays { get; set; } = null!;
    public IReadOnlyList<SpriteRenderer> Sparks { get; set; } = [];

    public static void ShowMerge(Vector3 place)
    {
        var container = TileMap.Instance.BoardContainer;
        MergeHost.Templates.InstantiatePrefab<BoardEffect>(MergeTemplate, container.ToLocal(place), container);
    }

    protected override void OnStart()
    {
        var size = Rays.Transform.LocalScale;
        Rays.Transform.LocalScale = size * 0.4f;
        Rays.Transform.ScaleTo(size, OpenSeconds);
        Rays.FadeTo(0, OpenSeconds).Eased(Ease.InQuad);
        for (var i = 0; i < Sparks.Count; i++)
        {
            // The half step turns the ring: eight sparks start at 22.5 degrees and stand 45 apart.
            // Odd ones reach only 0.825.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / Sparks.Count);
            Sparks[i].Transform.LocalMoveTo(new Vector3(cos, sin, 0) * SparkReach * (i % 2 == 0 ? 1 : 0.75f), SparkSeconds)
                .Eased(Ease.OutCubic);
            Sparks[i].FadeTo(0, SparkSeconds).Eased(Ease.InCubic);
        }

        // SparkSeconds is the longer of the two times; were OpenSeconds longer, the rays would be
        // cut off.
        Object.Destroy(SparkSeconds);
    }
}
