using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>
/// Shows rewards. However it closes, they fly to their counters and are paid there, unless <see cref="RewardPopupData.SkipRewardTween"/>
/// leaves that to whoever has opened it. If it had to wait for a good moment, goods are paid as soon as it opens.
/// </summary>
public class RewardPopup : RewardWindow<RewardPopupData>
{
    /// <summary>A lid lifts.</summary>
    public const string LidSound = "rewardContainerOpen";

    private const int MostInGrid = 10;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    private readonly List<RewardUIElement> _rewardItems = [];

    public LocalizedLabelUI TitleText { get; set; } = null!; // all of these are set by the template

    /// <summary>Bears the name of a gift that comes alone. Not every window has it.</summary>
    public LocalizedLabelUI? InfoText { get; set; }
    public RectTransform GridItemRoot { get; set; } = null!;
    public ScrollView ScrollArea { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;
    public Template<RewardUIElement> RewardUIElementTemplate { get; set; } = null!;

    /// <summary>Heard with the confetti.</summary>
    public string OpenSound { get; set; } = LidSound;

    public event Action<RewardPopup>? PopupDestroyed;

    public override bool PlayOpenCloseSound => false;

    /// <summary>In the order of the rewards.</summary>
    protected IReadOnlyList<RewardUIElement> RewardItems => _rewardItems;

    public RewardPopupData GetPopUpData() => Data;

    protected override void OnStart()
    {
        base.OnStart();
        if (Data.OpenLogConstant is { } action) LogManager.LogAction(action, 0);
        if (Data.ComesUnasked || Data.IsFestive) _settler.Settle([.. Data.Promises.OfGoods()]); // it may have waited long for this
        Refresh();
        (Data.OpeningAnim ?? Confetti).Play();
        SoundManager.PlaySoundIfExists(OpenSound);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PopupDestroyed?.Invoke(this);
    }

    protected override void Claim()
    {
        Data.OnCompleteCallback?.Invoke();
        if (Data.SkipRewardTween) return;
        foreach (var item in _rewardItems) item.CreateRewardTween();
    }

    private void Refresh()
    {
        TitleText.SetLocalizationTextKey(Data.TranslationKey);
        var isGrid = Data.Promises.Count <= MostInGrid;
        GridItemRoot.Object.SetActive(isGrid);
        ScrollArea.Object.SetActive(!isGrid);
        var template = InfoText != null && Data.Promises is [var only] ? ShowLarge(InfoText, only.ExchangeData) : RewardUIElementTemplate;
        foreach (var promise in Data.Promises)
        {
            var item = template.Create(isGrid ? GridItemRoot : ScrollArea.Content);
            item.Init(promise);
            _rewardItems.Add(item);
        }
        if (!isGrid) Arrows.Refresh();
    }

    private Template<RewardUIElement> ShowLarge(LocalizedLabelUI nameText, ExchangeData reward)
    {
        nameText.SetLocalizationTextKey(_inventoryInfoProvider.GetNameTranslationKey(reward));
        GridItemRoot.Object.Get<Grid>()!.CellSize = RewardTemplates.LargeSize;
        return RewardTemplates.LargeElement;
    }
}
