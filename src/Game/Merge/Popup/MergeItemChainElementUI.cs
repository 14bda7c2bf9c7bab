/*
 * Shows one thing of a chain on its card, or a question mark if ChainView does not count it as
 * known. MergeItemChainPopup creates the card, calls Init and then sets the arrow, which Init
 * leaves alone.
 */
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Definitions;

namespace BrindleCove.Game.Merge.Popup;

/// <summary>One step of a chain.</summary>
public sealed class MergeItemChainElementUI : Component
{
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;

    public Image Icon { get; set; } = null!; // all of these are set by the template
    public Image DefaultBg { get; set; } = null!;
    public Image SelectedBg { get; set; } = null!;
    public SceneObject Arrow { get; set; } = null!;
    public SceneObject UnknownIcon { get; set; } = null!;

    public void Init(TileDefinitionData tileData, bool isSelected)
    {
        var isKnown = ChainView.IsKnown(tileData.Id, isSelected);
        // An unknown thing gets no sprite, so nothing gives it away behind the question mark.
        Icon.Sprite = isKnown ? _mergeAtlasManager.FindPicture(tileData.TemplateName) : null;
        UnknownIcon.SetActive(!isKnown);
        DefaultBg.Object.SetActive(!isSelected);
        DefaultBg.Sprite = Pictures.Ui(isKnown ? "card" : "inset");
        SelectedBg.Object.SetActive(isSelected);
    }
}
