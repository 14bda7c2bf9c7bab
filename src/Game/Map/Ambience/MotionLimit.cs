using System.Collections;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>On a weak machine nothing is drawn for its motion alone: plants still lean, but there are no waves, lights and smoke.</summary>
public sealed class MotionLimit : Service
{
    public override IReadOnlyList<IService?> GetDependencies() => [];

    protected override IEnumerator InitializeManager()
    {
        WorldMotion.IsReduced = DeviceCategorizationHelper.Weakest == DeviceCategorizationHelper.CategoryLevel.Low;
        SetManagerReady();
        yield break;
    }
}
