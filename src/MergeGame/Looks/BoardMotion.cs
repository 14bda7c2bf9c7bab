/*
 * Moves the Body of the elements on the board a share of the way to its goal in each late update.
 * The held one goes through Carry, the others through Settle, whose goal is the place from LeanTo
 * or zero. _isSettling keeps the passes going after a drop until the bodies are back at rest; then
 * the update returns at once.
 */
using BrindleCove.MergeGame.Board;

namespace BrindleCove.MergeGame.Looks;

/// <summary>
/// Gives things weight: what is held is larger, hangs a little behind the finger and tilts with it, and what it can be merged
/// into leans towards it. Only the bodies of the elements move; where things lie isn't touched.
/// </summary>
public sealed class BoardMotion : Component
{
    private const float HeldSize = 1.2f;

    /// <summary>The share of its way that a body makes in each sixtieth of a second.</summary>
    private const float CatchUp = 0.5f;
    private const float Calm = 0.2f;
    private const float DegreesPerCell = 26;
    private const float MostDegrees = 10;
    private const float MostLean = 0.09f;

    /// <summary>In cells. Farther away nobody notices.</summary>
    private const float LeanReach = 4;

    private TileElement? _held;
    private Vector3 _heldAt;
    private bool _isSettling;

    public TileMap TileMap { get; set; } = null!; // set by the scene

    protected override void OnLateUpdate()
    {
        var held = TileElement.CurrentlyDraggingTile;
        if (held == null && !_isSettling) return;
        // Starts from the cell, so the first step from there to the finger already counts as
        // movement and the body lags behind it.
        if (held != _held && held != null) _heldAt = held.Cell.Transform.Position;
        _held = held;
        // Stays true while something is held, so at least one pass follows the drop; after that
        // Settle decides.
        _isSettling = held != null;
        var cells = TileMap.GetBoardValuesList();
        for (var i = 0; i < cells.Count; i++)
        {
            var element = cells[i].Item;
            if (element == held) Carry(element);
            else Settle(element, held != null && !element.IsFlying
                && element.TileBehaviour.CanMerge(held) ? LeanTo(element, held) : Vector3.Zero);
        }
    }

    private void Carry(TileElement element)
    {
        var moved = (element.Transform.Position - _heldAt) / TileMap.TileSize.X;
        _heldAt = element.Transform.Position;
        var body = element.Body;
        // Taking off the movement leaves the body where it was, then it catches up. With 0.4 cells
        // to the right and a share of a half it hangs at -0.2 and tilts towards -5.2 degrees.
        body.LocalPosition = (body.LocalPosition - moved) * (1 - Time.Share(CatchUp));
        body.LocalScale = Vector3.Lerp(body.LocalScale, new(HeldSize), Time.Share(CatchUp));
        ShowHeight(element);
        Turn(body, Math.Clamp(body.LocalPosition.X * DegreesPerCell, -MostDegrees, MostDegrees));
    }

    private void Settle(TileElement element, Vector3 place)
    {
        var body = element.Body;
        var away = place - body.LocalPosition;
        // A body at rest without a goal is skipped; any other asks for a further pass.
        if (place != Vector3.Zero || !IsAtRest(body)) _isSettling = true;
        else return;
        body.LocalPosition += away * Time.Share(Calm);
        body.LocalScale = Vector3.Lerp(body.LocalScale, Vector3.One, Time.Share(Calm));
        ShowHeight(element);
        Turn(body, -place.X / MostLean * MostDegrees / 2);
        // Easing only comes nearer, but IsAtRest compares exactly; this jump lets the passes end.
        if (place == Vector3.Zero && IsNearlyAtRest(body))
            (body.LocalPosition, body.LocalScale, body.LocalRotation) = (Vector3.Zero, Vector3.One, Quaternion.Identity);
    }

    private Vector3 LeanTo(TileElement element, TileElement held)
    {
        var way = (held.Transform.Position - element.Transform.Position) / TileMap.TileSize.X;
        var distance = way.Length();
        // The lower bound keeps the division from zero. Two cells away the lean is 0.09 * (1 - 2 /
        // 4) = 0.045 cells, for which Settle turns the body by at most 2.5 degrees.
        return distance is > 0.01f and < LeanReach ? way / distance * MostLean * (1 - (distance / LeanReach)) : Vector3.Zero;
    }

    /// <summary>
    /// A scale of 1.1 gives half the height, 0.1 / 0.2 = 0.5, and one below 1 gives 0.
    /// </summary>
    private static void ShowHeight(TileElement element) =>
        element.TileBehaviour.GetAnimator()?.Lift(MathF.Max(0, (element.Body.LocalScale.X - 1) / (HeldSize - 1)));

    private static void Turn(Transform body, float degrees) =>
        body.LocalRotation =
            Quaternion.Slerp(body.LocalRotation, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees * MathF.PI / 180), Time.Share(Calm));

    private static bool IsAtRest(Transform body) =>
        body.LocalPosition == Vector3.Zero && body.LocalScale == Vector3.One && body.LocalRotation == Quaternion.Identity;

    private static bool IsNearlyAtRest(Transform body) =>
        body.LocalPosition.LengthSquared() < 1e-6f && MathF.Abs(body.LocalScale.X - 1) < 1e-3f && MathF.Abs(body.LocalRotation.Z) < 1e-3f;
}
