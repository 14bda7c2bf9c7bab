/*
 * Combines the bend of each joint with its place in the present view into a matrix that leads from
 * the joint to the figure's foot. A new view or a changed bend only marks the matrices stale, and
 * the next PlaceOf works them all out in one pass. The view must be set before that.
 */
using System.Numerics;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>Where the joints of a figure are, in units from its foot, y upwards.</summary>
internal sealed class Bones(RigShape shape)
{
    private readonly Bend[] _bends = [.. shape.Joints.Select(_ => Bend.None)];
    private readonly Matrix3x2[] _places = new Matrix3x2[shape.Joints.Length];
    private RigView _view;
    private bool _isCurrent;

    /// <summary>What a clip does to a joint.</summary>
    public readonly record struct Bend(Vector2 Move, float Degrees, Vector2 Scale)
    {
        public static Bend None => new(default, 0, Vector2.One);
    }

    public RigView View
    {
        get => _view;
        set => (_view, _isCurrent) = (value, false);
    }

    /// <summary>Answers whether that changed anything.</summary>
    public bool Move(int joint, Bend bend)
    {
        if (_bends[joint] == bend) return false;
        _bends[joint] = bend;
        _isCurrent = false;
        return true;
    }

    /// <summary>
    /// The reference points into the shared array, so a later pass changes what it shows.
    /// </summary>
    public ref readonly Matrix3x2 PlaceOf(int joint)
    {
        if (!_isCurrent) Place();
        return ref _places[joint];
    }

    private void Place()
    {
        for (var i = 0; i < _bends.Length; i++)
        {
            ref readonly var bend = ref _bends[i];
            var (sine, cosine) = bend.Degrees == 0 ? (0, 1) : MathF.SinCos(float.DegreesToRadians(bend.Degrees * _view.TurnShare));
            var (scale, foot) = (bend.Scale, _view.Shape.Places[i] + bend.Move);
            var place = new Matrix3x2(scale.X * cosine, scale.X * sine, scale.Y * -sine, scale.Y * cosine, foot.X, foot.Y);
            var joint = shape.Joints[i];
            // Parents come first in the list, so theirs is already from this pass. Only a root is
            // mirrored, x 2 becoming -2; joints below inherit that through the product.
            if (joint.Parent >= 0) place *= _places[joint.Parent];
            else if (_view.IsMirrored && joint.IsMirrored) place *= Matrix3x2.CreateScale(-1, 1);
            _places[i] = place;
        }

        _isCurrent = true;
    }
}
