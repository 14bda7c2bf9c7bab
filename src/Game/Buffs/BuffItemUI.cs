using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Buffs;

/// <summary>One advantage, wherever it is listed. A tap explains it, where there is a bubble.</summary>
public class BuffItemUI : Component
{
    [Inject] protected readonly IBuffManager BuffManager = null!;

    public Image Icon { get; set; } = null!; // these two are set by the template, the others only where it has them
    public Label AmountText { get; set; } = null!;
    public Label? TitleText { get; set; }
    public Button? BubbleButton { get; set; }
    public BubbleInfoComponent? Bubble { get; set; }

    /// <summary>Where the bubble points.</summary>
    public RectTransform? BubblePosRect { get; set; }
    public BuffInfo BuffInfo { get; private set; } = null!; // set by Init

    public void Init(BuffInfo buffInfo)
    {
        BuffInfo = buffInfo;
        Refresh();
    }

    public virtual void Refresh()
    {
        BuffManager.SetThumbnailSprite(Icon, BuffInfo, _ => OnIconSet());
        AmountText.Text = BuffManager.GetThumbnailEffectText(BuffInfo);
        if (TitleText != null) TitleText.Text = BuffManager.GetTitleTranslation(BuffInfo);
    }

    protected virtual void OnIconSet() { }

    protected override void OnStart() => BubbleButton?.Clicked.Add(() =>
        Bubble?.Show((BubblePosRect ?? Icon.RectTransform).Position,
            new BubbleTexts("", BuffManager.GetBubbleInfoTranslation(BuffInfo), "")));
}
