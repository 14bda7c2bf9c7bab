using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Common.Features;

/// <summary>
/// Binds what a feature of the main scene consists of. It is found by itself: no list names it, and nothing depends on the
/// order.
/// </summary>
public abstract class FeatureInstaller : Installer
{
    /// <summary>Called once, before the first scene: templates outlive a restart of the game.</summary>
    public virtual void RegisterTemplates() { }

    /// <summary>Called when the main scene is built, for what is always on the screen: buttons and counters.</summary>
    public virtual void AddToHud(SceneBuilder b, HudController hud) { }

    /// <summary>
    /// Shown for a frame behind the loading screen, where nobody sees it: what the feature's first window would else wait for.
    /// </summary>
    public virtual void Rehearse(Builder b, Component stage) { }

    /// <summary>A service of the main scene. It starts by itself.</summary>
    protected void BindService<T>() => Container.BindSelfAndInterfaces<T>().AsComponent().Single().Eager();
}
