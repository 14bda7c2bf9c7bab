/*
 * Dresses a cave window with plants in two steps. CavePopup builds the popup, its stones and
 * pictures that are still blank, and hands those to a CaveGarden on the same object as the stones.
 * When that component starts, it asks the template manager for each sprite by name.
 */
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>What grows at the foot of the stones. Its pictures are those of the island.</summary>
public sealed class CaveGarden : Component
{
    [Inject] private readonly MapItemTemplateManager _templateManager = null!;

    /// <summary>
    /// Has to be filled before OnStart, which goes through it once.
    /// </summary>
    public IReadOnlyList<(string Picture, Image Image)> Plants { get; set; } = []; // set by the builder

    protected override void OnStart()
    {
        foreach (var (picture, image) in Plants)
        {
            image.Sprite = _templateManager.GetSprite(new(picture, MapItemBuilder.WorldAtlas));
            // A picture without a sprite is hidden, so that no blank patch stands on the stones.
            image.Object.SetActive(image.Sprite != null);
        }
    }
}

public static class CaveBuilders
{
    /// <summary>The ribbon stands out above the stones.</summary>
    private const float Lower = 26;

    private static readonly (string Picture, float Height, Align Side, float X, float Y)[] Plants =
    [
        ("daisies", 84, Align.LowerLeft, 190, 30), ("fern", 150, Align.LowerLeft, 84, 62),
        ("granite", 120, Align.LowerRight, -60, 84), ("fern", 120, Align.LowerRight, -150, 44),
    ];

    /// <summary>As <c>b.Popup</c>, but of stone.</summary>
    public static T CavePopup<T>(this Builder b, float width, float height, string title, RibbonColor ribbon = RibbonColor.Coral) where T : BasePopup
    {
        var popup = b.Popup<T>(width, height, title, ribbon, footer: false);
        var (window, panel) = (popup.Frame().Window, popup.Frame().Panel);
        // The whole window moves, so the ribbon comes down with the rest.
        window.AnchoredPosition -= new Vector2(0, Lower);
        panel.Color = Color.Clear;
        var stones = b.New<Canvas>("Stones", panel.Transform.Parent).Filling().Object.Add<CaveFrame>(); // so that they are drawn once
        // Directly above the panel, which is invisible but still marks the place among its
        // siblings.
        stones.Transform.SiblingIndex = panel.Transform.SiblingIndex + 1;
        var garden = stones.Object.Add<CaveGarden>();
        // No sprite yet: a static builder has no template manager, so only name and image are kept
        // for CaveGarden to join later.
        garden.Plants = [.. Plants.Select(plant => (plant.Picture, b.Picture(stones, null, plant.Height).CenteredAt(plant.Side, plant.X, plant.Y)))];
        return popup;
    }
}
