/*
 * Opens on the chain of the thing whose id comes with the popup data. OnStart fills in the name
 * and description, asks ChainView for the ids of the steps, widens the window to hold them and
 * creates a card for each, with the thing itself marked as chosen.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Merge.Content;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Popup;

/// <param name="tileSelectedId">The thing whose chain is shown.</param>
public sealed class MergeItemChainPopupData(int tileSelectedId) : PopupData(nameof(MergeItemChainPopup))
{
    public int TileSelectedId => tileSelectedId;
}

/// <summary>What becomes of a thing. Odda has something to say about it; what nobody has seen yet stays a surprise.</summary>
public sealed class MergeItemChainPopup : GamePopup<MergeItemChainPopupData>
{
    private const float Step = 206;
    private const float Sides = 130;
    private const float Narrowest = 900;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public RectTransform ChainItemsRoot { get; set; } = null!; // both are set by the template
    public Label Description { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);
    public override void PlayPopupOpenSound() => SoundManager.PlaySoundIfExists(BoardSounds.Panel);

    protected override void OnStart()
    {
        var definitions = TileDefinitionManager.Instance;
        var id = Data.TileSelectedId;
        // The id must have a definition: the result is used without a null check.
        this.Frame().Title.Text =
            _localizationManager.GetLocalizedString(MergeInfoManager.NameKeyOf(definitions.GetTileDefinitionData(id)!.TemplateName));
        Description.Text = _localizationManager.GetLocalizedString(MergeInfoManager.DescriptionKeyOf(id));
        var steps = ChainView.StepsOf(id);
        // The last card has no gap after it, so Step - CardWidth = 34 is taken off. Four steps
        // give 824 - 34 + 130 = 920; three give 714 and fall back to 900. The height stays.
        this.Rect().SetSize(
            new(Math.Max(Narrowest, (steps.Count * Step) - (Step - MergePopupTemplates.CardWidth) + Sides), this.Rect().Rect.Height));
        foreach (var (i, step) in steps.Index())
        {
            var element = MergePopupTemplates.ChainElement.Create(ChainItemsRoot);
            // Centres the row: four cards stand at -309, -103, 103 and 309.
            element.CenteredAt(Align.MiddleCenter, (i - ((steps.Count - 1) / 2f)) * Step, 0);
            element.Init(definitions.GetTileDefinitionData(step)!, step == id);
            element.Arrow.SetActive(i < steps.Count - 1);
        }
    }
}
