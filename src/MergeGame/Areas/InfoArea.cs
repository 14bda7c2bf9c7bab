/*
 * Describes the tile that the player picked, or shows a placeholder. Taps come from TileMap, to
 * which it subscribes in OnStart, and lead to Choose, which sets _tileElement and _definitionId
 * together and switches between page and placeholder. OnUpdate compares the two to notice a tile
 * that changed without a tap. The info button uses the stored id to open the host's chain panel
 * and fill it with ChainItems.
 */
using System.Globalization;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.MergeGame.Areas;

/// <summary>Says what the chosen thing is and what two of it make. For boards whose host has no screen of its own.</summary>
public sealed class InfoArea : BaseView, ITileElementSubscriber
{
    private const string ChainPanel = "MergeChainInfoPanel";
    private const string ChainItems = "ChainItems";

    private TileElement? _tileElement;
    /// <summary>
    /// The id as it was when last shown, kept apart from the element so that a later change can be
    /// noticed.
    /// </summary>
    private int? _definitionId;

    // Set by the template.
    public SceneObject InfoPage { get; set; } = null!;
    public Label InfoPageItemName { get; set; } = null!;
    public Label InfoPageLevel { get; set; } = null!;
    public Label InfoPageDescription { get; set; } = null!;
    public Label Placeholder { get; set; } = null!;
    public MiniBaseButton InfoButton { get; set; } = null!;
    public Template<ChainItem> ChainItem { get; set; } = null!;

    /// <summary>
    /// An element without SaveData has nothing to describe, so tapping it clears the choice.
    /// </summary>
    public void OnMouseAction(TileElement element) => Choose(element.SaveData == null ? null : element);
    public void OnDoubleClickAction(TileElement element) => Choose(null);

    /// <summary>Opens the host's panel and fills it with the whole chain.</summary>
    public void ActivateMergeChainInfoPanel()
    {
        if (_definitionId is not { } chosen
            || TileDefinitionManager.Instance.GetRecipeForTileDefinition(chosen) is not { } recipe) return;
        MergeHost.Panels.ShowMergeChainInfoPanel(NameOf(chosen), DescriptionOf(chosen), () => { });
        // Searched only after the panel is shown. Where the place isn't found, the panel stays
        // open without a chain.
        if (MergeHost.Panels.ReturnTransformInPanelHierarchy(ChainPanel, ChainItems) is { } place)
        {
            // Clears what an earlier opening left. The list is a copy, so destroying a child can't
            // disturb the walk.
            foreach (var child in place.Children.ToList()) child.Object.Destroy();
            // For steps 4, 5 and 6 with 5 chosen, the second is marked and the third has no arrow.
            foreach (var step in recipe.TileEvolveStepIds)
                ChainItem.Create(place).SetData(step, step == chosen, isLast: step == recipe.TileEvolveStepIds[^1]);
        }

        BoardSounds.Play(BoardSounds.Panel);
    }

    protected override void OnStart()
    {
        TileMap.Instance.AddDelegate(this);
        InfoButton.Clicked.Add(ActivateMergeChainInfoPanel);
        Placeholder.Text = MergeHost.Texts.GetLocalizedString("MergeGame.InfoArea.Placeholder");
        Choose(null);
    }

    /// <summary>What one reads about may have been handed over, or its bubble has burst.</summary>
    protected override void OnUpdate()
    {
        // If the shown id 7 becomes 8, the page is filled anew; if SaveData is gone, the
        // placeholder returns. Choose stores the new state, so this happens once for each change.
        if (_tileElement is { } chosen && chosen.SaveData?.DefinitionId != _definitionId) OnMouseAction(chosen);
    }

    protected override void OnDestroy()
    {
        // The map may be gone first when the scene closes, so it is asked for only while it is
        // active.
        if (TileMap.IsManagerActive()) TileMap.Instance.RemoveDelegate(this);
    }

    private void Choose(TileElement? element)
    {
        (_tileElement, _definitionId) = (element, element?.SaveData?.DefinitionId);
        InfoPage.SetActive(element != null);
        Placeholder.Object.SetActive(element == null);
        if (_definitionId is { } chosen) RefreshInfoPage(chosen);
    }

    private void RefreshInfoPage(int chosen)
    {
        InfoPageItemName.Text = NameOf(chosen);
        InfoPageLevel.Text =
            "Level " + TileDefinitionManager.Instance.GetLevelForTileDefinition(chosen).ToString(CultureInfo.InvariantCulture);
        InfoPageDescription.Text = DescriptionOf(chosen);
    }

    private static string NameOf(int definitionId) =>
        MergeHost.Texts.GetLocalizedString("MergeItem." + TileDefinitionManager.Instance.Require(definitionId).TemplateName);

    /// <summary>
    /// In a chain of 4, 5 and 6, the text for 5 names 6, while 6 has no next item and gets the text
    /// for the highest level.
    /// </summary>
    private static string DescriptionOf(int definitionId) =>
        TileDefinitionManager.Instance.GetNextItemInRecipe(definitionId) is var next and not TileDefinitionManager.NoNextItem
        ? MergeHost.Texts.GetLocalizedString("MergeAction.Info", "itemName", NameOf(next))
        : MergeHost.Texts.GetLocalizedString("MergeAction.MaxLevel");
}
