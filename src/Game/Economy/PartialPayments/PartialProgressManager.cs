using System.Diagnostics.CodeAnalysis;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>Takes the parts of a requirement from the player, and gives them back when something else is asked for.</summary>
public sealed class PartialProgressManager : Manager
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    protected override bool IsUseAssetLoader => false;

    public static bool IsModelUsable([NotNullWhen(true)] PartialProgressModel? model) => model != null;

    /// <summary>Hands over what is missing of one entry, as far as the player holds it. The owner of the model saves afterwards.</summary>
    public void GivePartial(PartialProgressModel? model, ExchangeData givenIngredient, int logConstant, int reasonItemId)
    {
        if (!IsModelUsable(model) || model.GetPartialExchangeData(givenIngredient) is not { } given) return;
        var amount = Math.Min(HeldOf(given), model.GetRemainingRequiredData(given));
        if (amount <= 0) return;
        given.Value += amount; // first: whoever hears of the payment looks here
        if (!_exchangeManager.ProcessAtomic(new ExchangeData(given.Type, given.SubType, -amount), logConstant, reasonItemId))
            given.Value -= amount;
    }

    /// <summary>The player holds everything that is still missing.</summary>
    public bool IsModelCompletable(PartialProgressModel model) => GetRemainingRequirements(model).Count == 0;

    /// <summary>As <see cref="IsModelCompletable"/>, for goods only.</summary>
    public bool IsResourceItemRequirementMet(PartialProgressModel model) =>
        !GetRemainingRequirements(model).Exists(missing => missing.Type == ExchangeType.ResourceItem);

    /// <summary>
    /// Pays the rest at once, or nothing. The model stays as it is: whoever goes on to the next step makes a new one.
    /// </summary>
    public bool TryGiveRemainingRequirements(PartialProgressModel model, int logConstant)
    {
        if (!IsModelCompletable(model)) return false;
        var rest = GetIncompleteRequirements(model);
        AddTo(model, rest, 1); // a window that hears of the payment would ask for everything again
        var isPaid =
            _exchangeManager.ProcessAtomic(rest.ConvertAll(part => part.Negative()), logConstant);
        AddTo(model, rest, -1);
        return isPaid;
    }

    /// <summary>As the other, and what was still owed floats away.</summary>
    /// <param name="model">Counts what was given.</param>
    /// <param name="logConstant">Under which the log knows the payment.</param>
    /// <param name="rows">Of a window: from each floats what it asks for.</param>
    /// <param name="button">It was pressed. From there floats what has no row, such as money.</param>
    public bool TryGiveRemainingRequirements(
        PartialProgressModel model, int logConstant, IReadOnlyList<PartialProgressRequiredItem> rows, Component button)
    {
        var rest = GetIncompleteRequirements(model);
        if (!TryGiveRemainingRequirements(model, logConstant)) return false;
        foreach (var paid in rest)
        {
            if (rows.FirstOrDefault(row => row.GetExchangeData().GetTuple().IsSameType(paid)) is { } row) row.CreateSpendTween(paid);
            else _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(button.Transform.Position, new(paid.Negative()));
        }

        return true;
    }

    /// <summary>What the player still has to find.</summary>
    public List<ExchangeData> GetRemainingRequirements(PartialProgressModel model) => Missing(model, cap => HeldOf(cap));

    /// <summary>Gems can buy all of that.</summary>
    public bool IsRestForSale(PartialProgressModel model) => _resourceItemManager.IsAllItemsGemPurchasable(GetRemainingRequirements(model));

    /// <summary>
    /// For what sells missing money and missing goods apart, as upgrades do: it could be paid now, or after gems have bought one of them.
    /// </summary>
    public bool IsWithinReach(PartialProgressModel model) =>
        IsRestForSale(model) && GetRemainingRequirements(model).DistinctBy(missing => missing.Type).Count() < 2;

    /// <summary>What is still to be handed over.</summary>
    public List<ExchangeData> GetIncompleteRequirements(PartialProgressModel model) => Missing(model, _ => 0);

    /// <summary>
    /// New versions of the game may ask for something else than what a saved model counts. Then the player gets everything
    /// back, and the model begins anew. Whoever goes on to the next step makes a new model before anybody can ask for it: what was paid for
    /// the last one would come back.
    /// </summary>
    /// <returns>The model has begun anew. Its owner saves at once, or the next start would give the same back again.</returns>
    public bool CheckAndFixChangedRequirements(PartialProgressModel? currentModel, IReadOnlyList<ExchangeData>? requirements)
    {
        if (!IsModelUsable(currentModel)) return false;
        currentModel.FollowPriceInEnergy(requirements);
        if (currentModel.Counts(requirements)) return false;
        GiveBack(currentModel, requirements);
        App.Log(LogKind.Info, "Partial progress refunded");
        return true;
    }

    /// <summary>The player gets back what they have handed over. The owner of the model saves afterwards.</summary>
    /// <param name="model">Counts it, and begins anew.</param>
    /// <param name="next">What is asked for from now on; none: nothing.</param>
    public void GiveBack(PartialProgressModel model, IReadOnlyList<ExchangeData>? next = null)
    {
        var refund = model.GivenExchanges.WithoutNothing();
        model.Reset(next);
        if (refund.Count > 0)
            _exchangeManager.HandleConditionalExchange(refund, LogConstants.PARTIAL_PROGRESS_REFUNDED, forceProcess: true);
    }

    private static void AddTo(PartialProgressModel model, List<ExchangeData> parts, int times)
    {
        foreach (var part in parts)
            if (model.GetPartialExchangeData(part) is { } given) given.Value += part.Value * times;
    }

    private static List<ExchangeData> Missing(PartialProgressModel model, Func<ExchangeData, int> held) =>
    [
        .. model.Caps
            .Select(cap => new ExchangeData(cap.Type, cap.SubType, model.GetRemainingRequiredData(cap) - held(cap)))
            .Where(missing => missing.Value > 0),
    ];

    private int HeldOf(ExchangeData exchange) => _inventoryManager.GetValue(exchange.Type, exchange.SubType);
}
