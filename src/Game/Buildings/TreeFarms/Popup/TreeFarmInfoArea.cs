using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>A slip about one kind of tree: its price, and how many of it may still be planted.</summary>
public sealed class TreeFarmInfoArea : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public Label HintText { get; set; } = null!;
    public FactParts CoinAmount { get; set; } = null!;
    public FactParts LimitText { get; set; } = null!;

    public void Init(TreeFarmSelectItem chosen)
    {
        TitleText.Text = _localizationManager.GetLocalizedString(chosen.TreeInfo.TranslationKey);
        HintText.Text = chosen.IsLevelLocked ? chosen.UnlockText.Text
            : _localizationManager.GetLocalizedString(chosen.IsLocked() ? TreeFarmTexts.LimitReached : "orchard.plant");
        CoinAmount.Show(chosen.TreeInfo.Requirement.Value);
        LimitText.Show(_localizationManager.GetLocalizedString("orchard.room", "count", $"{chosen.Left}"));
    }
}
