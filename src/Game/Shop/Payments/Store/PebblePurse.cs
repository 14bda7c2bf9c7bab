using System.Collections;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>Shows over a shelf how many pebbles the player has. A store that takes money has none.</summary>
public sealed class PebblePurse : Component
{
    [Inject] private readonly IStore _store = null!;

    private int? _shown;

    public Label AmountText { get; set; } = null!; // set by the template

    /// <summary>There are more than it showed last.</summary>
    public Action? Filled { get; set; }

    protected override void OnEnable()
    {
        if (_store.Pocket is { } pocket) StartRoutine(Follow(pocket));
        else Object.SetActive(false);
    }

    private IEnumerator Follow(PebblePocket pocket)
    {
        while (true)
        {
            var count = pocket.Count;
            AmountText.Text = PebblePocket.Digits(count);
            if (count > _shown) Filled?.Invoke();
            _shown = count;
            yield return Wait.Seconds(1);
        }
    }
}
