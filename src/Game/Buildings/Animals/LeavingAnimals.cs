using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>
/// Nobody leaves without a word: who has two more things to give says so, while the player can still plan for another one.
/// </summary>
public sealed class LeavingAnimals : IInitializable
{
    private const int LastOnes = 2;

    [Inject] private readonly IAnimalBuildingManager _animals = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize() => _signalBus.Subscribe<AnimalProductionClaimedSignal>(signal =>
    {
        if (_animals.GetRecipeOfSlotModel(signal.MapItemDefinition, signal.SlotModel) is not { } recipe) return;
        if ((recipe.ProductTotalAmount - signal.SlotModel.CompletedAmount) / Math.Max(1, recipe.ProductAmount) != LastOnes) return;
        _tooltip.AnimateShow("animals.leaving", ["animal", _localizationManager.GetLocalizedString(recipe.TranslationKey)]);
    });
}
