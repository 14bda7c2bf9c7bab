using System.Collections;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Game.Map.Ambience;

/// <summary>On a weak machine nothing is drawn for its motion alone: plants still lean, but there are no waves, lights and smoke.</summary>
public sealed class MotionLimit : Service
{
    public override IReadOnlyList<IService?> GetDependencies() => [];

    protected override IEnumerator InitializeManager()
    {
        WorldMotion.IsReduced = IsWeak;
        SetManagerReady();
        yield break;
    }

    private static bool IsWeak => DeviceCategorizationHelper.CategoryLevel.Low == (DeviceCategorizationHelper.CategoryLevel)Math.Min(
        Math.Min((int)DeviceCategorizationHelper.CPU.Level, (int)DeviceCategorizationHelper.Memory.Level),
        (int)DeviceCategorizationHelper.GPU.Level);
}
