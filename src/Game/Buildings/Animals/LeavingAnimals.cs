using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>
/// Nobody leaves without a word: who has given their last says where they go, so that one is glad for them.
/// </summary>
public sealed class LeavingAnimals : IInitializable
{
    [Inject] private readonly IAnimalBuildingManager _animals = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize() => _signalBus.Subscribe<AnimalDepletedSignal>(signal =>
    {
        if (_animals.GetRecipeOfSlotModel(signal.MapItemDefinition, signal.SlotModel) is not { } recipe) return;
        _tooltip.AnimateShow("animals.leaving", ["animal", _localizationManager.GetLocalizedString(recipe.TranslationKey)]);
    });
}
