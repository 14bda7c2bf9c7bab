using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Animation;

/// <summary>A figure of layered pictures that turn about its joints: characters, animals, ships.</summary>
public sealed class Rig : Component
{
    /// <summary>Degrees; the view nearest to it is shown, mirrored where there is no picture of that side.</summary>
    public float Heading { get; set; }
    public ClipTrack Track0 => throw new NotImplementedException();

    /// <summary>Shows another picture in a slot of all views, or none.</summary>
    public void SetPart(string slot, Sprite? sprite) => throw new NotImplementedException();

    /// <summary>Things hung here move with the figure.</summary>
    public Transform? Joint(string name) => throw new NotImplementedException();
}
