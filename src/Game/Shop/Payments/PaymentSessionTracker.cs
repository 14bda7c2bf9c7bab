namespace BrindleCove.Game.Shop.Payments;

/// <summary>Remembers what the player has bought since the game began, for whoever starts too late to hear of it.</summary>
public sealed class PaymentSessionTracker : Component
{
    private readonly List<string> _recordedPurchasedPackages = [];

    /// <summary>By the names that the game gives them, in their order.</summary>
    public IReadOnlyList<string> RecordedPurchasedPackages => _recordedPurchasedPackages;

    public bool HasPurchasedPackage(string appReferenceId) => _recordedPurchasedPackages.Contains(appReferenceId);

    protected override void OnCreate() => Listen<PaymentSuccessSignal>(signal =>
    {
        if (signal.Package.AppReferenceId is { Length: > 0 } name) _recordedPurchasedPackages.Add(name);
    });
}
