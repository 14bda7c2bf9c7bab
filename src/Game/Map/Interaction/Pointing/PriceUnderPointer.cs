using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Interaction.Pointing;

/// <summary>
/// Outlines the thing at which the mouse points and which a click clears, or a second one if the first brings a question. What it costs is
/// shown at once if it isn't energy or the player has none; else when the mouse rests there: soon if it leaves them little or buys a
/// treasure, otherwise only to whoever stays for long.
/// </summary>
public sealed class PriceUnderPointer : Component, IItemMarker
{
    /// <summary>A mouse that only passes leaves no trail of prices.</summary>
    private const double SecondsToStop = 0.05;
    private const double SecondsToAsk = 0.5;

    /// <summary>Whoever just looks at the island has gone on by then.</summary>
    private const double SecondsToInsist = 1.5;

    /// <summary>In units. A view that glides to its rest takes another second for what nobody sees.</summary>
    private const float LeastStep = 0.02f;

    [Inject] private readonly ClearableItems _clearableItems = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly PeepingThings _peepingThings = null!;

    private Vector2 _pointer;
    private (Vector3 Place, float Zoom) _view;
    private double _movedAt;
    private double? _viewMovedAt; // none: nothing new can have come below a resting mouse
    private bool _hasLooked = true;
    private MapItem? _item;
    private MapItem? _before;
    private bool _hadPrice;
    private PriceSight _sight;
    private bool _isFree;
    private bool _isAsked; // about the item, by a mouse that has moved there

    /// <summary>
    /// What lay there in front when it was last asked what is meant. That may take a search of the whole map, and a map that is dragged
    /// goes along with the mouse.
    /// </summary>
    private (SceneObject? Cover, MapItem? Item) _front;

    public ItemBubbles Bubbles { get; set; } = null!; // set by whoever builds the scene

    /// <summary>That is what clicks are for there, whether or not the player can pay for it. Chests only open.</summary>
    public bool WouldClear => Bubbles.IsShown && _item is { IsThere: true } item && !_mapInteractionManager.IsMapItemLocked(item)
        && !item.Definition.ItemType.IsOnlyOpened();

    /// <summary>What has a price is marked by that, until it has faded.</summary>
    public void AddMarkedItems(List<MapItem> into)
    {
        if (_item is { IsThere: true } && Bubbles.IsShown && (_isFree || Bubbles.BubbleOf(_item) == null)) into.Add(_item);
    }

    protected override void OnUpdate()
    {
        if (!Input.HasMouse)
        {
            PointAt(null); // a finger has come instead
            return;
        }

        if (Input.MousePosition != _pointer) (_pointer, _movedAt, _hasLooked) = (Input.MousePosition, Time.UnscaledNow, false);
        if (HasViewMoved())
        {
            _viewMovedAt = Time.UnscaledNow;
            _hasLooked |= Input.TouchCount > 0; // a hand that drags the island points at nothing in it
            if (_item != null && FindFront() != _front && FindUnderPointer() != _item) PointAt(null); // a click means something else
        }
        else if (_hasLooked && _viewMovedAt is { } moved && Input.TouchCount == 0 && Time.UnscaledNow >= moved + SecondsToStop)
        {
            _viewMovedAt = null;
            PointAt(FindUnderPointer(), isAsked: false);
        }

        if (Input.TouchCount > 0) _isAsked = false; // they order it, or drag the island by it
        else if (_hasLooked) TellPrice();
        else if (Time.UnscaledNow >= _movedAt + SecondsToStop)
        {
            _hasLooked = true;
            PointAt(FindUnderPointer());
        }
    }

    private void TellPrice()
    {
        var rest = Time.UnscaledNow - _movedAt;
        if (_item != null && rest > SecondsToAsk) Bubbles.BubbleOf(_item)?.TellPrice(isMeant: _isAsked && rest > SecondsToInsist);
    }

    private bool HasViewMoved()
    {
        var camera = _cameraController.GetCamera();
        var (place, zoom) = (camera.Transform.Position, camera.OrthographicSize);
        if (Vector3.Distance(place, _view.Place) < LeastStep && Math.Abs(zoom - _view.Zoom) < LeastStep) return false;
        _view = (place, zoom);
        return true;
    }

    private (SceneObject? Cover, MapItem? Item) FindFront()
    {
        if (!Bubbles.IsShown) return default;
        return EventSystem.TopUiAt(_pointer) is { } cover ? (cover, null) : (null, _cameraController.GetCamera().ItemAt(_pointer));
    }

    /// <summary>Its price is a part of it.</summary>
    private MapItem? FindUnderPointer()
    {
        _front = FindFront();
        if (_front.Cover is { } cover) return cover.GetAbove<BasicMapItemInteractionUI>()?.MapItem;
        return _front.Item is { } item
            ? _clearableItems.FindInteractable((_peepingThings.Find(item, _pointer)?.MapItem ?? item).Definition)
            : null;
    }

    /// <param name="item">None: nothing is marked any more.</param>
    /// <param name="isAsked">The mouse has moved there. Else the view has brought it, and the player may want nothing of it.</param>
    private void PointAt(MapItem? item, bool isAsked = true)
    {
        _isAsked = isAsked || (_isAsked && item == _item);
        if (item == _item && (item == null || _isFree || Bubbles.BubbleOf(item) != null)) return; // its price may have faded
        Leave();
        _isFree = item != null && !_requirementChecker.HasRequirement(item.Definition);
        if (isAsked) _signalBus.Fire(new PricePointedAtSignal(_isFree ? null : item));
        if (item == null) return;
        var known = Bubbles.BubbleOf(item);
        if (known == null && _cameraController.GetCamera().ItemAt(_pointer) == item) Bubbles.Found = item;
        if (_isFree)
        {
            _item = item;
            Bubbles.Outline(item);
            return;
        }

        (_item, _before, _hadPrice, _sight) = (item, Bubbles.FocusedMapItem, known != null, known?.Sight ?? default);
        if (known == null && Bubbles.SpawnInteractionUI(item, isFocused: false) is { } bubble
            && _requirementChecker.IsRequirementReady(item.Definition))
            bubble.ShowPrice(PriceSight.None);
        Bubbles.ChangeFocus(item);
    }

    /// <summary>What was marked before is marked again, unless they have clicked something.</summary>
    private void Leave()
    {
        if (_item is not { } item) return;
        (_item, Bubbles.Found) = (null, null);
        if (_isFree)
        {
            if (Bubbles.FocusedMapItem != item && item.IsValidObj()) item.RefreshView();
            return;
        }

        if (Bubbles.FocusedMapItem != item) return;
        if (!_hadPrice) Bubbles.Remove(item);
        else if (_sight != PriceSight.Price) Bubbles.BubbleOf(item)?.ShowPrice(_sight);
        if (_before != null && _before.IsValidObj() && Bubbles.BubbleOf(_before) != null) Bubbles.ChangeFocus(_before);
    }
}
