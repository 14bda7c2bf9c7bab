using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>Points at the way to the neighbours.</summary>
public sealed class ClanGuide : Guide, IClanGuide
{
    [Inject] private readonly ClanArea _clanArea = null!;
    [Inject] private readonly ClanDoor _clanDoor = null!;

    protected override void Show()
    {
        if (_clanDoor.IsOn)
        {
            _clanDoor.Dock.Unfold();
            Pictures.SetUIArrow(_clanDoor.Parts.Button.Rect(), 90, new(-0.6f, 0), _clanDoor.Parts.Button.Clicked.Invoke);
        }
        else Pictures.SetUIArrow(_clanArea.Button.RectTransform, 45, new(-0.6f, -0.6f), _clanArea.Button.Clicked.Invoke);
        Listen<ClanAreaClickedSignal>(Complete);
        Listen<GroundTouchSuccessSignal>(Cancel);
        Listen<MapItemTouchSuccessSignal>(Cancel);
        Listen<BasicMapItemUIClickedSignal>(Cancel);
        Listen<PopupShowStartedSignal>(Cancel);
    }
}
