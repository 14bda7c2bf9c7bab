/*
 * Puts the values that clips mixed in PosedPart onto a scene object. For each value, Show reads
 * what the object has now, lets its Home work out what it would be without the clip, combines that
 * with the mixed value and writes the result back if it differs. It relies on Reset and the mixing
 * having run before it in the same step.
 */
using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;

namespace BrindleCove.Engine.Animation.Clips;

/// <summary>A scene object that clips move.</summary>
internal sealed class TransformPart : PosedPart
{
    private readonly Transform _transform;
    private readonly CanvasGroup? _group;
    private readonly Graphic? _graphic;
    private readonly Renderer? _renderer;
    private readonly SpriteAtlas? _pictures;

    /// <summary>
    /// With a home size of 1 and a scale of 1.05, 1.05 is shown; reading 1.05 back next time keeps
    /// the home at 1. If other code sets 2 meanwhile, 2 becomes the home and 2.1 is shown.
    /// </summary>
    private Home<Vector3> _place;
    private Home<Quaternion> _turn;
    private Home<Vector3> _size;
    private Home<float> _alpha;
    private Home<bool> _active;

    public TransformPart(Transform transform, SpriteAtlas? pictures)
    {
        _transform = transform;
        _group = transform.Object.Get<CanvasGroup>();
        _graphic = transform.Object.Get<Graphic>();
        _renderer = transform.Object.Get<Renderer>();
        _pictures = pictures;

        _place = new(Place.Of(transform));
        _turn = new(transform.LocalRotation);
        _size = new(transform.LocalScale);
        // Alpha reads the group, graphic and renderer, so those fields must be set before this.
        _alpha = new(Alpha);
        _active = new(transform.Object.ActiveSelf);
    }

    private float Alpha
    {
        // Getter and setter must pick their target in the same order, or the home would come from
        // one component and the result go to another.
        get => _group?.Alpha ?? _graphic?.Color.A ?? _renderer?.Tint.A ?? 1;
        set
        {
            if (_group != null) _group.Alpha = value;
            else if (_graphic != null) _graphic.Color = _graphic.Color.WithAlpha(value);
            else if (_renderer != null) _renderer.Tint = _renderer.Tint.WithAlpha(value);
        }
    }

    public override void Show()
    {
        // A pose keeps its parts after their objects are gone, so dead ones are passed over.
        if (!_transform.IsAlive()) return;
        ShowPlace();
        ShowTurn();
        ShowSize();
        ShowAlpha();
        ShowActive();
        if (Picture != null) ShowPicture(_pictures?.Get(Picture));
    }

    // Each value is only touched when it changes: setting it would have the object drawn anew.
    private void ShowPlace()
    {
        var present = Place.Of(_transform);
        var shown = _place.Find(present) + new Vector3(this[Property.X], this[Property.Y], 0);
        if (_place.Leave(shown) != present) Place.Set(_transform, shown);
    }

    private void ShowTurn()
    {
        var present = _transform.LocalRotation;
        var home = _turn.Find(present);
        var degrees = this[Property.Rotation];
        // The clip's turn stands on the right, so it is about the part's own z axis, before the
        // home turn applies.
        var shown = degrees == 0 ? home : home * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
        if (_turn.Leave(shown) != present) _transform.LocalRotation = shown;
    }

    private void ShowSize()
    {
        var present = _transform.LocalScale;
        var shown = _size.Find(present) * new Vector3(this[Property.ScaleX], this[Property.ScaleY], 1);
        if (_size.Leave(shown) != present) _transform.LocalScale = shown;
    }

    private void ShowAlpha()
    {
        var present = Alpha;
        var shown = _alpha.Find(present) * this[Property.Alpha];
        if (_alpha.Leave(shown) != present) Alpha = shown;
    }

    private void ShowActive()
    {
        var present = _transform.Object.ActiveSelf;
        var home = _active.Find(present);
        // When no clip decides, the part goes back to its home state: one that was active before a
        // clip hid it appears again.
        var shown = IsShown ?? home;
        if (_active.Leave(shown) != present) _transform.Object.SetActive(shown);
    }

    /// <summary>It stays until a clip brings another one.</summary>
    private void ShowPicture(Sprite? sprite)
    {
        if (sprite == null) return;
        if (_graphic is Image image) image.Sprite = sprite;
        else if (_renderer is SpriteRenderer renderer) renderer.Sprite = sprite;
    }
}
