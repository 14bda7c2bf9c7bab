/*
 * Shows one step of a merge chain, with its level and picture looked up by definition id in
 * TileDefinitionManager.
 */
using System.Globalization;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Areas;

/// <summary>One thing of a chain, with an arrow to the next.</summary>
public sealed class ChainItem : Component
{
    // Set by the template.
    public SceneObject SelectedBackground { get; set; } = null!;
    public SceneObject NextArrow { get; set; } = null!;
    public Label ChainItemNumber { get; set; } = null!;
    public Image ItemImage { get; set; } = null!;

    /// <summary>
    /// Sets the marker, arrow, number and picture on each call, so nothing is left over from an
    /// earlier id. The caller decides what is last, as the item doesn't know its chain.
    /// </summary>
    public void SetData(int definitionId, bool isSelected, bool isLast)
    {
        SelectedBackground.SetActive(isSelected);
        NextArrow.SetActive(!isLast);
        ChainItemNumber.Text = TileDefinitionManager.Instance.GetLevelForTileDefinition(definitionId)
            .ToString(CultureInfo.InvariantCulture);
        ItemImage.Sprite = MergeHost.Sprites.GetSprite(TileDefinitionManager.Instance.Require(definitionId).TemplateName);
    }
}
