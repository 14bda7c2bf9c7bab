using System.Numerics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Arranging;

namespace BrindleCove.Engine.UI;

/// <summary>
/// The place of an interface object: a rectangle tied to points of its parent's rectangle. Its own space begins at
/// the pivot, x to the right and y upwards.
/// </summary>
public class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(0.5f);

    private Vector2 _anchorMin = Middle;
    private Vector2 _anchorMax = Middle;
    private Vector2 _pivot = Middle;
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100);
    private Vector2 _size = new(100);
    private float _depth;
    private Looks? _looks;

    /// <summary>What drawing and touches ask of each object on the screen.</summary>
    internal readonly record struct Looks(CanvasGroup? Group, RectMask? Mask, Graphic? Graphic);

    /// <summary>The share of the parent's rectangle that the lower left corner is tied to.</summary>
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => SetAnchors(value, _anchorMax);
    }

    /// <summary>The same for the upper right corner.</summary>
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => SetAnchors(_anchorMin, value);
    }

    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_pivot == value) return;
            _pivot = value;
            NoteOwnMove();
            NoteContent();
            MoveChildren();
        }
    }

    /// <summary>The pivot's distance from its place between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            if (_anchoredPosition == value) return;
            _anchoredPosition = value;
            NoteOwnMove();
        }
    }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set
        {
            if (_sizeDelta == value) return;
            _sizeDelta = value;
            FitSize();
        }
    }

    /// <summary>The lower left corner's distance from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => AnchoredPosition - (SizeDelta * Pivot);
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - Pivot);
        }
    }

    /// <summary>The upper right corner's distance from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => AnchoredPosition + (SizeDelta * (Vector2.One - Pivot));
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * Pivot;
        }
    }

    /// <summary>The rectangle in its own space.</summary>
    public Rect Rect => new(-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y);

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + _anchoredPosition, _depth);
        set
        {
            if (_depth != value.Z) NoteMove();
            _depth = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    /// <summary>The canvas this object carries, if any. Changes below it concern nobody above.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>The first component of each kind, enabled or not.</summary>
    internal Looks Parts => _looks ??= FindLooks();

    /// <summary>Something here or below looks different than when it was last drawn.</summary>
    internal bool IsChanged { get; set; } = true;

    private Rect ParentRect => (Parent as RectTransform)?.Rect ?? default;

    /// <summary>Where the pivot would be in the parent's space without an offset.</summary>
    private Vector2 AnchorPoint
    {
        get
        {
            var parent = ParentRect;
            return parent.Position + (parent.Size * (_anchorMin + ((_anchorMax - _anchorMin) * _pivot)));
        }
    }

    /// <summary>Lower left, upper left, upper right, lower right; on a screen canvas these are pixels.</summary>
    public void WorldCorners(Span<Vector3> four)
    {
        var rect = Rect;
        four[0] = ToWorld(new(rect.X, rect.Y, 0));
        four[1] = ToWorld(new(rect.X, rect.YMax, 0));
        four[2] = ToWorld(new(rect.XMax, rect.YMax, 0));
        four[3] = ToWorld(new(rect.XMax, rect.Y, 0));
    }

    /// <summary>How far a way on the screen leads here.</summary>
    internal Vector2 ToUnits(Vector2 pixels)
    {
        var scale = WorldMatrix.M11;
        return pixels / (scale > 0 ? scale : 1);
    }

    /// <summary>Gives the rectangle this size, whatever its anchors.</summary>
    public void SetSize(Vector2 size) => SizeDelta = size - (ParentRect.Size * (_anchorMax - _anchorMin));

    /// <summary>From this object's space to its parent's.</summary>
    internal Matrix3x2 LocalMatrix
    {
        get
        {
            var (place, scale) = (LocalPosition, LocalScale);
            if (LocalRotation.IsIdentity) return new Matrix3x2(scale.X, 0, 0, scale.Y, place.X, place.Y);
            var turn = Matrix4x4.CreateFromQuaternion(LocalRotation);
            return new Matrix3x2(scale.X * turn.M11, scale.X * turn.M12, scale.Y * turn.M21, scale.Y * turn.M22, place.X, place.Y);
        }
    }

    /// <summary>What this object shows has changed. The canvas it lies on will be drawn anew.</summary>
    internal void NoteContent()
    {
        for (var place = this; place is { IsChanged: false }; place = place.Parent as RectTransform)
        {
            place.IsChanged = true;
            if (place.Canvas is not { } canvas) continue;
            canvas.TellChange();
            return;
        }
    }

    /// <summary>As offsets from the anchors, which hold below any parent.</summary>
    internal override Action RememberPlace()
    {
        var (anchorMin, anchorMax, pivot, size) = (AnchorMin, AnchorMax, Pivot, SizeDelta);
        var (position, depth, rotation, scale) = (AnchoredPosition, _depth, LocalRotation, LocalScale);
        return () =>
        {
            (AnchorMin, AnchorMax, Pivot, SizeDelta) = (anchorMin, anchorMax, pivot, size);
            (AnchoredPosition, _depth, LocalRotation, LocalScale) = (position, depth, rotation, scale);
        };
    }

    internal override Transform MakeForChild() => new RectTransform();

    internal override void OnComponentsChange() => _looks = null;

    internal override void OnLocalChange() => (Parent as RectTransform)?.NoteContent();

    internal override void OnParentChange(Transform? before)
    {
        Layout.MarkDirty(this);
        FitSize();
    }

    internal override void OnChildrenChange()
    {
        NoteContent();
        Layout.MarkDirty(this);
    }

    private Looks FindLooks()
    {
        var found = default(Looks);
        foreach (var component in Object.Components)
        {
            if (component is CanvasGroup group && found.Group == null) found = found with { Group = group };
            else if (component is RectMask mask && found.Mask == null) found = found with { Mask = mask };
            else if (component is Graphic graphic && found.Graphic == null) found = found with { Graphic = graphic };
        }

        return found;
    }

    private void SetAnchors(Vector2 min, Vector2 max)
    {
        if (_anchorMin == min && _anchorMax == max) return;
        (_anchorMin, _anchorMax) = (min, max);
        NoteOwnMove();
        FitSize();
    }

    private void NoteOwnMove()
    {
        NoteMove();
        OnLocalChange();
    }

    private void FitSize()
    {
        var size = (ParentRect.Size * (_anchorMax - _anchorMin)) + _sizeDelta;
        if (_size == size) return;
        _size = size;
        NoteContent();
        MoveChildren();
        Object.TellSize();
        Layout.MarkDirty(this);
    }

    /// <summary>Children are tied to points of this rectangle, which have moved.</summary>
    private void MoveChildren()
    {
        var children = Below;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is not RectTransform child) continue;
            child.NoteMove();
            child.FitSize();
        }
    }
}
