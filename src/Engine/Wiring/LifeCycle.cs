namespace BrindleCove.Engine.Wiring;

/// <summary>Called once when the context starts, in the order of the bindings.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>Called every frame, before the updates of components.</summary>
public interface ITickable
{
    void Tick();
}
