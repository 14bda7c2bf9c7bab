/*
 * Hands each effect to the executor found under its runtime type. InitializeManager builds that
 * lookup from the injected executors before it reports ready; until then Execute returns at once.
 */
using System.Collections;
using BrindleCove.Framework.Core.Reflection;

namespace BrindleCove.Framework.Core.Behaviours;

/// <inheritdoc cref="IUnifiedBehaviourExecutor"/>
public sealed class UnifiedBehaviourExecutor : Service, IUnifiedBehaviourExecutor
{
    [Inject] private readonly List<IBehaviourExecutor> _executors = [];

    private Dictionary<Type, IBehaviourExecutor> _executorByType = [];

    public void Execute(BehaviourModelBase model)
    {
        if (!IsReady()) return;
        // A type that isn't in the lookup throws KeyNotFoundException, which also ends a list's
        // run early.
        var executor = _executorByType[model.GetType()];
        if (executor is not IService service || service.IsReady()) executor.Execute(model);
    }

    public void Execute(IReadOnlyList<BehaviourModelBase> models)
    {
        foreach (var model in models) Execute(model);
    }

    protected override IEnumerator InitializeManager()
    {
        _executorByType = ImpsDictGenerator.ForSingleGenericArgImplementers(_executors);
        SetManagerReady();
        yield break;
    }
}
