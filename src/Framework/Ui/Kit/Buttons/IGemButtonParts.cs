namespace BrindleCove.Framework.Ui.Kit.Buttons;

/// <summary>What a button that takes gems gets from <see cref="ButtonBuilders.GemButton"/>.</summary>
public interface IGemButtonParts
{
    /// <summary>Shown instead of the price when there is nothing to pay.</summary>
    SceneObject? FreeState { set; }
    SceneObject DefaultState { set; }
    Label PriceTag { set; }

    /// <summary>Shown while the price is lowered, with the old one.</summary>
    SceneObject? DiscountArea { set; }
    Label? OriginalAmount { set; }
}
