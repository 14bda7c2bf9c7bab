using BrindleCove.Framework.Program.Device;

namespace BrindleCove.Tools.Designer.People;

public sealed class AnimationTestSceneLoader : Component
{
    [Inject] private readonly FPSLimitManager _fpsLimitManager = null!;

    protected override void OnStart() => App.TargetFrameRate = _fpsLimitManager.GetFPSLimit();
}
