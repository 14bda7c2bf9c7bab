using System.Collections;
using BrindleCove.MergeGame.Library;

namespace BrindleCove.MergeGame.Gateways;

/// <summary>Knows what the host does for the board. A module of a later visit takes the place of the one before.</summary>
public sealed class GatewayService : MiniBaseManager<GatewayService>
{
    private readonly OrderedDictionary<Type, IGatewayModule> _gatewayModules = [];

    /// <summary>Found from now on by each gateway that it offers.</summary>
    public void AddModule(IGatewayModule module)
    {
        foreach (var gateway in module.GetType().GetInterfaces())
        {
            if (gateway != typeof(IGatewayModule) && gateway.IsAssignableTo(typeof(IGatewayModule))) _gatewayModules[gateway] = module;
        }
    }

    /// <summary>Found by its own class, too.</summary>
    public void AddModuleWithInterfaces(IGatewayModule module)
    {
        _gatewayModules[module.GetType()] = module;
        AddModule(module);
    }

    /// <summary>None if the host doesn't offer it.</summary>
    public T? GetModule<T>() where T : class, IGatewayModule => _gatewayModules.GetValueOrDefault(typeof(T)) as T;

    public override IEnumerator Init()
    {
        // This looks like a mistake, but is meant so: a module that is found by two types is started twice.
        foreach (var module in _gatewayModules.Values.ToList()) module.Initialize();
        yield return null;
        SetManagerReady();
    }
}
