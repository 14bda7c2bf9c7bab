/*
 * Binds what flies rewards to their counters and finds room between buttons, as single instances
 * shared through the container. The manager and the target provider are made at once as
 * components.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Hud.Tweens.Targets;

namespace BrindleCove.Game.Hud;

/// <summary>What makes rewards fly, and the settings. The areas themselves come with <see cref="HudScene"/>.</summary>
public sealed class HudInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => SettingsTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<TweenManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<TweenTargetProvider>().AsComponent().Single().Eager();
        Container.BindSelf<HudTweenTargets>().AsObject().Single();
        Container.BindSelf<RisingNumbers>().AsObject().Single();
        Container.BindSelf<HudRoom>().AsObject().Single();
        Container.BindSelf<TweenSounds>().AsObject().Single();
        Install<RewardTweenBehaviourInstaller>(Container);
        // All go under the one type TweenSettings, so the type alone doesn't tell one from
        // another.
        foreach (var settings in TweenTemplates.All) Container.BindSelf<TweenSettings>().AsInstance(settings);
    }
}
