using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Economy.Items;

/// <summary>Something that the player can have, as a picture. A mouse that rests on it is told what it is and what it is for.</summary>
public class NamedGoods : Component, IMouseRest
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private Image _picture = null!; // both are set by Name
    private bool _isAsked;
    private string? _told;

    /// <summary>What it shows.</summary>
    public ExchangeData ExchangeData { get; private set; } = null!;

    /// <param name="picture">On this object or below it. From now on it takes touches, for whatever holds it.</param>
    /// <param name="exchange">What is seen there.</param>
    public void Name(Image picture, ExchangeData exchange)
    {
        (_picture, ExchangeData) = (picture, exchange);
        picture.TakesTouches = true;
    }

    public void OnMouseRest()
    {
        _isAsked = true;
        OnUpdate();
    }

    /// <summary>What anybody has said since then stays, such as the answer to a click on it.</summary>
    public void OnMouseLeave()
    {
        if (_told != null && _tooltip.Alive()?.Text.Text == _told) _tooltip.Hide();
        (_isAsked, _told) = (false, null);
    }

    /// <summary>A mouse that has just clicked rests there, too. But then the player reads the answer first.</summary>
    protected override void OnUpdate()
    {
        if (_isAsked && !_tooltip.IsShowing) TellName();
    }

    private void TellName()
    {
        _isAsked = false;
        if (!_picture.Enabled || _inventoryInfoProvider.GetNameTranslationKey(ExchangeData) is not { Length: > 0 } name) return;
        var use = _localizationManager.FindLocalizedString(_inventoryInfoProvider.GetDescriptionTranslationKey(ExchangeData));
        Tell(_localizationManager.GetLocalizedString(name), use ?? "", _tooltip);
        _told = _tooltip.Text.Text;
    }

    /// <summary>Its window closes, and the mouse hasn't moved.</summary>
    protected override void OnDisable() => OnMouseLeave();

    protected virtual void Tell(string name, string use, TooltipComponent tooltip) =>
        tooltip.ShowAt(_picture.RectTransform, $"{name}\n{use}".TrimEnd(), TooltipComponent.UntilHidden);
}
