using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Map.Wildlife;

/// <summary>An animal was tapped.</summary>
public sealed record WildLifeTouchSuccessSignal(WildLifeItem WildLifeItem);

/// <summary>An animal on the map. It hears of touches only if it has a collider, as the spider does.</summary>
public sealed class WildLifeItem : Component, IPointerDown
{
    private IMapInteractionManager _mapInteractionManager = null!; // both are set by Init
    private WildLifeInfo _wildLifeInfo = null!;

    public WildlifeAI WildlifeAI { get; set; } = null!; // set by the template

    public void Init(WildLifeInfo info, IMapInteractionManager mapInteractionManager, SpriteAtlas? pictures)
    {
        (_wildLifeInfo, _mapInteractionManager) = (info, mapInteractionManager);
        WildlifeAI.Dress(pictures);
        WildlifeAI.Init(info);
        WildlifeAI.Show();
    }

    public WildLifeInfo GetWildLifeInfo() => _wildLifeInfo;

    public void OnPointerDown(PointerEvent e) => _mapInteractionManager.OnWildLifeItemTouchBegin(this);
}
