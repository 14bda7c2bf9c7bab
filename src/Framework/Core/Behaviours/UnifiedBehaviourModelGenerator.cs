using BrindleCove.Framework.Core.Reflection;

namespace BrindleCove.Framework.Core.Behaviours;

/// <inheritdoc cref="IUnifiedBehaviourModelGenerator"/>
public sealed class UnifiedBehaviourModelGenerator : Service, IUnifiedBehaviourModelGenerator
{
    [Inject] private readonly List<IBehaviourModelGenerator> _generators = [];

    private Dictionary<Type, IBehaviourModelGenerator>? _generatorByInfoType;

    public override IReadOnlyList<IService?> GetDependencies() => _generators;

    public BehaviourModelBase Generate(BehaviourInfoBase info) => GeneratorByInfoType[info.GetType()].Generate(info);

    public List<BehaviourModelBase> Generate(IReadOnlyList<BehaviourInfoBase> infos) => [.. infos.Select(Generate)];

    /// <summary>A message about a start that fails has buttons, too, and may come before this service is ready.</summary>
    private Dictionary<Type, IBehaviourModelGenerator> GeneratorByInfoType =>
        _generatorByInfoType ??= ImpsDictGenerator.ForGenericArgImplementers(1, _generators);
}
