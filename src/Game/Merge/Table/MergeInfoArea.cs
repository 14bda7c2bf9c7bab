using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Table;

/// <summary>
/// The chosen thing: its name, what two of it make, its chain and what Odda pays for it. While nothing is chosen she waits herself.
/// </summary>
public sealed class MergeInfoArea : Component, ITileElementSubscriber
{
    internal const float IconSize = 114;

    private const string SaleTexts = "ui.popup.merge.confirmation.delete.";
    private const int MostCoins = 5;
    private const float LastIconSize = 148;

    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeAtlasManager _mergeAtlasManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly MergePraise _mergePraise = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ThingSale _thingSale = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private TileElement? _selectedTileElementData;
    private TileDefinitionData? _selectedTileDefinitionData;
    private TileElementSave? _shownTile;
    private BasePopup? _saleQuestion;

    public SceneObject TileSelectedArea { get; set; } = null!; // all of these are set by the scene
    public SceneObject PlaceHolderArea { get; set; } = null!;
    public TableButton TileInfoButton { get; set; } = null!;
    public TableButton TrashButton { get; set; } = null!;
    public TableButton CloseGameButton { get; set; } = null!;
    public TableButton InfoButton { get; set; } = null!;
    public Image TileIcon { get; set; } = null!;
    public Label TileNameText { get; set; } = null!;
    public Label TileDescription { get; set; } = null!;
    public OddaTalk Talk { get; set; } = null!;

    /// <summary>What two of them make.</summary>
    public Image NextIcon { get; set; } = null!;
    public Label NextNameText { get; set; } = null!;
    public SceneObject Arrow { get; set; } = null!;
    public Sunburst Rays { get; set; } = null!;

    /// <summary>What it gives when it is used up.</summary>
    public AmountParts Gain { get; set; } = null!;
    public ChainStrip Chain { get; set; } = null!;

    public void SetInfoMode(bool isTileSelected)
    {
        TileSelectedArea.SetActive(isTileSelected);
        PlaceHolderArea.SetActive(!isTileSelected);
    }

    public void OnMouseAction(TileElement element)
    {
        if (element.SaveData is { State: TileElementState.SpecialLocked } crate)
        {
            TellWhenItOpens(crate.Position);
            return;
        }

        SetInfoMode(element.SaveData != null);
        if (element.SaveData is not { } tile)
        {
            (_selectedTileElementData, _selectedTileDefinitionData) = (null, null);
            return;
        }

        TrashButton.Object.SetActive(tile.State == TileElementState.None);
        RefreshTileArea(element, tile);
    }

    public void OnMergeAction(TileElement source, TileElement dest)
    {
        if (dest.SaveData is { } tile)
            _mergePraise.Show(dest.Cell.Transform.Position,
                TileDefinitionManager.Instance.GetLevelForTileDefinition(tile.DefinitionId) + 1);
    }

    public void OnDoubleClickAction(TileElement element) => ClearInfoArea();

    public void OnCloseGameButtonClicked() => _mergeLaunchManager.HideMerge(ignoreSave: false);

    protected override void OnStart()
    {
        TileMap.Instance.AddDelegate(this);
        Listen<MergeInfoAreaClearSignal>(ClearInfoArea);
        TileInfoButton.Clicked.Add(OnInfoButtonClicked);
        Chain.Button.Clicked.Add(OnInfoButtonClicked);
        TrashButton.Clicked.Add(OnTrashButtonClicked);
        CloseGameButton.Clicked.Add(OnCloseGameButtonClicked);
        InfoButton.Clicked.Add(OnMergeInfoButtonClicked);
        SetInfoMode(false);
    }

    /// <summary>
    /// What one reads about may have gone into a basket, or its bubble has burst. Once the week is over, nothing is for sale any more.
    /// </summary>
    protected override void OnUpdate()
    {
        if (!ClickManager.Instance.IsColliderClickActive) _saleQuestion?.CloseIfOpen();
        if (TileSelectedArea.ActiveSelf && _selectedTileElementData is { } chosen
            && chosen.SaveData != _shownTile) OnMouseAction(chosen);
    }

    protected override void OnDestroy()
    {
        if (TileMap.IsManagerActive()) TileMap.Instance.RemoveDelegate(this);
    }

    private void TellWhenItOpens(Point crate)
    {
        var number = GatewayService.Instance.GetModule<ILockedMergeItemGateway>()!.GetLockedPositionText(crate.x, crate.y);
        _topTooltip.AnimateShow(
            _localizationManager.GetLocalizedString("merge.crate.shut", "stage", number), duration: null, MergeScreen.RemarkPlace);
    }

