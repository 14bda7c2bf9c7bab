using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Shop.Offers.Present;

namespace BrindleCove.Tools.Bot.Hands;

/// <summary>The present that waits at the rim of the island.</summary>
public static class PresentAside
{
    /// <summary>Where it can be taken, in pixels. None: there is no present, or something lies over it.</summary>
    public static Vector2? PlaceToTake
    {
        get
        {
            if (Scenes.First<PresentPlace>()?.Card is not { IsClosing: false, BuyButton: { CanInteract: true } button }
                || !button.Object.ActiveInHierarchy) return null;
            var place = UIUtils.GetWorldRectCenter(button.Rect());
            return Targets.TakesTouch(button.Transform, place) ? place : null;
        }
    }
}
