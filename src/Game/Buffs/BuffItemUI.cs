using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buffs;

/// <summary>One advantage, wherever it is listed. A tap explains it.</summary>
public class BuffItemUI : Component
{
    [Inject] private readonly IBuffManager _buffManager = null!;

    public Image Icon { get; set; } = null!; // all but the bubble are set by the template
    public Label AmountText { get; set; } = null!;

    /// <summary>Only where there is room for it.</summary>
    public Label? TitleText { get; set; }
    public Button BubbleButton { get; set; } = null!;

    /// <summary>Where the bubble points.</summary>
    public RectTransform BubblePosRect { get; set; } = null!;
    public BubbleInfoComponent Bubble { get; set; } = null!; // set by whoever lists it
    public BuffInfo BuffInfo { get; private set; } = null!; // set by Init

    public void Init(BuffInfo buffInfo)
    {
        BuffInfo = buffInfo;
        Refresh();
    }

    public void Refresh()
    {
        _buffManager.SetThumbnailSprite(Icon, BuffInfo);
        AmountText.Text = _buffManager.GetThumbnailEffectText(BuffInfo);
        if (TitleText != null) TitleText.Text = _buffManager.GetTitleTranslation(BuffInfo);
    }

    protected override void OnStart() => BubbleButton.Clicked.Add(() =>
        Bubble.Show(BubblePosRect.Position, new BubbleTexts(null, _buffManager.GetBubbleInfoTranslation(BuffInfo))));
}
