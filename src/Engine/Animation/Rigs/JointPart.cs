using System.Numerics;
using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>A joint, a slot or both of one name, as clips move them.</summary>
internal sealed class JointPart(Figure figure, Wardrobe.Slot slot, int joint) : PosedPart
{
    public override void Show()
    {
        if (joint >= 0)
            figure.Move(joint, new(new Vector2(this[Property.X], this[Property.Y]), this[Property.Rotation],
                new Vector2(this[Property.ScaleX], this[Property.ScaleY])));
        figure.DressByClip(slot, Picture, IsShown == false);
    }
}
