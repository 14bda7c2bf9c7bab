/*
 * Registers two templates, the map item that teases and the popup that its click opens. Each
 * builder function creates the object and also fills the properties that the behaviour and the
 * popup leave to their template.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Teasers;

public sealed class TeasersInstaller : FeatureInstaller
{
    /// <summary>See <see cref="MapItemBuilder"/>.</summary>
    public const string Kind = "MapItem.Teaser";

    public override void RegisterTemplates()
    {
        Templates.AddKind(Kind, (b, row) =>
        {
            var item = b.NewMapItem(row);
            item.AddBehaviour<TeaserItemBehaviour>().ArrowTemplate = ArrowTemplates.WorldArrowPrefab;
            return item;
        });
        // The key follows the class name through nameof, so renaming TeaserPopup changes it as
        // well.
        Templates.Add(PopupTemplateManager.Path + nameof(TeaserPopup), b =>
        {
            var popup = b.Popup<TeaserPopup>(780, 0, ribbon: RibbonColor.Teal);
            b.PerchHen(popup);
            popup.InfoText = b.Label(popup.Body, TextStyle.Body.Sized(32), width: 660);
            popup.MeanwhileText = b.Label(popup.Body, TextStyle.Hint.Sized(27), width: 660);
            // TeaserPopup.OnStart uses this button and both labels without a null check, so they
            // must be set here.
            popup.GreenButton = b.Button(popup.Footer, ButtonColor.Green, "verb.gotit");
            popup.Confetti = b.ConfettiShower(popup).CenteredAt(Align.UpperCenter, 0, -40);
            return popup;
        });
    }

    public override void InstallBindings() { }
}
