using System.Numerics;
using BrindleCove.Engine.Animation.Clips;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>A joint, a slot or both of one name, as clips move them.</summary>
internal sealed class JointPart(Rig rig, string name, int joint) : PosedPart
{
    public override void Show()
    {
        if (joint >= 0)
            rig.Move(joint, new(new Vector2(this[Property.X], this[Property.Y]), this[Property.Rotation], new Vector2(this[Property.ScaleX], this[Property.ScaleY])));
        rig.DressByClip(name, Picture, IsShown == false);
    }
}
