namespace BrindleCove.Game.Common.Features;

/// <summary>
/// The same as <see cref="FeatureInstaller"/>, for services that live as long as the process, or until a restart inside it.
/// </summary>
public abstract class LastingFeatureInstaller : Installer
{
    /// <summary>It starts by itself.</summary>
    protected void BindService<T>() => Container.BindSelfAndInterfaces<T>().AsComponent().Single().Eager();
}
