using BrindleCove.Framework.Ui.Haptics;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>What one feels when a reward has jumped out of something and lands.</summary>
public sealed class RewardTweenBehaviourInstaller : Installer
{
    public override void InstallBindings() =>
        Container.BindSelf<JumpEndBehaviours>().AsInstance(new JumpEndBehaviours([new HapticBehaviourInfo()]))
            .OnlyInto<MapItemRewardTween>().OnlyInto<UIRewardTween>();
}
