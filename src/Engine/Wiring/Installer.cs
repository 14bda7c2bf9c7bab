namespace BrindleCove.Engine.Wiring;

/// <summary>A block of bindings that other installers run.</summary>
public abstract class Installer
{
    protected Container Container { get; private set; } = null!; // set by Install

    public abstract void InstallBindings();

    public static void Install<T>(Container container) where T : Installer, new() => Install(container, new T());

    /// <summary>For an installer with settings.</summary>
    public static void Install(Container container, Installer installer)
    {
        installer.Container = container;
        installer.InstallBindings();
    }
}
