using System.Collections;

namespace BrindleCove.Game.Shop.Payments;

/// <param name="IAPAvailability">When this holds.</param>
/// <param name="Action">What a screen then does.</param>
public sealed record IAPStateAction(IAPAvailability IAPAvailability, Action Action);

/// <summary>Buys on behalf of a screen, which says what is to happen if that isn't possible now.</summary>
public sealed class IAPMediator : Component
{
    [Inject] private readonly IPaymentManager _paymentManager = null!;

    /// <param name="actions">One each for Available, which runs before the purchase, InitializingStore and NoConnection.</param>
    /// <param name="onIAPDisabled">Nothing can be bought: not in this run, or the shop isn't ready yet.</param>
    /// <param name="showLoading">It has to be found out whether there is a connection.</param>
    public void BuyPackage(Package package, IReadOnlyList<IAPStateAction> actions, Action onIAPDisabled, Action showLoading,
        Action hideLoading)
    {
        var availability = package.IsFree ? IAPAvailability.Available : _paymentManager.GetIAPAvailability();
        switch (availability)
        {
            case IAPAvailability.Available:
                hideLoading();
                Run();
                _paymentManager.BuyPackage(package);
                break;
            case IAPAvailability.InitializingStore or IAPAvailability.NoConnection:
                hideLoading();
                Run();
                break;
            case IAPAvailability.CheckingConnection:
                showLoading();
                StartRoutine(BuyWhenKnown());
                break;
            default:
                onIAPDisabled();
                break;
        }

        void Run() => actions.First(action => action.IAPAvailability == availability).Action();

        IEnumerator BuyWhenKnown()
        {
            while (_paymentManager.GetIAPAvailability() == IAPAvailability.CheckingConnection) yield return null;
            hideLoading();
            BuyPackage(package, actions, onIAPDisabled, showLoading, hideLoading);
        }
    }
}
