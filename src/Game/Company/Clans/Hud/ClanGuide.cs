using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.Guides.Kinds;

namespace BrindleCove.Game.Company.Clans.Hud;

/// <summary>Points at the way to the neighbours. Only who has some is asked to help them, so it never lies in the bell.</summary>
public sealed class ClanGuide : Guide, IClanGuide
{
    [Inject] private readonly ClanArea _clanArea = null!;

    protected override void Show()
    {
        Pictures.SetUIArrow(_clanArea.Button.RectTransform, 45, new(-0.6f, -0.6f), _clanArea.Button.Clicked.Invoke);
        Listen<ClanAreaClickedSignal>(Complete);
        Listen<GroundTouchSuccessSignal>(CancelGuide);
        Listen<MapItemTouchSuccessSignal>(CancelGuide);
        Listen<BasicMapItemUIClickedSignal>(CancelGuide);
        Listen<PopupShowStartedSignal>(CancelGuide);
    }
}
