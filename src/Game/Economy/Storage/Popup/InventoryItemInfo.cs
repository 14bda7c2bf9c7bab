using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage.Popup;

/// <summary>Tells about goods that were tapped, beside their place.</summary>
public class InventoryItemInfo : Component
{
    private const float EnterSeconds = 0.2f;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Action _onHint = () => { };

    public Label ItemName { get; set; } = null!; // all of these are set by the template
    public Label ItemDescription { get; set; } = null!;
    public Button HintButton { get; set; } = null!;
    public SceneObject LeftArrow { get; set; } = null!;
    public SceneObject RightArrow { get; set; } = null!;

    /// <summary>It doesn't stand out above or below this one.</summary>
    public RectTransform Room { get; set; } = null!;

    public InventoryItemView? Cell { get; private set; }

    protected ResourceItemInfo Info { get; private set; } = new(); // the right one comes with RefreshData

    /// <param name="cell">It opens beside this one.</param>
    /// <param name="onHint">Leads to where the goods come from.</param>
    public virtual void RefreshData(InventoryItemView cell, Action onHint)
    {
        (Cell, Info, _onHint) = (cell, cell.Info, onHint);
        ItemName.Text = _localizationManager.GetLocalizedString(Info.TranslationKey);
        ItemDescription.Text = _localizationManager.GetLocalizedString(Info.InfoTranslationKey);
        HintButton.Object.SetActive(Info.Category != ResourceItemCategory.Special);
        PlaceBeside(cell);
    }

    public void OpenPopup()
    {
        Object.SetActive(true);
        Transform.LocalScale = new(0.8f);
        Transform.ScaleTo(1, EnterSeconds).Eased(Ease.OutBack);
    }

    public void ClosePopup()
    {
        Tween.Kill(Transform);
        Cell = null;
        Object.SetActive(false);
    }

    protected override void OnCreate() => HintButton.Clicked.Add(() => _onHint());

    // The tail stays with the goods.
    private void StayWithin(RectTransform room, RectTransform rect)
    {
        var place = rect.Parent!.ToLocal(rect.Position);
        var (middle, half) = (rect.Parent.ToLocal(room.Position).Y + room.Rect.Center.Y, rect.Rect.Height / 2);
        var reach = Math.Max(0, (room.Rect.Height / 2) - half);
        var shift = Math.Clamp(place.Y, middle - reach, middle + reach) - place.Y;
        rect.LocalPosition += new Vector3(0, shift, 0);
        foreach (var tail in (SceneObject[])[LeftArrow, RightArrow])
        {
            var tailRect = (RectTransform)tail.Transform;
            tailRect.AnchoredPosition = tailRect.AnchoredPosition with { Y = -shift };
        }
    }

    // To the right of the goods, unless the screen ends there.
    private void PlaceBeside(InventoryItemView cell)
    {
        var corners = new Vector3[4];
        cell.RectTransform.WorldCorners(corners);
        var rect = (RectTransform)Transform;
        var width = rect.Rect.Width * rect.WorldMatrix.M11 / Math.Max(0.01f, rect.LocalScale.X);
        var onLeft = corners[3].X + width >= Screen.Size.X;
        rect.Pivot = new(onLeft ? 1 : 0, 0.5f);
        rect.Position = onLeft ? (corners[0] + corners[1]) / 2 : (corners[2] + corners[3]) / 2;
        LeftArrow.SetActive(!onLeft);
        RightArrow.SetActive(onLeft);
        StayWithin(Room, rect);
    }
}
