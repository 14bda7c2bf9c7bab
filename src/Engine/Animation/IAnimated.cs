namespace BrindleCove.Engine.Animation;

/// <summary>Has something to do in each animation step.</summary>
internal interface IAnimated
{
    /// <summary>False takes it off the list; it may add itself again at any time.</summary>
    bool Animate();
}
