/*
 * Builds the popups of this namespace in code and registers each under the name by which its data
 * asks for it. A Make method creates the frame and its parts and assigns them to the popup's
 * properties, which the popup's OnStart then relies on. Parts without a text key here get their
 * text in OnStart, because it depends on the island or the ship. A new property on one of these
 * popups therefore needs its assignment here too, or it stays null.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>Small windows in which one island ends and another begins.</summary>
public static class FarewellTemplates
{
    private const float Width = 568;
    private static readonly TextStyle Remark = TextStyle.Hint.Sized(27);

    /// <summary>
    /// The data classes pass the same nameof to PopupData, so renaming a popup class changes both
    /// sides together. Has to run before the first of these popups is shown.
    /// </summary>
    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(ExpeditionCompletedPopup), MakeCompleted);
        Templates.Add(PopupTemplateManager.Path + nameof(ExpeditionInfoPopup), MakeInfo);
        Templates.Add(PopupTemplateManager.Path + nameof(MapComingSoonPopup), MakeComingSoon);
        Templates.Add(PopupTemplateManager.Path + nameof(LastGoodbyePopup), MakeLastGoodbye);
    }

    private static ExpeditionCompletedPopup MakeCompleted(Builder b)
    {
        var popup = b.Popup<ExpeditionCompletedPopup>(Width, 0, "travel.island.complete", RibbonColor.Gold);
        // Moved to the back so that the rays lie behind the popup's content.
        b.Sunburst(popup, 1150).CenteredAt(Align.MiddleCenter, 0, 140).Transform.MoveToBack();
        // With the cross hidden, the ways out are the footer buttons and a click outside, which
        // counts as staying.
        popup.Frame().CloseButton.Object.SetActive(false);
        popup.Crossing = b.Crossing(popup.Body);
        popup.ExpeditionInfoText = b.Label(popup.Body, TextStyle.Heading);
        popup.ExpeditionReminderText = b.Label(popup.Body, Remark);
        // Heading and gifts share one column, so the popup can hide both through Thanks when the
        // island gives nothing.
        var thanks = b.Column(popup.Body, 6);
        popup.Thanks = thanks.Object;
        b.Text(thanks, TextStyle.Heading.Sized(29), IslandRewards.Title, 480, 40);
        popup.GiftRow = b.Row(thanks, 12).RectTransform;
        popup.StayButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.stay", 214);
        popup.LeaveButton = b.Button(popup.Footer, ButtonColor.Green, "verb.sailon", 246);
        // All three buttons are made, but the popup shows either Stay and Leave or this one alone.
        // It has no text key because its label depends on whether it leads to the ship.
        popup.OkayButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 290);
        popup.Confetti = b.ConfettiShower(popup).CenteredAt(Align.UpperCenter, 0, -40);
        return popup;
    }

    private static ExpeditionInfoPopup MakeInfo(Builder b)
    {
        // No title is given: the popup writes one in OnStart, after it has checked the ship.
        var popup = b.Popup<ExpeditionInfoPopup>(Width, 560, ribbon: RibbonColor.Teal);
        b.PerchHen(popup);
        popup.Crossing = b.Crossing(popup.Body);
        popup.ExpeditionReminderText = b.Label(popup.Body, TextStyle.Heading.Sized(30));
        popup.StayButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.stay", 214);
        // Serves as "sail on" and as "to the ship", so the popup sets both its label and its click
        // handler.
        popup.LeaveButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 246);
        return popup;
    }

    /// <summary>
    /// Here every text is fixed, so the popup only fills in the crossing and the clicks. Both
    /// buttons stay visible, because it waits for an answer.
    /// </summary>
    private static LastGoodbyePopup MakeLastGoodbye(Builder b)
    {
        var popup = b.Popup<LastGoodbyePopup>(Width, 560, "travel.goodbye.title", RibbonColor.Teal);
        b.PerchHen(popup);
        popup.Crossing = b.Crossing(popup.Body);
        b.Text(popup.Body, TextStyle.Heading.Sized(30), "travel.goodbye.text");
        popup.StayButton = b.Button(popup.Footer, ButtonColor.Grey, "travel.goodbye.stay", 250).Named("StayButton");
        popup.LeaveButton = b.Button(popup.Footer, ButtonColor.Green, "travel.goodbye.leave", 230).Named("LeaveButton");
        return popup;
    }

    private static MapComingSoonPopup MakeComingSoon(Builder b)
    {
        // There is nothing to decide, so it has no footer; title, name and remark come from the
        // popup, which knows whether another island follows.
        var popup = b.Popup<MapComingSoonPopup>(Width, 560, ribbon: RibbonColor.Teal, footer: false);
        b.PerchHen(popup);
        var picture = b.Group(popup.Body, "Fog").Sized(300, 236);
        popup.Island = b.Island(picture, 226).CenteredAt(Align.MiddleCenter);
        // Set off from the middle, towards the edge of the island's picture. The popup hides it
        // when no further island is being drawn.
        popup.Pencil = b.Icon(picture, "pencil", 112).CenteredAt(Align.MiddleCenter, 108, -68);
        popup.NameText = b.Label(popup.Body, TextStyle.Heading);
        popup.RemarkText = b.Label(popup.Body, Remark);
        return popup;
    }
}
