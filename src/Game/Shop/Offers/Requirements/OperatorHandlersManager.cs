using System.Collections;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Requirements;

/// <summary>How requirements compare. A new way is a new <see cref="IOperatorHandler"/>.</summary>
public sealed class OperatorHandlersManager : Service
{
    [Inject] private readonly List<IOperatorHandler> _operatorHandlers = null!;

    private Dictionary<PackageRequirementOperationType, IOperatorHandler> _operatorHandlersDict = [];

    /// <param name="leftValue">The player's.</param>
    /// <param name="rightValue">What is asked for.</param>
    public bool Compare(object leftValue, PackageRequirementOperationType operationType, object rightValue) =>
        _operatorHandlersDict[operationType].Compare(leftValue, rightValue);

    protected override IEnumerator InitializeManager()
    {
        _operatorHandlersDict = _operatorHandlers.ToDictionary(handler => handler.Operator);
        SetManagerReady();
        yield break;
    }
}
