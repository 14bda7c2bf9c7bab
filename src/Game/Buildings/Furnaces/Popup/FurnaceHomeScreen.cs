using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>What a furnace does just now: it fills, or it rests. Below it lies what it eats.</summary>
public sealed class FurnaceHomeScreen : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private BaseFurnacePopup _popup = null!; // set by Init

    public BaseFurnaceAddProgressState AddProgressState { get; set; } = null!; // all are set by the template
    public FurnaceCooldownState CooldownState { get; set; } = null!;
    public FurnaceIngredientSelectArea IngredientSelectArea { get; set; } = null!;
    public Label HintText { get; set; } = null!;

    public void Init(BaseFurnacePopup popup)
    {
        _popup = popup;
        AddProgressState.Init(popup);
        CooldownState.Init(popup);
        IngredientSelectArea.Init(popup);
        Listen<FurnacePrizeCooldownFinishedSignal>(OnPrizeCooldownFinished);
    }

    public void Refresh()
    {
        var isResting = _popup.IsResting;
        AddProgressState.Object.SetActive(!isResting);
        CooldownState.Object.SetActive(isResting);
        if (!isResting) AddProgressState.Refresh();
        var kind = _popup.MapItem.Definition.ItemSubType;
        HintText.Text = _localizationManager.GetLocalizedString(isResting ? FurnaceTexts.Soon(kind) : FurnaceTexts.Feed(kind));
        IngredientSelectArea.Refresh();
        _popup.ShowRest(isResting);
    }

    /// <summary>Whoever was away may have slept through the whole rest. The full bar stays until they have taken the prize.</summary>
    private void OnPrizeCooldownFinished(FurnacePrizeCooldownFinishedSignal signal)
    {
        if (signal.MapItemDefinitionId == _popup.MapItem.Definition.Id && !_popup.IsPrizeWaiting) Refresh();
    }
}
