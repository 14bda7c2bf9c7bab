using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Areas;

namespace BrindleCove.Game.Hud.Tweens.Targets;

/// <summary>Landing places that come and go, such as the energy's icon on the merge table.</summary>
public sealed class TweenTargetProvider : Service
{
    [Inject] private readonly InventoryArea _inventoryArea = null!;

    private readonly Dictionary<ExchangeTypeTuple, Transform> _targets = [];

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>Icons of such things fly there from now on. If they have a place already, that one stays.</summary>
    public void AddDynamicTargetTransform(ExchangeTypeTuple item, Transform target) => _targets.TryAdd(item, target);
    public void RemoveDynamicTargetTransform(ExchangeTypeTuple item) => _targets.Remove(item);

    /// <summary>The storage if there is none.</summary>
    public Transform GetDynamicTargetTransform(ExchangeData exchange) =>
        _targets.GetValueOrDefault(exchange.GetTuple()) ?? _inventoryArea.Transform;
}

/// <summary>Makes its object the landing place of an item while it exists.</summary>
public sealed class TweenDynamicTarget : Component
{
    [Inject] private readonly TweenTargetProvider _provider = null!;

    public ExchangeTypeTuple ExchangeData; // set by the template

    protected override void OnCreate() => _provider.AddDynamicTargetTransform(ExchangeData, Transform);
    protected override void OnDestroy() => _provider.RemoveDynamicTargetTransform(ExchangeData);
}
