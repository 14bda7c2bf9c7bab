using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Three blows: the item leans to one side and the other, about its foot.</summary>
internal static class MapItemShake
{
    private const int Blows = 3;
    private const float SecondsPerBlow = 0.4f;
    private const float Degrees = 3;

    public static void Start(MapItem mapItem)
    {
        Tween.Kill(mapItem); // it may still lean from the blows before
        var (transform, upright) = (mapItem.Transform, mapItem.Transform.Rotation);
        Tween.Value(0f, Blows, Blows * SecondsPerBlow, blow =>
        {
            // Each blow throws it over quickly and lets it swing back.
            var share = blow % 1;
            var lean = Degrees * (1 - share) * MathF.Sin(share * MathF.Tau);
            transform.Rotation =
                Quaternion.Concatenate(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(lean)), upright);
        }).Eased(Ease.Linear).On(mapItem).OnKill(() => transform.Rotation = upright);
    }
}
