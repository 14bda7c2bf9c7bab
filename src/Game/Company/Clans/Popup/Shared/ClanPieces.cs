using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Emblems;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

/// <summary>Parts that several windows of clans are made of.</summary>
public static class ClanPieces
{
    private const float DeedWidth = 184;
    private const float DeedHeight = 78;

    /// <summary>In the middle of a list that the service is still asked for.</summary>
    public static SceneObject Waiting(this Builder b, Component ground) =>
        b.Icon(ground, "waiting", 96).CenteredAt(Align.MiddleCenter).Object.Add<Hourglass>().Object;

    public static RowDeed RowDeed(this Builder b, Component row)
    {
        var deed = b.New<RowDeed>("Deed", row.Transform).Sized(Shared.RowDeed.Width, 96).At(Align.MiddleRight, -14, 2);
        deed.Button = b.Button(deed, ButtonColor.Green, "", DeedWidth, DeedHeight).At(Align.MiddleRight);
        deed.Busy = b.Busy(deed).At(Align.MiddleRight).Object;
        deed.DoneText = b.Done(deed);
        ((RectTransform)deed.DoneText.Transform.Parent!).CenteredAt(Align.MiddleRight, -DeedWidth / 2, 0);
        var gift = b.Group(deed, "Gift").Sized(140, 60).At(Align.MiddleLeft);
        deed.GiftIcon = b.Picture(gift, null, 50).CenteredAt(Align.MiddleLeft, 34, 0);
        deed.GiftAmount = b.Label(gift, TextStyle.Number.Aligned(Align.MiddleLeft).OneLine, "", 82, 44).At(Align.MiddleLeft, 62, 0);
        deed.Gift = gift.Object;
        return deed;
    }

    public static VelButton InfoButton(this Builder b, Component parent, float size = 82) =>
        b.RoundButton<VelButton>(parent, "info", size).Named("InfoButton");

    /// <summary>A text that a player has written: it is shown as typed.</summary>
    public static Label Written(this Builder b, Component parent, TextStyle style, float width, float height)
    {
        var label = b.Label(parent, style, "", width, height);
        label.Markup = false;
        return label;
    }

    public static void ShowClan(ClanData clan, ClanEmblem emblem, Label name, Label description)
    {
        emblem.SetData(clan.GetEmblem<ClanEmblemData>());
        name.Text = PlayersWords.ToLine(clan.Name);
        description.Text = PlayersWords.ToLine(clan.Description);
    }

    /// <summary>The ground of a row in a list.</summary>
    public static Image PersonRow(this Builder b, Component parent, float width, float height, bool isOwn = false) =>
        b.Slice(parent, FacePieces.RowPiece(isOwn), width, height);

    /// <summary>How many live in a clan, and for how many there are chairs.</summary>
    public static string CountText(int members) =>
        string.Create(CultureInfo.InvariantCulture, $"{members}/{ClanConstants.MaxUserCount}");

    /// <summary>A tick with a word, as wide as the word.</summary>
    private static LocalizedLabelUI Done(this Builder b, Component parent)
    {
        var row = b.Row(parent, 8).Named("Done");
        row.SizesWidth = true;
        b.Icon(row, "check", 42).KeepingWidth(42);
        return b.Text(row, TextStyle.Heading.Sized(29).Colored(Ink.Enough).OneLine, "", 150, 42);
    }

    /// <summary>A button that can't be pressed before the service has answered.</summary>
    private static Image Busy(this Builder b, Component parent)
    {
        var ground = b.Slice(parent, "button-grey", DeedWidth, DeedHeight).Named("Busy");
        b.Icon(ground, "waiting", DeedHeight * 0.62f).CenteredAt(Align.MiddleCenter, 0, 4).Object.Add<Hourglass>();
        return ground;
    }
}