    private void RefreshTileArea(TileElement element, TileElementSave tile)
    {
        var definition = TileDefinitionManager.Instance.GetTileDefinitionData(tile.DefinitionId)!;
        (_selectedTileElementData, _selectedTileDefinitionData, _shownTile) = (element, definition, tile);
        TileNameText.Text = NameOf(definition);
        TileIcon.Sprite = SpriteOf(definition);
        ShowNext(tile, FindNext(definition));
        ShowGain(tile);
        Chain.Show(definition.Id);
        var sale = _mergeInfoManager.GetMergeItemCoinValue(definition.Id).ToString(CultureInfo.InvariantCulture);
        TrashButton.Face().Label.Text = _localizationManager.GetLocalizedString("merge.sell", "amount", sale);
    }

    /// <summary>What two of them make, or what a full basket gives. None for the last of a chain, or if that is left to chance.</summary>
    private static TileDefinitionData? FindNext(TileDefinitionData definition)
    {
        var definitions = TileDefinitionManager.Instance;
        var next = definitions.GetTileDefinitionData(definitions.GetNextItemInRecipe(definition.Id));
        return next ?? (definitions.GetCombinerDefinition(definition.CombinerId)
            ?.OutputItems is [var only] ? definitions.GetTileDefinitionData(only.TileId) : null);
    }

    /// <summary>The last one of a chain stands alone in its light.</summary>
    private void ShowNext(TileElementSave tile, TileDefinitionData? next)
    {
        var key = tile.Type switch
        {
            TileElementType.Consumable when tile.State == TileElementState.None => "merge.item.consumable.description",
            TileElementType.Combiner => "merge.item.combiner.description",
            _ => "merge.item.description",
        };
        var isLast = next == null;

        // The other thing's name has a line of its own.
        TileDescription.Text = (isLast
            ? _localizationManager.GetLocalizedString(key + ".max.level")
            : _localizationManager.GetLocalizedString(key, "itemName", "")).Trim();
        NextNameText.Text = isLast ? "" : NameOf(next!);
        NextIcon.Sprite = isLast ? null : SpriteOf(next!);
        Arrow.SetActive(!isLast);
        Rays.Object.SetActive(isLast);
        var size = isLast ? LastIconSize : IconSize;
        TileIcon.Sized(size, size).Rect().AnchoredPosition = InfoBuilder.PlaceOfIcon(isLast);
        TileDescription.Rect().AnchoredPosition = InfoBuilder.PlaceOfText(isLast);
    }

    private void ShowGain(TileElementSave tile)
    {
        var gain = tile.Type == TileElementType.Consumable
            ? _mergeInfoManager.MergeConsumableInfoDictionary.GetValueOrDefault(tile.DefinitionId)?.Reward
            : null;
        Gain.Root.Object.SetActive(gain != null);
        if (gain == null) return;
        _inventoryInfoProvider.SetIcon(Gain.Icon, gain);
        Gain.Text.Text = string.Create(CultureInfo.InvariantCulture, $"+{gain.Value}");
    }

    private void ClearInfoArea() => SetInfoMode(false);

    private void OnInfoButtonClicked()
    {
        if (_selectedTileDefinitionData is { } definition) _popupManager.Show(new MergeItemChainPopupData(definition.Id));
    }

    private void OnMergeInfoButtonClicked() => _popupManager.Show<MergeInfoPopup>();

    private void OnTrashButtonClicked()
    {
        if (_selectedTileElementData?.SaveData is not { } tile || _selectedTileDefinitionData is not { } definition) return;
        var coins = _thingSale.PriceOf(tile);
        _saleQuestion = _popupManager.Show(new ConfirmationPopupData(
            SaleTexts + "title", SaleTexts + "message",
            [
                "itemName", NameOf(definition), "exchangeValue", coins.Value.ToString(CultureInfo.InvariantCulture),
                "exchangeName", _goodsNames.Of(coins),
            ],
            SaleTexts + "yes", () => Sell(tile, coins), SaleTexts + "no", null,
            isReversedColor: true, ConfirmationPopupData.EscapeAction.CallDecline)
        {
            Picture = SpriteOf(definition),
        });
    }

    /// <summary>While the question stood there, the thing may have been taken away with its week.</summary>
    private void Sell(TileElementSave tile, ExchangeData coins)
    {
        if (!this.IsAlive() || !ClickManager.Instance.IsColliderClickActive) return;
        if (_selectedTileElementData?.SaveData != tile || tile.State != TileElementState.None) return;
        var place = _selectedTileElementData.Cell.Transform.Position;
        if (!_thingSale.Sell(tile)) return;
        (_selectedTileElementData, _selectedTileDefinitionData) = (null, null);
        SetInfoMode(false);
        _soundManager.PlaySoundIfExists(MomentSounds.SaleSound);
        _tweenManager.CreateSpendTweenFromWorldPosition<FloatingExchangeTween>(place, new(coins), playSound: false);
        _tweenManager.CreateRewardTweenFromWorldPosition<UIRewardTween>(place, new(coins), maxTweenCount: MostCoins);
    }

    private string NameOf(TileDefinitionData definition) =>
        _localizationManager.GetLocalizedString(MergeInfoManager.NameKeyOf(definition.TemplateName));
    private Sprite? SpriteOf(TileDefinitionData definition) => _mergeAtlasManager.FindPicture(definition.TemplateName);
}
