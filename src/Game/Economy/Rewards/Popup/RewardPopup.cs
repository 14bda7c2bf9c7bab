using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>Shows rewards. However it closes, they fly to their counters and are paid there.</summary>
public class RewardPopup : BrcBasePopup
{
    private const string HudLock = nameof(RewardPopup);
    private const int MostInGrid = 10;

    [Inject] private readonly IHudController _hudController = null!;

    private readonly List<RewardUIElement> _rewardItems = [];
    private bool _isClaimed;

    public LocalizedLabelUI TitleText { get; set; } = null!; // all of these are set by the template
    public RectTransform GridItemRoot { get; set; } = null!;
    public ScrollView ScrollArea { get; set; } = null!;
    public ScrollArrows Arrows { get; set; } = null!;
    public Template<RewardUIElement> RewardUIElementTemplate { get; set; } = null!;
    public VelButton ClaimButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public event Action<RewardPopup>? PopupDestroyed;

    public override bool PlayOpenCloseSound => false;

    protected RewardPopupData? PopupData { get; private set; }

    public RewardPopupData? GetPopUpData() => PopupData;

    public override void OnOutsideClick() => OnClaimButtonClick();
    public override void OnEscapePressed() => OnClaimButtonClick();

    public void OnClaimButtonClick()
    {
        if (PopupData == null || _isClaimed) return;
        PopupManager.Hide(this);
    }

    public override void OnClose()
    {
        base.OnClose();
        _hudController.RemoveHideLockFromAll(HudLock);
        Claim();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        PopupData = Data as RewardPopupData;
        if (PopupData == null)
        {
            PopupManager.Hide(this);
            return;
        }

        if (PopupData.OpenLogConstant is { } action) LogManager.LogAction(action, 0);
        _hudController.AddHideLockToAll(HudLock);
        ClaimButton.Clicked.Add(OnClaimButtonClick);
        Refresh(PopupData);
        (PopupData.OpeningAnim ?? Confetti).Play();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        PopupDestroyed?.Invoke(this);
    }

    private void Refresh(RewardPopupData data)
    {
        TitleText.SetLocalizationTextKey(data.TranslationKey);
        var isGrid = data.Rewards.Count <= MostInGrid;
        GridItemRoot.Object.SetActive(isGrid);
        ScrollArea.Object.SetActive(!isGrid);
        foreach (var reward in data.Rewards)
        {
            var item = RewardUIElementTemplate.Create(isGrid ? GridItemRoot : ScrollArea.Content);
            item.Init(reward);
            _rewardItems.Add(item);
        }
        if (!isGrid) Arrows.Refresh();
    }

    private void Claim()
    {
        if (PopupData == null || _isClaimed) return;
        _isClaimed = true;
        PopupData.OnCompleteCallback?.Invoke();
        if (PopupData.SkipRewardTween) return;
        var submits = PopupData.GetSubmitData();
        for (var i = 0; i < _rewardItems.Count; i++) _rewardItems[i].CreateRewardTween([submits[i]], false);
    }
}
