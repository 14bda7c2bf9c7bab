using BrindleCove.Engine.Objects;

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

/// <summary>An installer on an object of the context it belongs to. It runs when the context is built.</summary>
public abstract class SceneInstaller : Component
{
    protected Container Container { get; private set; } = null!; // set by the context before InstallBindings

    public abstract void InstallBindings();

    internal void Install(Container container)
    {
        Container = container;
        InstallBindings();
    }
}
