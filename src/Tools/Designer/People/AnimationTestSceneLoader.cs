/*
 * Sets the frame rate of the app once, at the start of the scene, to what the FPSLimitManager
 * gives.
 */
using BrindleCove.Framework.Program.Device;

namespace BrindleCove.Tools.Designer.People;

public sealed class AnimationTestSceneLoader : Component
{
    [Inject] private readonly FPSLimitManager _FPSLimitManager = null!;

    protected override void OnStart() => App.TargetFrameRate = _FPSLimitManager.GetFPSLimit();
}
