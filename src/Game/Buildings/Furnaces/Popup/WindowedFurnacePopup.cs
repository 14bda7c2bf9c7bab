namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>A window with a picture of the furnace in it: what is put in flies there.</summary>
public sealed class WindowedFurnacePopup : BaseFurnacePopup
{
    public const string TemplateName = "FishingFurnacePopup";

    public FurnaceCenterpieceAnimationComponent Centerpiece { get; set; } = null!; // set by the template
    public override RectTransform DragArea => Centerpiece.Rect();

    public override void ShineDragArea(bool isOn) => Centerpiece.Shine(isOn);
    public override void PlayIngredientConsumedEffect() => Centerpiece.Flare();
    public override void ShowRest(bool isResting) => Centerpiece.Rest(isResting);
    protected override void OnPopupStart() => Centerpiece.Init(MapItem.Definition.ItemSubType);
}
