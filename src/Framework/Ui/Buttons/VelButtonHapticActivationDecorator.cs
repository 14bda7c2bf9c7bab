/*
 * Strips the HapticBehaviourInfo entries from both click lists of a button's info, but only when
 * the remote config is ready and its flag reads false.
 */
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Core.Behaviours;
using BrindleCove.Framework.Ui.Haptics;

namespace BrindleCove.Framework.Ui.Buttons;

/// <summary>Takes the pulses from all buttons where a remote value says so.</summary>
public sealed class VelButtonHapticActivationDecorator : VelButtonInfoDecorator
{
    [Inject] private IRemoteConfigWrapper _remoteConfigWrapper = null!;

    public override void Decorate(IVelButtonInfo info)
    {
        base.Decorate(info);
        // A config that isn't ready counts as enabled: a button decorated before then keeps its
        // pulses.
        if (!_remoteConfigWrapper.IsReady()
            || _remoteConfigWrapper.GetBool(VelButtonHapticActivationConstants.ENABLED_REMOTE_CONFIG_KEY, true)) return;
        info.UnconditionalClickBehaviourInfos.RemoveAll(IsHaptic);
        info.MainClickBehaviourInfos.RemoveAll(IsHaptic);
    }

    private static bool IsHaptic(BehaviourInfoBase info) => info is HapticBehaviourInfo;
}
