using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>
/// A thing that a building asks for: how much of it there is, and a button that hands it over. As soon as everything is there, the
/// panel has one that leads to the building, where all is given at once.
/// It is meant that a ruin's coins, too, can be handed over here before the goods are there, though its own window takes them only with
/// the rest. They count towards its price.
/// </summary>
public sealed class QuestDetailUITaskIngredientItem : Component
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;

    private QuestRequirement? _requirement;
    private ExchangeData _ingredient = null!; // set with the requirement

    public Image TaskImage { get; set; } = null!; // all are set by the template
    public Label NameText { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;
    public Image CompleteIcon { get; set; } = null!;
    public VelButton GuideButton { get; set; } = null!;
    public VelButton UseButton { get; set; } = null!;

    /// <param name="requirement">Whose ingredient it is.</param>
    /// <param name="ingredient">One of its ingredients.</param>
    /// <param name="onGuide">Leads to where it can be had.</param>
    /// <param name="onUsed">It was handed over.</param>
    public void Init(QuestRequirement requirement, ExchangeData ingredient, Action<ExchangeData> onGuide, Action onUsed)
    {
        (_requirement, _ingredient) = (requirement, ingredient);
        _inventoryInfoProvider.SetIcon(TaskImage, ingredient);
        NameText.Text = _goodsNames.Of(ingredient);
        GuideButton.Clicked.Replace(() => onGuide(ingredient));
        UseButton.Clicked.Replace(() => UseIngredients(requirement, onUsed));
        Refresh(requirement);
    }

    protected override void OnEnable() => Listen<InventoryUpdatedSignal>(OnInventoryUpdated);

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (_requirement is { } requirement && (signal.Type, signal.SubType) == (_ingredient.Type, _ingredient.SubType))
            Refresh(requirement);
    }

    private void UseIngredients(QuestRequirement requirement, Action onUsed)
    {
        requirement.Controller.PartialGiveIngredients(requirement.Building, _ingredient);
        onUsed();
    }

    private void Refresh(QuestRequirement requirement)
    {
        var (given, held) = (requirement.GetGiven(_ingredient), _inventoryManager.GetValue(_ingredient.Type, _ingredient.SubType));
        var (isFilled, isEnough) = (given >= _ingredient.Value, given + held >= _ingredient.Value);
        var isDone = isFilled || requirement.CanBuild;
        ProgressText.Text = HeldText.Of(isFilled ? given : given + held, _ingredient.Value);
        CompleteIcon.Object.SetActive(isDone);
        UseButton.Object.SetActive(isEnough && !isDone);
        GuideButton.Object.SetActive(!isEnough);
    }
}
