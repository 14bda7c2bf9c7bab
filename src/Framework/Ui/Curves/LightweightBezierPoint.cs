namespace BrindleCove.Framework.Ui.Curves;

/// <summary>How the two handles of a point depend on each other.</summary>
public enum HandleMode
{
    Free = 0,

    /// <summary>On one line, each with its own length.</summary>
    Aligned = 1,
    Mirrored = 2,
}

/// <summary>An end of a segment. Set <see cref="position"/> first: the handles are placed when they are set.</summary>
public sealed class LightweightBezierPoint
{
    private Vector3 _precedingOffset = -Vector3.UnitX;
    private Vector3 _followingOffset = Vector3.UnitX;
    private HandleMode _handleMode = HandleMode.Mirrored;

    public Vector3 position;

    public Vector3 precedingControlPointPosition { get; private set; }
    public Vector3 followingControlPointPosition { get; private set; }

    /// <summary>From the point, as are all local positions here.</summary>
    public Vector3 precedingControlPointLocalPosition
    {
        get => _precedingOffset;
        set
        {
            SetPreceding(value);
            if (_handleMode != HandleMode.Free) SetFollowing(Opposite(value, _followingOffset));
        }
    }

    public Vector3 followingControlPointLocalPosition
    {
        get => _followingOffset;
        set
        {
            SetFollowing(value);
            if (_handleMode != HandleMode.Free) SetPreceding(Opposite(value, _precedingOffset));
        }
    }

    public HandleMode handleMode
    {
        get => _handleMode;
        set
        {
            _handleMode = value;
            if (value != HandleMode.Free) precedingControlPointLocalPosition = _precedingOffset;
        }
    }

    private Vector3 Opposite(Vector3 offset, Vector3 other)
    {
        if (_handleMode == HandleMode.Mirrored) return -offset;
        var length = offset.Length();
        return length <= 0.00001f ? Vector3.Zero : -offset / length * other.Length();
    }

    private void SetPreceding(Vector3 offset) => (_precedingOffset, precedingControlPointPosition) = (offset, position + offset);
    private void SetFollowing(Vector3 offset) => (_followingOffset, followingControlPointPosition) = (offset, position + offset);
}
